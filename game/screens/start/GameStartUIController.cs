/*
 * Runs the logic behind the main menu: the first start of a new player, the list of earlier rooms
 * and the start of games. Each start goes through StartWhenTimeIsKnown, which keeps it in action
 * until CheckServerTime finds the server time or gives up. That check runs at once and then again
 * from the physics step. When the menu opens, FirstRun reads saved flags and may lead the player
 * to the intro or the choice of a look instead. After a failed start, ShowAgain brings the menu
 * back.
 */
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Common.Pool;
using Drelan.Kesh.Common.SlowUpdate;
using Drelan.Kesh.Global.Analytics;
using Drelan.Kesh.Global.Clock;
using Drelan.Kesh.Global.GameStart;
using Drelan.Kesh.Global.Loading;
using Drelan.Kesh.Global.Localization;
using Drelan.Kesh.Global.PanelManager.UI;
using Drelan.Kesh.Global.Preferences;
using Drelan.Kesh.Global.Tutorial;
using Drelan.Kesh.Menu.FirstCustomization;
using Drelan.Kesh.Menu.PopUpMessage;

namespace Drelan.Kesh.Menu.GameStartUI;

[Singleton]
[PostResolveDependency(typeof(IGameStartManager), typeof(IAnalyticsManager))]
public sealed class GameStartUIController : BaseUIController, IGameStartUIController
{
    /// <summary>Saves whether the player has begun to see the intro.</summary>
    public const string IntroStartedKey = "FirstGameStart";

    /// <summary>Saves whether the player has seen the intro.</summary>
    public const string IntroSeenKey = "CutSceneCompleted";

    /// <summary>Saves whether the player has gone from the choice of his look into his first game.</summary>
    public const string FirstLookDoneKey = "FirstCustomizationComplete";

    private const string ServerTimeMissedKey = "ServerTimeMissedKey";
    private const string CutSceneName = "CutSceneGameStart_1";
    /// <summary>
    /// Missed checks after which a start is given up. The first check is made at once, the other
    /// five by the timer.
    /// </summary>
    private const int ServerTimeFailLimit = 6;
    private const float ServerTimePeriod = 2;

    [Inject] private readonly IGameStartView view = null!;
    [Inject] private readonly IPopUpMessageUIController popUpMessage = null!;
    [Inject] private readonly IGameStartManager gameStartManager = null!;
    [Inject] private readonly IPoolManager poolManager = null!;
    [Inject] private readonly IGameIdManager gameIdManager = null!;
    [Inject] private readonly ILoadingUIController loadingUIController = null!;
    [Inject] private readonly ITimeManager timeManager = null!;
    [Inject] private readonly ILocalizationManager localizationManager = null!;
    [Inject] private readonly IPreferenceManager preferenceManager = null!;
    [Inject] private readonly IFirstCustomizationView firstCustomizationView = null!;
    [Inject] private readonly IAnalyticsManager analyticsManager = null!;

    private readonly List<LastGamesItem> lastGamesItems = [];
    /// <summary>
    /// Created in PostResolved, which therefore has to run before the first physics step.
    /// </summary>
    private SlowUpdateProc timeManagerCheck = null!;
    /// <summary>
    /// The start that waits for the server time, or null if none does. There is room for one: a
    /// later start replaces it.
    /// </summary>
    private Action? action;
    private int timeFailCount;

    /// <summary>Template of the button for a room that the player has joined before.</summary>
    public LastGamesItem LastGamesItemTemplate { get; set; } = null!;

    /// <summary>Hides the menu from a new player, who is about to see the intro.</summary>
    public SceneObject? Dark { get; set; }

    public void PostResolved()
    {
        timeManagerCheck = new(CheckServerTime, ServerTimePeriod);
        gameStartManager.AddListener<GameStartErrorEvent>(OnStartError, EventContextType.Global);
    }

    public override void OnOpen()
    {
        base.OnOpen();
        view.SetTutorialStatus(TutorialPassed());
        // The step is worked out from saved flags each time, so a first start that was broken off
        // goes on when the menu opens again.
        FirstRun();
        view.SetContinueButtonEnabled(true);
    }

    public override void OnClose()
    {
        base.OnClose();
        // The buttons belong to the pool, so they go back when the menu closes.
        ReturnRooms();
    }

    public void ConnectButtonPressed()
    {
        analyticsManager.SendEvent(AnalyticsEventType.NewGame);
        view.OpenPanel(GameStartPanel.StartOnline);
    }

    public void OfflineButtonPressed() => StartWhenTimeIsKnown(() => gameStartManager.StartGame(GameStartType.Offline, ""));

    public void StartMasterButtonPressed() => StartWhenTimeIsKnown(() => gameStartManager.StartGame(GameStartType.Master, ""));

    public void ConnectClientButtonPressed(string roomName) =>
        StartWhenTimeIsKnown(() => gameStartManager.StartGame(GameStartType.Client, roomName));

    /// <summary>
    /// The event is sent only once the time is known. OfflineButtonPressed then asks for a second
    /// start from within the first, and CheckServerTime tries that one at once.
    /// </summary>
    public void ContinueButtonPressed() => StartWhenTimeIsKnown(() =>
    {
        analyticsManager.SendEvent(AnalyticsEventType.Continue);
        OfflineButtonPressed();
    });

    public void PlayerNicknameChanged(string newNickname)
    {
        var name = newNickname.Trim();
        // A name of spaces only is ignored, and the old one stays.
        if (name.Length == 0)
            return;
        // Saved for later sessions, and set on the local player so that it counts in this one.
        preferenceManager.SaveValue(GameStartManager.NicknameKey, name);
        Engine.Rooms.LocalPlayer.Nickname = name;
    }

    public void StartClientButtonPressed()
    {
        // Opening the panel twice would otherwise list each room twice and lose track of the first
        // buttons.
        ReturnRooms();
        view.OpenPanel(GameStartPanel.StartClient);
        var book = new VisitBook(preferenceManager);
        // Rooms that the visit book counts as replaced are left out.
        foreach (var id in gameIdManager.GetLastGameIdList().Where(id => !book.IsReplaced(id)))
        {
            var item = poolManager.GetFromPool(LastGamesItemTemplate);
            // The button shows the title from the book, but connects with the id.
            item.Init(book.TitleOf(id, localizationManager.Culture), () => ConnectClientButtonPressed(id));
            lastGamesItems.Add(item);
        }
        view.SetLastGamesList(lastGamesItems);
    }

    public bool IsFirstGame() => gameStartManager.IsFirstGame();

    public bool TutorialPassed() => preferenceManager.LoadValue(TutorialManager.PassedKey, false);

    public bool HasFirstCustomization() => preferenceManager.LoadValue(FirstCustomizationUiController.ChosenKey, false);

    /// <summary>
    /// Repeats the check for a start that is waiting. While there is none, CheckServerTime returns
    /// at once.
    /// </summary>
    protected override void OnPhysicsStep() => timeManagerCheck.ProceedOnFixedUpdate();

    /// <summary>
    /// The listener is global, so it has to be removed here. The manager can be null if this object
    /// is destroyed before the injection.
    /// </summary>
    protected override void OnDestroyed() =>
        gameStartManager?.RemoveListener<GameStartErrorEvent>(OnStartError, EventContextType.Global);

    /// <summary>
    /// Leads a new player through his first start: he sees the intro, chooses a look, and then starts in a world of his own.
    /// </summary>
    private void FirstRun()
    {
        // The first visit only starts the intro. The flag is saved before the scene loads, so the
        // next time the menu opens, the player goes on to the choice of a look.
        if (!preferenceManager.LoadValue(IntroStartedKey, false))
        {
            view.Close();
            Dark?.SetActive(true);
            preferenceManager.SaveValue(IntroStartedKey, true);
            analyticsManager.SendEvent(AnalyticsEventType.StartCinematic);
            // The game of a player alone stops while its window is minimised. Otherwise, he would miss the intro.
            Engine.Rooms.OfflineMode = true;
            Engine.Scenes.Load(CutSceneName);
            return;
        }
        // A look that has been chosen counts, even if the first game hasn't been reached yet.
        var hasLook = preferenceManager.LoadValue(FirstLookDoneKey, false) || HasFirstCustomization();
        // Both are needed to end the first start. A player who has seen the intro but has no look
        // gets the choice again.
        if (preferenceManager.LoadValue(IntroSeenKey, false) && hasLook)
            return;
        // The intro was started on an earlier visit, so it counts as seen from here on.
        preferenceManager.SaveValue(IntroSeenKey, true);
        analyticsManager.SendEvent(AnalyticsEventType.EndCinematic);
        firstCustomizationView.Open(
            () =>
            {
                // Saved just before the first game is asked for, so closing the choice without an
                // answer doesn't set it.
                preferenceManager.SaveValue(FirstLookDoneKey, true);
                OfflineButtonPressed();
            },
            viewClose: false);
    }

    /// <summary>
    /// A new start begins with a full set of attempts, even if an earlier one was still waiting.
    /// </summary>
    private void StartWhenTimeIsKnown(Action start)
    {
        (action, timeFailCount) = (start, 0);
        CheckServerTime();
    }

    private void CheckServerTime()
    {
        // The timer keeps calling this when nothing waits.
        if (action is not { } start)
            return;
        if (timeManager.IsServerTimeAvailable())
        {
            // Cleared first, as this start may ask for another one.
            (action, timeFailCount) = (null, 0);
            start();
            return;
        }
        // Covers the wait. It is closed here only when the start is given up.
        loadingUIController.OpenLoading();
        // Misses 1 to 5 leave the start waiting for the next check. The sixth goes on to the lines
        // below, which drop it.
        if (++timeFailCount < ServerTimeFailLimit)
            return;
        (action, timeFailCount) = (null, 0);
        loadingUIController.CloseLoading();
        // The button may have closed the menu before the start, so the menu comes back before the
        // message opens.
        ShowAgain();
        popUpMessage.Open(localizationManager.Translate(ServerTimeMissedKey), PopUpType.Error);
    }

    private void OnStartError(GameStartEventParameters parameters) => ShowAgain();

    /// <summary>Opens the menu again after a start has failed.</summary>
    private void ShowAgain()
    {
        // A menu that is still open is left alone, because Open would switch it back to the main
        // panel, for example while the player enters a code. The choice of a look isn't covered by
        // the menu either.
        if (this.IsAlive() && !view.IsActive() && !firstCustomizationView.IsActive())
            view.Open();
    }

    private void ReturnRooms()
    {
        foreach (var item in lastGamesItems)
            poolManager.ReturnToPool(item);
        // Without this, the next call would return the same buttons to the pool a second time.
        lastGamesItems.Clear();
    }
}
