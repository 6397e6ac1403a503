using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Content.Effects;
using Drelan.Kesh.Content.Scenery;
using Drelan.Kesh.Content.Sky;
using Drelan.Kesh.Global.Loading;
using Drelan.Kesh.Tour.Folk;
using Drelan.Kesh.Tour.Land;
using Drelan.Kesh.Tour.Building;
using Drelan.Kesh.Tour.Screens;
using Drelan.Kesh.Tour.Story;
using Drelan.Kesh.Tour.Wildlife;

namespace Drelan.Kesh.Tour;

/// <summary>Every place and screen of the game worth a look. Each entry is a picture in the tour.</summary>
internal static class Stops
{
    private static readonly Vector3 meadow = new(0.62f, 1.85f, 6);
    private static readonly Vector3 village = new(Meadow.Village.X, 0, Meadow.Village.Y);

    public static IReadOnlyList<Stop> All { get; } =
    [
        Stop.View("world-day", "Meadow", Meadow.Viewpoint, meadow, Lit(LightSets.Day)),
        Stop.View("world-dusk", "Meadow", Meadow.Viewpoint, meadow, Lit(LightSets.Dusk) + Fireflies),
        Stop.View("world-night", "Meadow", Meadow.Viewpoint, meadow, Lit(LightSets.Night) + Fireflies),
        Stop.View("world-spirit", "Meadow", Meadow.Viewpoint, meadow, Lit(LightSets.Spirit) + Fireflies),
        Stop.View("world-pond", "Meadow", new(-9, 2.2f, -1), new(-13, 0, 17), Lit(LightSets.Day)),
        Stop.View("world-village", "Meadow", village + new Vector3(-5.5f, 7.6f, -39), village + new Vector3(0.2f, 2.6f, -8),
            Lit(LightSets.Day), 46),
        Stop.View("people", Figures.Lawn, new(-0.6f, 1.5f, -7.3f), new(-0.6f, 1.15f, 0), Lit(LightSets.Day) + Figures.People, 40),
        Stop.View("portrait", Figures.Lawn, new(0, 1.62f, -1.9f), new(0, 1.5f, 0), Lit(LightSets.Day) + Figures.Portrait, 40),
        Stop.View("folklore", Figures.Lawn, new(0, 1.7f, -8.8f), new(0, 1.3f, 0), Lit(LightSets.Dusk) + Figures.Folklore, 40),
        Stop.View("creatures", Figures.Lawn, new(0, 1.7f, -6.4f), new(0, 0.9f, 0), Lit(LightSets.Day) + Figures.Animals, 42),
        .. Closeups.Stops,
        .. MotionStrips.Stops,
        Stop.View("previews", "Meadow", Meadow.Viewpoint, meadow, Lit(LightSets.Dusk) + PreviewWall.Build) with { Frames = 8 },
        .. LandView.Stops,
        .. ForageView.Stops,
        .. BuildingStops.All,
        .. HomeTour.Stops,
        .. StoryStops.All,
        .. Hunts.Stops,
        .. FolkStops.All,
        .. MapTour.Stops,
        .. GameScreensTour.Stops,
        .. PetStops.Stops,
        new("screen-privacy", "BootScene", Frames: 6),
        new("quest-pictures", EmptyScene.Name, EmptyScene.With(QuestPictureSheet.Build, 1920, 1080), Frames: 6),
        new("interface-kit", EmptyScene.Name, EmptyScene.With(InterfaceKitSheet.Build, 1920, 1080), Frames: 6),
        Stop.View("things", Figures.Lawn, new(0, 4.2f, -6.6f), new(0, 0, 0.2f), ThingsOnGround.Lay),
        new("screen-loading", "GlobalContext", _ => After(1, GlobalContext.Instance.GetBean<ILoadingUIController>().OpenLoading),
            Frames: 200),
    ];

    /// <summary>Runs an action later, as the start of the menu would undo it now.</summary>
    private static void After(float seconds, Action action) => GlobalContext.Instance.After(seconds, action);

    private static Action<GameEngine> Lit(LightSet light) => engine => Renderer.Of(engine).Light = light;

    private static void Fireflies(GameEngine engine)
    {
        var fireflies = new SceneObject("Fireflies");
        fireflies.Transform.Position = new(0, 1.4f, 12);
        fireflies.Add<ParticleEmitter>(emitter => emitter.Kind = Fires.Fireflies);
        engine.Scenes.Active.Add(fireflies);
    }
}
