using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Content;
using Drelan.Kesh.Content.Building;
using Drelan.Kesh.Content.Land;
using Drelan.Kesh.Content.Story;
using Drelan.Kesh.Global.GameStart;
using Drelan.Kesh.Global.Localization;
using Drelan.Kesh.Global.PanelManager;
using Drelan.Kesh.Global.Preferences;
using Drelan.Kesh.Global.Tutorial;
using Drelan.Kesh.Menu.FirstCustomization;
using Drelan.Kesh.Menu.GameStartUI;
using Drelan.Kesh.Menu.OptionsUI;
using Drelan.Kesh.Menu.PopUpMessage;
using Drelan.Kesh.Mission.CutScenesManager;
using Drelan.Kesh.Mission.MainQuest;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.Kesh.Mission.TargetMark;
using Drelan.Kesh.Mission.Terrain;
using Drelan.Kesh.Tour.Building;
using Drelan.Kesh.Tour.Life;
using Drelan.Kesh.Tour.Story;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Tour;

/// <summary>The game's own screens, opened as a player opens them.</summary>
internal static class GameScreensTour
{
    private const int Shown = 30;

    /// <summary>Frames until the player stands on the ground of the game.</summary>
    internal const int Game = 330;

    private static readonly Stop menu = new("menu", "MenuScene", OpenMenu, Shown + 60);

    public static IEnumerable<Stop> Stops =>
    [
        new("screen-intro", "CutSceneGameStart_1", Frames: 70),
        InMenu("screen-start", static () => { }),
        InMenu("screen-together", () => Bean<IGameStartUIController>().ConnectButtonPressed()),
        InMenu("screen-join", () => Bean<IGameStartUIController>().StartClientButtonPressed()),
        InMenu("screen-options", () => Bean<IOptionsView>().Open()),
        InMenu("screen-message", () => Bean<IPopUpMessageUIController>().Open(
            GlobalContext.Instance.GetBean<ILocalizationManager>().Translate(GameStartManager.ErrorMessageKey), PopUpType.Spinner)),
        InMenu("screen-first-look", () => Bean<IFirstCustomizationView>().Open(null, viewClose: false)),
        new("screen-game", "MenuScene", _ => PlayAlone(), Game),
        new("screen-game-arrows", "MenuScene", _ => PlayAlone(() =>
        {
            foreach (var (x, z) in new[] { (2.5f, 7f), (-6f, 16f) })
            {
                Bean<ITerrainManager>().TryGetPointOnTerrain(new(x, 0, z), out var place);
                Bean<IWorldTargetMarkManager>().AddTarget(place, WorldTargetMarkGroup.Target, 1.2f);
            }
        }), Game),
        .. LessonScreens.All,
        new("fight-first-blows", "MenuScene", _ => PlayAlone(() => FirstBlows.Begin(WeaponType.StoneAxe)), Game),
        new("fight-first-thrusts", "MenuScene", _ => PlayAlone(() => FirstBlows.Begin(WeaponType.WoodenSpear)), Game),
        Scene("story-scene-temple", CutSceneType.FirstStart_Part1, StoryStates.Temple + new Vector3(16, 0, 0)),
        Scene("story-scene-vizuv", CutSceneType.Boss, StoryPlaces.VizuvStone),
        new("built-house", "MenuScene", _ => PlayAlone(() => BuilderTour.House(HouseDrawings.TwoStoreys)), Game),
        new("built-stability", "MenuScene", _ => PlayAlone(() => BuilderTour.Stability(HouseDrawings.Inn)), Game),
        .. ResidentScreens.All,
        new("screen-game-touch", "MenuScene",
            engine => PlayAlone(() => engine.Module<InputDevices>().Script.Touch(1, new(640, 600))), Game),
        // The last one in the game, as the pond stays clear.
        Scene("story-scene-end", CutSceneType.FirstStart_Part2, StoryPlaces.VizuvStone, () => Bean<IMainQuestManager>().OnVizuvBeaten()),
    ];

    /// <summary>Returns a stop in the real game, in which something is done shortly before the picture is taken.</summary>
    public static Stop Play(string name, Action<GameEngine> then) =>
        new(name, "MenuScene", engine => PlayAlone(() => then(engine)), Game + 60);

    private static Stop InMenu(string name, Action open) => new(name, "", _ =>
    {
        Bean<IPanelManager>().CloseAllPanels();
        Bean<IGameStartView>().Open();
        open();
    }, Shown) { From = menu };

    /// <summary>Opens the menu without the intro, as for a player who has played before.</summary>
    private static void OpenMenu(GameEngine engine)
    {
        KnownPlayer.SkipFirstRun();
        engine.Scenes.Load("MenuScene");
    }

    /// <param name="then">Called shortly before the picture is taken.</param>
    /// <param name="lesson">The lesson to show. Null counts all lessons as passed, and shows none.</param>
    /// <param name="shown">How many frames before the picture <paramref name="then"/> is called.</param>
    internal static void PlayAlone(Action? then = null, int? lesson = null, int shown = Shown)
    {
        var preferences = GlobalContext.Instance.GetBean<IPreferenceManager>();
        preferences.SaveValue(TutorialManager.PassedKey, lesson is null);
        preferences.SaveValue(TutorialManager.CurrentStepKey, lesson ?? -1);
        GlobalContext.Instance.GetBean<IGameStartManager>().StartGame(GameStartType.Offline, "");
        GlobalContext.Instance.After((Game - shown) / 30f, () => then?.Invoke());
    }

    /// <summary>Returns a stop for a cut scene of the story, with the player at its place.</summary>
    private static Stop Scene(string name, CutSceneType type, Vector3 place, Action? before = null) => new(name, "MenuScene", _ =>
    {
        PlayAlone(() => Bean<IPlayerManager>().TeleportPlayer(place));
        GlobalContext.Instance.After(18, () =>
        {
            before?.Invoke();
            // If the cut scene has already played by itself on the way there, the first call only confirms its end.
            if (!Bean<ICutScenesManager>().PlayCutScene(type, null))
                Bean<ICutScenesManager>().PlayCutScene(type, null);
        });
    }, Frames: 18 * 30 + 75);

    private static T Bean<T>() where T : class => SceneContext.Instance.GetBean<T>();
}
