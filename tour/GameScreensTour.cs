using Drelan.Bindwell.Core;
using Drelan.Kesh.Content.Building;
using Drelan.Kesh.Content.Quests;
using Drelan.Kesh.Global.GameStart;
using Drelan.Kesh.Global.Preferences;
using Drelan.Kesh.Menu.FirstCustomization;
using Drelan.Kesh.Menu.GameStartUI;
using Drelan.Kesh.Menu.OptionsUI;
using Drelan.Kesh.Menu.PopUpMessage;
using Drelan.Kesh.Mission.CommonGameUI.RewardScreen;
using Drelan.Kesh.Mission.Dialogs;
using Drelan.Kesh.Mission.MenuUI;
using Drelan.Kesh.Mission.Quest;
using Drelan.Kesh.Mission.TargetMark;
using Drelan.Kesh.Mission.Terrain;
using Drelan.Kesh.Tour.Building;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Tour;

/// <summary>The game's own screens, opened as a player opens them.</summary>
internal static class GameScreensTour
{
    private const int Shown = 30;

    /// <summary>Long enough to stand on the ground.</summary>
    internal const int Game = 330;

    public static IEnumerable<Stop> Stops =>
    [
        new("screen-intro", "CutSceneGameStart_1", Frames: 70),
        new("screen-start", "MenuScene", KnownPlayer, Shown + 60),
        new("screen-together", "MenuScene", _ => Bean<IGameStartUIController>().ConnectButtonPressed(), Shown),
        new("screen-join", "MenuScene", _ => Bean<IGameStartUIController>().StartClientButtonPressed(), Shown),
        new("screen-first-look", "MenuScene", _ => Bean<IFirstCustomizationView>().Open(null, viewClose: false), Shown),
        new("screen-options", "MenuScene", _ => Bean<IOptionsView>().Open(), Shown),
        new("screen-message", "MenuScene", _ => Bean<IPopUpMessageUIController>().Open("The host has left.", PopUpType.Error), Shown),
        new("screen-game", "MenuScene", _ => PlayAlone(), Game),
        .. MapTour.Stops,
        new("screen-game-arrows", "MenuScene", _ => PlayAlone(() =>
        {
            foreach (var (x, z) in new[] { (2.5f, 7f), (-6f, 16f) })
            {
                Bean<ITerrainManager>().TryGetPointOnTerrain(new(x, 0, z), out var place);
                Bean<IWorldTargetMarkManager>().AddTarget(place, WorldTargetMarkGroup.Target, 1.2f);
            }
        }), Game),
        new("screen-game-touch", "MenuScene", engine => PlayAlone(() => engine.Module<InputDevices>().Script.Touch(1, new(640, 600))), Game),
        new("screen-plans", "MenuScene", _ => PlayAlone(BuilderTour.Plans), Game),
        new("screen-placing", "MenuScene", _ => PlayAlone(() => BuilderTour.Placing(BuildingType.WoodenWallWithWindow)), Game),
        new("screen-village", "MenuScene", _ => PlayAlone(BuilderTour.Post), Game),
        new("built-house", "MenuScene", _ => PlayAlone(() => BuilderTour.House(HouseDrawings.TwoStoreys)), Game),
        new("screen-talk", "MenuScene", engine => PlayAlone(() => Talk(engine, DialogName.CookIntro)), Game),
        new("screen-talk-waits", "MenuScene", _ => PlayAlone(() => Bean<IDialogsManager>().StartDialog(DialogName.VelesMain, null, "", "", "")), Game),
        new("screen-game-journal", "MenuScene", _ => PlayAlone(() => Bean<IQuestUIController>().Open()), Game),
        new("screen-game-reward", "MenuScene", _ => PlayAlone(() =>
            Bean<IRewardScreenUIController>().ShowQuestRewards([.. Quests.All[5].Rewards]), shown: 170), Game),
        new("screen-game-menu", "MenuScene", _ => PlayAlone(() => Bean<IGameplayMenuView>().Open()), Game),
    ];

    /// <summary>A moment of the real game, in which something is done shortly before.</summary>
    /// <param name="shown">How many frames before.</param>
    public static Stop Play(string name, Action<GameEngine> then, int shown = 90) =>
        new(name, "MenuScene", engine => PlayAlone(() => then(engine), Shown), Game - Shown + shown);

    /// <summary>Somebody who has been here before: the menu opens without the intro.</summary>
    private static void KnownPlayer(GameEngine engine)
    {
        var preferences = GlobalContext.Instance.GetBean<IPreferenceManager>();
        foreach (var key in (string[])["FirstGameStart", "CutSceneCompleted", "FirstStartCustomization", "FirstCustomizationComplete"])
            preferences.SaveValue(key, true);
        engine.Scenes.Load("MenuScene");
    }

    /// <param name="then">Shortly before the picture is taken.</param>
    /// <param name="shown">How many frames before.</param>
    internal static void PlayAlone(Action? then = null, int shown = Shown)
    {
        GlobalContext.Instance.GetBean<IGameStartManager>().StartGame(GameStartType.Offline, "");
        GlobalContext.Instance.After((Game - shown) / 30f, () => then?.Invoke());
    }

    /// <summary>Somebody has said all and waits for an answer.</summary>
    private static void Talk(GameEngine engine, string dialog)
    {
        Bean<IDialogsManager>().StartDialog(dialog, static () => { }, "", "", "");
        GlobalContext.Instance.After(0.2f, () => engine.Module<InputDevices>().Script.Tap(Key.Space));
    }

    internal static T Bean<T>() where T : class => SceneContext.Instance.GetBean<T>();
}
