using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Global.Analytics;
using Drelan.Kesh.Global.Loading;
using Drelan.Kesh.Global.LoadScene;
using Drelan.Kesh.Global.Localization;
using Drelan.Kesh.Global.Preferences;

namespace Drelan.Kesh.Global.GameStart;

[Singleton]
[PostResolveDependency(typeof(IPreferenceManager), typeof(ILoadSceneManager), typeof(IAnalyticsManager))]
public sealed class GameStartManager : Component, IGameStartManager, IPostResolved, IConnectionTarget, IRoomTarget, IInRoomTarget
{
    public const string WorldIdPreferenceKey = "WorldIdPreference";
    public const string NicknameKey = "Nickname";
    public const string FirstGameKey = "FirstGameKey";

    /// <summary>Shown to guests whose host has left.</summary>
    public const string ErrorMessageKey = "TRYTORECONNECTMESSAGE";

    /// <summary>Shown to a guest who has lost the connection to the server.</summary>
    public const string ConnectionLostMessageKey = "Trying to join again.";

    /// <summary>Shown to guests whose host has closed the world.</summary>
    public const string WorldClosedMessageKey = "The world is closed.";

    /// <summary>Shown to a host who has lost the connection to the server.</summary>
    public const string ServerLostMessageKey = "The world opens again.";

    private const string WorldFailedMessageKey = "The world can't be opened.";
    private const string LastGameType = "LastGameType";
    private const string DefaultNickname = "Player";
    private const string RoomFullMessageKey = "The room is full.";
    private const string GameVersionNotMatchedMessageKey = "Your game version does not match host";

    [Inject] private readonly IPreferenceManager preferenceManager = null!;
    [Inject] private readonly ILoadSceneManager loadSceneManager = null!;
    [Inject] private readonly IWorldIdManager worldIdManager = null!;
    [Inject] private readonly IGameIdManager gameIdManager = null!;
    [Inject] private readonly BindwellContext context = null!;
    [Inject] private readonly IAnalyticsManager analyticsManager = null!;
    [Inject] private readonly ILoadingUIController loadingUIController = null!;
    [Inject] private readonly ILocalizationManager localizationManager = null!;

    private EventController<GameStartEvent, GameStartEventParameters> eventController = null!;
    private GameStartErrorHandler errorHandler = null!;
    private GameStartType currentGameStartType;
    private GameStartType lastGameType;
    private IGameStartHandler? gameStartHandler;
    private Reconnection reconnection = null!;

    /// <summary>The online room in which this player plays, or played until the connection broke. Empty if there is none.</summary>
    private string playedRoomName = "";
    private bool playsAsHost;

    /// <summary>Whether the room must be opened for guests when the scene that is loading has started.</summary>
    private bool opensRoom;

    /// <summary>Whether the last region is being tried, so that a failure now is final.</summary>
    private bool allRegionsChecked;

    /// <summary>Text key that tells why the room was found but full, or null. The other regions are searched all the same.</summary>
    private string? fullMessageKey;
    private bool firstGame;
    private bool menuSceneShown;

    private IRoomsClient Rooms => Engine.Rooms;

    public void PostResolved()
    {
        Rooms.LocalPlayer.Nickname = preferenceManager.LoadValue(NicknameKey, $"{DefaultNickname}{Random.Shared.Next(100, 1000)}");
        Rooms.FollowHostScene = true;
        Rooms.StreamRate = 10;
        Rooms.AddTarget(this);
        eventController = new(loadSceneManager, autoUnloadSceneEvents: true);
        errorHandler = new(eventController, Engine.Clock);
        reconnection = new(this, loadSceneManager);
        loadSceneManager.AddListener<BeforeLoadSceneEvent>(OnBeforeSceneLoaded, EventContextType.Global);
        loadSceneManager.AddListener<LoadSceneEvent>(OnSceneLoaded, EventContextType.Global);
        if (context is GlobalContext application)
            application.SceneFailed += OnSceneFailed;
        lastGameType = preferenceManager.LoadValue(LastGameType, GameStartType.None);
        firstGame = preferenceManager.LoadValue(FirstGameKey, true);
        analyticsManager.SendEvent(AnalyticsEventType.EnterToMainMenu);
        if (firstGame)
            analyticsManager.SendEvent(AnalyticsEventType.PreTutorial, "TUTOR1");
        else
            analyticsManager.SendEvent(AnalyticsEventType.MainMenu);
    }

    public GameStartType GetCurrentGameType() => currentGameStartType;

    public GameStartType GetLastGameType() => lastGameType;

    public bool IsFirstGame() => firstGame;

    public void ExitGame() => StartGame(GameStartType.Disconnect, "");

    public void StartGame(GameStartType type, string roomName)
    {
        CancelWaitingForMaster();
        gameStartHandler?.End();
        (allRegionsChecked, fullMessageKey) = (false, null);
        playedRoomName = "";
        currentGameStartType = type;
        loadingUIController.OpenLoading();
        gameStartHandler = type switch
        {
            GameStartType.Offline => new OfflineGameStartHandler(),
            GameStartType.Master => new MasterGameStartHandler(gameIdManager.GetLastMasterGameId(), worldIdManager.GetWorldId()),
            GameStartType.Client => new ClientGameStartHandler(roomName),
            GameStartType.Disconnect => new DisconnectHandler(),
            _ => null,
        };
        if (gameStartHandler is null)
            return;
        context.InjectDependenciesTo(gameStartHandler);
        gameStartHandler.SetConnectStartCallback(isLastRegion => allRegionsChecked = isLastRegion);
        gameStartHandler.SetEndCallback(errorHandler.RaiseSavedEvent);
        gameStartHandler.BeginGameStartProcess();
    }

    public void ExitGame(string messageKey)
    {
        SaveError(messageKey);
        ExitGame();
    }

    public void BeginWaitingForMaster(string roomName) => WaitForHost(roomName, ErrorMessageKey);

    public void CancelWaitingForMaster() => reconnection.Cancel();

    public void AddListener<TA>(Action<GameStartEventParameters> action, EventContextType eventContextType) where TA : GameStartEvent =>
        eventController.AddListener<TA>(action, eventContextType);

    public void RemoveListener<TR>(Action<GameStartEventParameters> action, EventContextType eventContextType) where TR : GameStartEvent =>
        eventController.RemoveListener<TR>(action, eventContextType);

    public void OnConnectedToMaster() =>
        eventController.RaiseEvent<GameStartConnectEvent>(new(IsConnected: Rooms.Connected, RoomJoined: Rooms.InRoom));

    public void OnJoinedRoom()
    {
        if (Rooms.CurrentRoom!.Properties.TryGetValue(BaseGameStartHandler.GameVersionPropertyKey, out var version)
            && !Rooms.AppVersion.Equals(version))
        {
            SaveError(GameVersionNotMatchedMessageKey, differentVersions: true);
            errorHandler.RaiseSavedEvent();
            Rooms.Leave();
            // Stop waiting for a host who has come back with another version. Otherwise the room would be found again every second, each
            // time with a message.
            CancelWaitingForMaster();
        }
        else if (!Rooms.OfflineMode)
            (playedRoomName, playsAsHost) = (Rooms.CurrentRoom.Name, Rooms.IsMaster);
        if (!Rooms.IsMaster)
            analyticsManager.SendEvent(AnalyticsEventType.ConnectToServer);
        allRegionsChecked = false;
    }

    public void OnJoinFailed(short code, string message)
    {
        if (code == RoomErrors.RoomFull)
            fullMessageKey = message == RoomErrors.PlaceKept ? message : RoomFullMessageKey;
        if (allRegionsChecked)
            SaveError(fullMessageKey ?? "Cannot join to this room");
        if (code == RoomErrors.RoomFull)
            analyticsManager.SendEvent(AnalyticsEventType.NoFreeSlotsToConnect);
    }

    public void OnCreateFailed(short code, string message) => SaveError(message);

    public void OnErrorInfo(string text) => SaveError(text);

    public void OnDisconnected(DisconnectCause cause)
    {
        var inGame = playedRoomName.Length > 0 && cause != DisconnectCause.DisconnectedByClient;
        // Two machines with the same saves would take the place in the room from each other forever.
        if (inGame && !playsAsHost && Rooms.Refusal != RoomErrors.JoinedElsewhere)
        {
            WaitForHost(playedRoomName, ConnectionLostMessageKey);
            return;
        }
        // The connection may be down for a while, or the server ran inside a game that was closed. Open the world again when a server
        // answers. It keeps its code, so that friends find it.
        if (inGame && cause == DisconnectCause.ConnectionLost)
        {
            LeaveLostGame(ServerLostMessageKey);
            reconnection.BeginForServer(() => StartGame(GameStartType.Master, ""));
            return;
        }
        var isRefused = cause == DisconnectCause.RefusedByServer;
        if (!errorHandler.IsErrorSaved && (allRegionsChecked || inGame || (isRefused && gameStartHandler is not null)))
        {
            var messageKey = $"Disconnected with cause {cause}";
            SaveError(isRefused ? localizationManager.TryTranslate(Rooms.Refusal, messageKey) : messageKey);
        }
        if (inGame)
            ExitGame();
    }

    public void OnMasterSwitched(RoomPlayer master) => BeginWaitingForMaster(Rooms.CurrentRoom!.Name);

    protected override void OnUpdate()
    {
        if (opensRoom && !Rooms.LoadingScene)
        {
            opensRoom = false;
            Rooms.SetOpen(true);
        }
        if (gameStartHandler is null || gameStartHandler.IsWorking())
            return;
        // If the menu was loaded all the time, no scene event closes the loading screen, so close it here.
        var wasInMenu = gameStartHandler is DisconnectHandler && Engine.Scenes.Active.Name == BaseGameStartHandler.MenuSceneName;
        if (!gameStartHandler.IsSuccess() || wasInMenu)
            loadingUIController.CloseLoading();
        gameStartHandler.End();
        gameStartHandler = null;
    }

    protected override void OnDestroyed()
    {
        Rooms.RemoveTarget(this);
        loadSceneManager?.RemoveListener<BeforeLoadSceneEvent>(OnBeforeSceneLoaded, EventContextType.Global);
        loadSceneManager?.RemoveListener<LoadSceneEvent>(OnSceneLoaded, EventContextType.Global);
    }

    private void SaveError(string message, bool differentVersions = false) => errorHandler.SaveEvent(
        new(IsConnected: Rooms.Connected, ErrorMessage: message, RoomJoined: Rooms.InRoom, DifferentVersions: differentVersions));

    /// <summary>
    /// Keeps a room that is found while the menu is loading from loading its own scene first, as the menu would then replace that scene.
    /// </summary>
    private void OnBeforeSceneLoaded(SceneEventParametrs parameters)
    {
        var name = parameters.Info.SceneName;
        if (Engine.Scenes.Knows(name) && !loadSceneManager.IsMissionSceneLoaded(name))
            Rooms.FollowHostScene = false;
    }

    private void OnSceneLoaded(SceneEventParametrs parameters)
    {
        Rooms.FollowHostScene = true;
        var isGame = parameters.Info.IsGameScene;
        eventController.RaiseEvent<GameStateChangedEvent>(new(GameStarted: isGame));
        if (isGame)
        {
            opensRoom = Rooms is { IsMaster: true, OfflineMode: false };
            lastGameType = currentGameStartType;
            preferenceManager.SaveValue(LastGameType, lastGameType);
            return;
        }
        // Only the menu can show messages. The scene of the global services is loaded before it.
        if (parameters.Info.SceneName != BaseGameStartHandler.MenuSceneName)
            return;
        if (firstGame && !menuSceneShown)
            analyticsManager.SendEvent(AnalyticsEventType.PreTutorial, "TUTOR2");
        if (!menuSceneShown && !Engine.Module<SaveStore>().KeepsSaves)
            eventController.RaiseEvent<GameStartErrorEvent>(new(ErrorMessage: SaveWarning.SavesNotKeptMessageKey));
        menuSceneShown = true;
        errorHandler.RaiseSavedEvent();
    }

    /// <summary>Returns to the menu and shows the reason, as a world whose services have failed to start can't be played.</summary>
    private void OnSceneFailed(Scene scene, Exception exception)
    {
        if (scene.Name == BaseGameStartHandler.MenuSceneName)
            return;
        SaveError($"{localizationManager.Translate(WorldFailedMessageKey)} {exception.Message}");
        ExitGame();
    }

    private void WaitForHost(string roomName, string messageKey)
    {
        LeaveLostGame(messageKey);
        reconnection.BeginForHost(roomName);
    }

    private void LeaveLostGame(string messageKey)
    {
        errorHandler.SaveEvent(new(ErrorMessage: messageKey, MasterLost: true));
        ExitGame();
    }
}
