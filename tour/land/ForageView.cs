using System.Numerics;
using Drelan.Kesh.Content.Land;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Tour.Land;

/// <summary>Shows things to gather among grass and useless flowers, as players find them from 3 to 15 metres away.</summary>
internal static class ForageView
{
    private const int Together = 10;

    private static readonly Vector2 eye = new(-14, 24);

    private static readonly string[] kinds =
    [
        "Refreshable/Champignons", "Refreshable/Boletus", "Refreshable/HoneyMushrooms", "Trash/MushroomWhite", "Trash/Amanita",
        "Refreshable/Strawberry", "Refreshable/HighGrass", "Refreshable/Wolfberry", "Refreshable/Honeysuckle", "Refreshable/Bush",
        "Trash/Branch", "Trash/Log1", "Trash/PebbleSmall", "Trash/PebbleMiddle", "Trash/PebbleBig", "Trash/FlintSmall", "Trash/FlintMiddle",
        "Trash/FlintBig", TerrainTreeType.CedarCone, "Trash/Grasshopper",
        "Trash/Plantain", "Trash/WildOnion", "Trash/Dandelions", "Trash/Bell", "Trash/Speedwell", "Trash/FlowerSiberian",
        "Trash/FlowerZharok", "Trash/FlowerForgetMeNot", "Trash/FlowerLoosestrife",
    ];

    public static IEnumerable<Stop> Stops => kinds.Chunk(Together).Select((some, i) =>
        LandView.From($"land-forage-{i + 1}", eye, eye + new Vector2(0, 7), height: 2.3f, targetHeight: 0.2f, exact: true,
            prepare: engine => Lay(engine, some)));

    private static void Lay(GameEngine engine, string[] some)
    {
        var land = engine.Scenes.Active.Roots.Select(root => root.Get<LandGenerator>()).First(found => found is not null)!;
        var isLaid = false;
        // The tile may have been ready before this handler was added.
        land.TileReady += _ =>
        {
            if (isLaid || land.FindTile(new Vector3(eye.X, 0, eye.Y))?.Terrain is not { } ground)
                return;
            isLaid = true;
            foreach (var away in (ReadOnlySpan<float>)[3.2f, 5, 7.5f, 11, 15])
                for (var i = 0; i < some.Length; i++)
                {
                    var place = eye + new Vector2((i - (some.Length - 1) / 2f) * away * 0.16f, away);
                    Put(some[i], new(place.X, ground.HeightAt(place.X, place.Y), place.Y), yaw: 40 + i * 70);
                }
        };

        void Put(string tag, Vector3 place, float yaw)
        {
            var look = GrowthLook.Of(tag, 1);
            foreach (var mesh in look.Full)
            {
                var field = new SceneObject(tag).Add<InstanceField>(made => (made.Mesh, made.CastsShadow) = (mesh, false));
                field.Add(new(place, look.Scale, yaw));
                engine.Scenes.Active.Add(field.SceneObject);
            }
        }
    }
}
