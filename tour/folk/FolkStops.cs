using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Content.Creatures;
using Drelan.Kesh.Content.Dialogs;
using Drelan.Kesh.Content.Land;
using Drelan.Kesh.Content.Sky;
using Drelan.Kesh.Mission.Building;
using Drelan.Kesh.Mission.NPC;
using Drelan.Kesh.Mission.Terrain;
using Drelan.Kesh.Tour.Screens;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Tour.Folk;

/// <summary>All characters that players can speak to.</summary>
internal static class FolkStops
{
    private static readonly Vector3 square = new(6, 0, 10);

    public static IEnumerable<Stop> All =>
    [
        new("folk-speakers", EmptyScene.Name,
            EmptyScene.With(Speakers, 1280, 720) + (engine => Renderer.Of(engine).Light = LightSets.Day), Frames: 40),
        .. new[] { "CookCamp", "WoodmanCamp", "HunterCamp" }.Select(camp =>
            GameScreensTour.Play($"folk-{camp}", engine => Camp(engine, camp))),
        GameScreensTour.Play("folk-village", Village),
        GameScreensTour.Play("folk-veles", engine => Look(engine, Veles(1.5f, -12), Veles(0, -2) + Vector3.UnitY)),
    ];

    /// <summary>Shows all characters as dialogs do, half of them while they talk.</summary>
    private static void Speakers(ObjectBuilder screen)
    {
        for (var i = 0; i < Characters.All.Count; i++)
        {
            var (who, isTalking) = (Characters.All[i].GetName(), i % 2 == 0);
            screen.Element(who, part => part.Pin(Anchor.TopLeft, 20 + i % 5 * 376, 20 + i / 5 * 530, 390, 506).With<TexturePicture>()
                .With<TalkingFigure>(speaker => speaker.Studio = new(i * 40, 900, 0)).With<Waking>(waking => waking.Wake = speaker =>
                {
                    speaker.Show(who);
                    speaker.SetTalking(isTalking);
                }));
        }
    }

    private static void Camp(GameEngine engine, string camp)
    {
        var built = engine.Templates[camp].Instantiate(position: Ground(square), rotation: Quaternion.Identity);
        var home = built.GetBelow<NPCSpawner>()!;
        Settle(home.NPCType, home.Transform, 0);
        Look(engine, Ground(square + new Vector3(-5, 0, -6)) + 2.2f * Vector3.UnitY, built.Transform.Position + new Vector3(0, 1, 0.5f));
    }

    /// <summary>Shows the villagers at their work.</summary>
    private static void Village(GameEngine engine)
    {
        var buildings = Bean<IBuildingManager>();
        buildings.SetFreeBuild(true);
        buildings.BuildOnWorldPoint(
            BuildingType.BoundaryPost, Ground(square + new Vector3(0, 0, 9)), Quaternion.Identity, true, false, null);
        foreach (var (building, x, yaw) in new[]
        {
            (BuildingType.WoodmanChair, -4f, 160f), (BuildingType.CookStoneOven, 0, 180), (BuildingType.HunterWorkbench, 4, 200),
        })
            buildings.BuildOnWorldPoint(building, Ground(square + new Vector3(x, 0, 0)), Maths.Yaw(yaw), true, false, null);
        GlobalContext.Instance.After(0.5f, () =>
        {
            foreach (var neighbour in Neighbours.All)
            {
                var (place, workplace) = Bean<INPCSkillManager>().GetSpecialBuildingPosition(neighbour.Tag);
                Settle(neighbour.Tag, place!, 2, workplace);
            }
        });
        Look(engine, Ground(square + new Vector3(-1.5f, 0, -7.5f)) + 2.3f * Vector3.UnitY, Ground(square) + Vector3.UnitY);
    }

    private static void Settle(string who, Transform place, int state, string? workplace = null) => Bean<INPCManager>().SpawnNPC(
        who, place.Position, place.Rotation, 100 + who.Length, NPCWorldLayer.Everywhere, state, workplace, saveState: false, forced: true);

    private static Vector3 Veles(float x, float z) =>
        Ground(new(StoryPlaces.VelesHill.X + x, 0, StoryPlaces.VelesHill.Y + z)) + 1.6f * Vector3.UnitY;

    private static Vector3 Ground(Vector3 place) =>
        Bean<ITerrainManager>().TryGetPointOnTerrain(place, out var ground) ? ground : place;

    private static void Look(GameEngine engine, Vector3 from, Vector3 to)
    {
        var eye = new SceneObject("Tour's camera");
        eye.Transform.Position = from;
        eye.Transform.LookAt(to);
        eye.Add<Camera>(made => (made.FieldOfView, made.DrawOrder) = (50, 5));
        engine.Scenes.Active.Add(eye);
    }

    private static T Bean<T>() where T : class => SceneContext.Instance.GetBean<T>();

    private sealed class Waking : Component
    {
        public Action<TalkingFigure> Wake { get; set; } = null!;

        protected override void OnStart() => Wake(SceneObject.Get<TalkingFigure>()!);
    }
}
