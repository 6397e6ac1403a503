using System.Numerics;
using Drelan.Kesh.Content.Land;
using Drelan.Kesh.Content.Sky;
using Drelan.Kesh.Content.Story;
using Drelan.Kesh.Mission.IndirectDraw.GrassRender;
using Drelan.Kesh.Mission.MobManager;
using Drelan.Kesh.Mission.NPC;
using Drelan.Kesh.Mission.Sources;
using Drelan.Kesh.Mission.TreesManager;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Tour.Land;

/// <summary>The generated land without the game's services.</summary>
internal static class LandView
{
    private const int Seed = 198241578;

    public static IEnumerable<Stop> Stops =>
    [
        From("land-start", new(-2, -16), new(4, 30)),
        From("land-path", new(9, 62), new(12, 90)),
        From("land-forest", OnPath(new(70, 116)), OnPath(new(94, 114))),
        From("land-pond", new(-54, 22), new(-78, 40)),
        From("land-idol", new(6, 100), new(14, 121), height: 2.4f, targetHeight: 5),
        From("land-vizuv", new(262, 332), new(262, 377), LightSets.Dusk, height: 2.6f),
        From("land-circle", new(-13, -140), new(-22, -118)),
        From("land-oak", new(98, -156), new(116, -139), targetHeight: 5),
        From("land-giant", new(-110, 126), new(-118, 142)),
        From("land-start-east", new(-4, 0), new(40, -4)),
        From("land-start-south", new(0, 6), new(-6, -40)),
        From("land-start-west", new(4, 0), new(-40, 20)),
        From("land-woodman", new(-117, -111), StoryPlaces.Camps[SpecialistNPCType.Woodman]),
        From("land-cook", new(242, 35), StoryPlaces.Camps[SpecialistNPCType.Cook]),
        From("land-hunter", new(133, -292), StoryPlaces.Camps[SpecialistNPCType.Hunter]),
        .. from hour in new[] { 5.3f, 6.5f, 12, 19, 20.2f, 22, 2 }
           select From($"land-hour-{hour:00.0}", new(-8, -10), new(8, 40), LightSets.At(hour), targetHeight: 3),
        From("land-above", new(0, -90), new(0, 30), height: 95, targetHeight: 0),
    ];

    /// <summary>Returns the middle of the footpath near a place.</summary>
    internal static Vector2 OnPath(Vector2 near)
    {
        var shape = new LandShape(Seed, new(near.X - 16, near.Y - 16, 32, 32));
        return (from x in Enumerable.Range(-14, 29) from z in Enumerable.Range(-14, 29) select near + new Vector2(x, z))
            .MinBy(place => shape.PathDistance(place.X, place.Y) + Vector2.Distance(place, near) * 0.02f);
    }

    [Scene("Land")]
    public static void Build(SceneBuilder scene) => scene.Object("Land", land => land.With<LandGenerator>(generator =>
    {
        generator.Graph = LandPlan.Create(generator.Engine.Templates);
        foreach (var stage in generator.Graph.Stages)
            stage.Seed = Seed;
        generator.AddGroundComponents = (ground, work) => work.GetResult<TileVisuals>().PutOn(ground);
        generator.MainRange = 1;
        generator.TileReady += Grow;
    }));

    /// <summary>Returns a stop that looks from one place of the land to another, by default at eye height.</summary>
    /// <param name="height">Height of the camera above the ground, in metres.</param>
    internal static Stop From(
        string name, Vector2 eye, Vector2 target, LightSet? light = null, float height = 2.1f, float targetHeight = 1.2f,
        float fieldOfView = 58, bool exact = false, Action<GameEngine>? prepare = null) =>
        new(name, "Land", engine =>
        {
            Renderer.Of(engine).Light = light ?? LightSets.Day;
            var land = engine.Scenes.Active.Roots.Select(root => root.Get<LandGenerator>()).First(found => found is not null)!;
            land.Focus = () => new(eye.X, 0, eye.Y);
            land.TileReady += _ => Aim(land, eye, target, height, targetHeight, exact);
            var camera = new SceneObject("Tour's camera");
            camera.Add<Camera>(made => made.FieldOfView = fieldOfView);
            engine.Scenes.Active.Add(camera);
            prepare?.Invoke(engine);
        }, Frames: 16);

    /// <param name="exact">Whether to look from exactly this place, even if branches hang in front of the camera.</param>
    private static void Aim(LandGenerator land, Vector2 eye, Vector2 target, float height, float targetHeight, bool exact)
    {
        var camera = land.Engine.Scenes.Active.Roots.First(root => root.Name == "Tour's camera");
        camera.Transform.Position = Above(land, exact ? eye : OutOfTrees(land, eye), height);
        camera.Transform.LookAt(Above(land, target, targetHeight));
    }

    /// <summary>Returns the place, or the nearest one where no branches hang in front of the camera.</summary>
    private static Vector2 OutOfTrees(LandGenerator land, Vector2 place)
    {
        const float Room = 4.2f;
        const int Reach = 9;
        if (land.FindTile(new Vector3(place.X, 0, place.Y))?.Terrain is not { } ground)
            return place;
        var trees = (from tree in ground.Trees
                     where ground.Prototypes[tree.Prototype].Model.Get<CapsuleCollider>() is { Height: > 3 }
                     let at = ground.ToWorld(tree)
                     let flat = new Vector2(at.X, at.Z)
                     where Vector2.Distance(flat, place) < Reach * 2
                     select flat).ToArray();
        return (from x in Enumerable.Range(-Reach, 2 * Reach + 1)
                from z in Enumerable.Range(-Reach, 2 * Reach + 1)
                let near = place + new Vector2(x, z)
                orderby MathF.Max(0, Room - trees.Select(tree => Vector2.Distance(tree, near)).Append(Room).Min()) * 10
                    + Vector2.Distance(near, place)
                select near).First();
    }

    /// <summary>Returns the height of the ground, or that of the water above it.</summary>
    internal static float HeightAt(GameEngine engine, float x, float z)
    {
        var land = engine.Scenes.Active.Roots.Select(root => root.Get<LandGenerator>()).First(found => found is not null)!;
        return Above(land, new(x, z), 0).Y;
    }

    private static Vector3 Above(LandGenerator land, Vector2 place, float height)
    {
        var point = new Vector3(place.X, 0, place.Y);
        return point with { Y = MathF.Max(land.FindTile(point)?.Terrain?.HeightAt(place.X, place.Y) ?? 0, LandShape.WaterLevel) + height };
    }

    private static void Grow(LandTile tile)
    {
        // These components need the services of the game, which do not exist here.
        foreach (var lost in tile.Objects!.AllBelow<Component>()
            .Where(part => part is NotRefreshableSource or NPCSpawner or MobSpawner or StaticNPC or NPCFigure or TwoWorlds or NeighbourFire)
            .ToArray())
            lost.DestroyNow();
        var field = new GrassField(tile.Terrain!, new());
        field.Grow([
            .. from tree in tile.Terrain!.Trees
               let grass = tile.Terrain.Prototypes[tree.Prototype].Model.Get<GrassHandler>()
               where grass is not null
               let place = tile.Terrain.ToWorld(tree)
               select new GrassPatch(place.X, place.Z, grass.Lods),
        ]);
        field.PutOn(tile.SceneObject);
        field.Rise(seconds: 10);
    }
}
