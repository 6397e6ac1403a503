using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Content.Building;
using Drelan.Kesh.Content.Land;
using Drelan.Kesh.Content.Quests;
using Drelan.Kesh.Content.Story;
using Drelan.Kesh.Global.GameStart;
using Drelan.Kesh.Global.Preferences;
using Drelan.Kesh.Global.Tutorial;
using Drelan.Kesh.Menu.FirstCustomization;
using Drelan.Kesh.Menu.GameStartUI;
using Drelan.Kesh.Menu.OptionsUI;
using Drelan.Kesh.Menu.PopUpMessage;
using Drelan.Kesh.Mission.CommonGameUI.RewardScreen;
using Drelan.Kesh.Mission.Craft;
using Drelan.Kesh.Mission.CutScenesManager;
using Drelan.Kesh.Mission.Dialogs;
using Drelan.Kesh.Mission.Inventory;
using Drelan.Kesh.Mission.MainQuest;
using Drelan.Kesh.Mission.MenuUI;
using Drelan.Kesh.Mission.Pets;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.Kesh.Mission.Quest;
using Drelan.Kesh.Mission.Quest.Track;
using Drelan.Kesh.Mission.TargetMark;
using Drelan.Kesh.Mission.Terrain;
using Drelan.Kesh.Tour.Building;
using Drelan.Kesh.Tour.Land;
using Drelan.Kesh.Tour.Story;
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
        new("screen-game-arrows", "MenuScene", _ => PlayAlone(() =>
        {
            foreach (var (x, z) in new[] { (2.5f, 7f), (-6f, 16f) })
            {
                Bean<ITerrainManager>().TryGetPointOnTerrain(new(x, 0, z), out var place);
                Bean<IWorldTargetMarkManager>().AddTarget(place, WorldTargetMarkGroup.Target, 1.2f);
            }
        }), Game),
        new("lesson-walk", "MenuScene", _ => PlayAlone(lesson: 0), Game),
        new("lesson-forage", "MenuScene", _ => PlayAlone(lesson: 2), Game),
        new("lesson-craft", "MenuScene", _ => PlayAlone(lesson: 3), Game),
        new("lesson-recipe", "MenuScene", _ => PlayAlone(() => Bean<ICraftUIController>().OpenCloseCraft(null), 4), Game),
        new("fight-first-blows", "MenuScene", _ => PlayAlone(FirstBlows.Begin), Game),
        new("screen-game-touch", "MenuScene", engine => PlayAlone(() => engine.Module<InputDevices>().Script.Touch(1, new(640, 600))), Game),
        Scene("story-scene-temple", CutSceneType.FirstStart_Part1, StoryStates.Temple + new Vector3(16, 0, 0)),
        Scene("story-scene-vizuv", CutSceneType.Boss, StoryPlaces.VizuvStone),
        new("screen-game-quests", "MenuScene", _ => PlayAlone(SeveralQuests), Game),
        new("screen-game-journal", "MenuScene", _ => PlayAlone(() =>
        {
            SeveralQuests();
            Bean<IQuestUIController>().Open();
        }), Game),
        new("screen-game-reward", "MenuScene", _ => PlayAlone(() =>
            Bean<IRewardScreenUIController>().ShowQuestRewards([.. Quests.All[5].Rewards]), shown: 170), Game),
        new("screen-plans", "MenuScene", _ => PlayAlone(BuilderTour.Plans), Game),
        new("screen-placing", "MenuScene", _ => PlayAlone(() => BuilderTour.Placing(BuildingType.WoodenWallWithWindow)), Game),
        new("screen-village", "MenuScene", _ => PlayAlone(BuilderTour.Post), Game),
        new("built-house", "MenuScene", _ => PlayAlone(() => BuilderTour.House(HouseDrawings.TwoStoreys)), Game),
        new("built-stability", "MenuScene", _ => PlayAlone(() => BuilderTour.Stability(HouseDrawings.Inn)), Game),
        new("screen-talk", "MenuScene", engine => PlayAlone(() => Talk(engine, DialogName.CookIntro)), Game),
        new("screen-talk-waits", "MenuScene", _ => PlayAlone(() => Bean<IDialogsManager>().StartDialog(DialogName.VelesMain, null, "", "", "")), Game),
        new("screen-pets", "MenuScene", _ => PlayAlone(() => Bean<IPetsPanelView>().Open()), Game),
        new("screen-game-menu", "MenuScene", _ => PlayAlone(() => Bean<IGameplayMenuView>().Open()), Game),
    ];

    /// <summary>A moment of the real game, in which something is done shortly before.</summary>
    public static Stop Play(string name, Action<GameEngine> then) => new(name, "MenuScene", engine => PlayAlone(() => then(engine)), Game + 60);

    /// <summary>Somebody who has been here before: the menu opens without the intro.</summary>
    private static void KnownPlayer(GameEngine engine)
    {
        var preferences = GlobalContext.Instance.GetBean<IPreferenceManager>();
        foreach (var key in (string[])["FirstGameStart", "CutSceneCompleted", "FirstStartCustomization", "FirstCustomizationComplete"])
            preferences.SaveValue(key, true);
        engine.Scenes.Load("MenuScene");
    }

    /// <param name="then">Shortly before the picture is taken.</param>
    /// <param name="lesson">Who has passed them all sees none.</param>
    /// <param name="shown">How many frames before.</param>
    internal static void PlayAlone(Action? then = null, int? lesson = null, int shown = Shown)
    {
        var preferences = GlobalContext.Instance.GetBean<IPreferenceManager>();
        preferences.SaveValue(TutorialManager.PassedKey, lesson is null);
        preferences.SaveValue(TutorialManager.CurrentStepKey, lesson ?? -1);
        GlobalContext.Instance.GetBean<IGameStartManager>().StartGame(GameStartType.Offline, "");
        GlobalContext.Instance.After((Game - shown) / 30f, () => then?.Invoke());
    }

    /// <summary>What the story shows by itself, with the player at its place.</summary>
    private static Stop Scene(string name, CutSceneType type, Vector3 place) => new(name, "MenuScene", _ =>
    {
        PlayAlone(() => Bean<IPlayerManager>().TeleportPlayer(place));
        GlobalContext.Instance.After(18, () =>
        {
            // On the way there it may have shown itself already.
            if (!Bean<ICutScenesManager>().PlayCutScene(type, null))
                Bean<ICutScenesManager>().PlayCutScene(type, null);
        });
    }, Frames: 18 * 30 + 75);

    /// <summary>Some evenings later: one quest waits for its claim, several run, and one of them is half done.</summary>
    private static void SeveralQuests()
    {
        var quests = Bean<IQuestManager>();
        for (var i = 0; i < 8; i++)
        {
            quests.CompleteQuest(Quests.All[i].Name);
            if (i != 7)
                quests.ClaimReward(Quests.All[i].Name);
        }
        Bean<IRewardScreenView>().ClosePanel();
        var bag = Bean<IInventoryManager>();
        bag.AddToInventory(ResourceType.Feathers, 8, default);
        bag.AddToInventory(ResourceType.HareSkin, 1, default);
        Bean<IQuestTrackManager>().ToggleTrack(QuestName.HelpQuest11);
        Bean<IMainQuestManager>().SetState(MainQuestStateName.FindTemple);
    }

    /// <summary>Somebody has said all and waits for an answer.</summary>
    private static void Talk(GameEngine engine, string dialog)
    {
        Bean<IDialogsManager>().StartDialog(dialog, static () => { }, "", "", "");
        GlobalContext.Instance.After(0.2f, () => engine.Module<InputDevices>().Script.Tap(Key.Space));
    }

    private static T Bean<T>() where T : class => SceneContext.Instance.GetBean<T>();
}
