using System.Collections;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Global.Analytics;
using Drelan.Kesh.Global.CanvasManager;
using Drelan.Kesh.Global.Loading;
using Drelan.Kesh.Global.LoadScene;
using Drelan.Kesh.Global.Localization;
using Drelan.Kesh.Global.Network;

namespace Drelan.Kesh.Global.GameStart;

/// <summary>
/// Switches between playing online and offline by way of the main menu: leaves the game, and starts the next one when the menu has loaded.
/// </summary>
[Singleton]
[PostResolveDependency(typeof(ILoadSceneManager), typeof(ILocalizationManager), typeof(IGameStartManager))]
public sealed class ChangeModeManager : Component, IChangeModeManager, IPostResolved, IRoomEventTarget
{
    /// <summary>The waiting text for a host who sends his friends home.</summary>
    private const string ServerShutDownTextKey = "ServerShutDown";

    /// <summary>The waiting text for a player who is alone in the room, and does not have to hear about other players.</summary>
    private const string AloneTextKey = "ONE MOMENT";

    /// <summary>Seconds for which the waiting panel is shown, unless the scene ends earlier.</summary>
    private const float DisconnectTimer = 60;

    [Inject] private readonly ILoadSceneManager loadSceneManager = null!;
    [Inject] private readonly ILoadingUIController loadingUiController = null!;
    [Inject] private readonly IGameStartManager gameStartManager = null!;
    [Inject] private readonly IGameIdManager gameIdManager = null!;
    [Inject] private readonly ILocalizationManager localizationManager = null!;
    [Inject] private readonly IAnalyticsManager analyticsManager = null!;

    private Routine? switching;
    private GameStartType nextGameStartType;
    private bool changeRoomId;
    private ISceneCanvas? sceneCanvas;

    /// <summary>Whether other players have to leave the world when this one switches.</summary>
    private bool SendsGuestsHome => Engine.Rooms.IsMaster && Engine.Rooms.Players.Count > 1;

    public void PostResolved()
    {
        loadSceneManager.AddListener<LoadSceneEvent>(OnSceneLoaded, EventContextType.Global);
        Engine.Rooms.AddTarget(this);
    }

    public void OpenMenu() => gameStartManager.ExitGame();

    public bool HasOnlineStatus() => gameStartManager.GetCurrentGameType() == GameStartType.Master;

    public bool HasOfflineStatus() => gameStartManager.GetCurrentGameType() == GameStartType.Offline;

    public bool HasMasterClient() => Engine.Rooms.IsMaster;

    public bool HasRoomOnlineConnect() => Engine.Rooms is { Connected: true, OfflineMode: false };

    public void CreateOnline() => SwitchTo(GameStartType.Master, newRoomName: false);

    public void CreateOffline() => SwitchTo(GameStartType.Offline, newRoomName: false);

    public void CreateOnlineWithRoomIdChange() => SwitchTo(GameStartType.Master, newRoomName: true);

    public void SetCanvasManager(ISceneCanvas sceneCanvas) => this.sceneCanvas = sceneCanvas;

    public void OnEvent(RoomEvent raised)
    {
        if (raised.Code == NetworkEventCodes.LeaveRoom && Engine.Rooms is { Connected: true, IsMaster: false })
            gameStartManager.ExitGame(GameStartManager.WorldClosedMessageKey);
    }

    protected override void OnDestroyed()
    {
        loadSceneManager?.RemoveListener<LoadSceneEvent>(OnSceneLoaded, EventContextType.Global);
        Engine.Rooms.RemoveTarget(this);
    }

    private void SwitchTo(GameStartType type, bool newRoomName)
    {
        if (switching is { IsRunning: true })
            return;
        ShowShutDown();
        switching = StartRoutine(Switch(type, newRoomName));
    }

    private IEnumerator Switch(GameStartType type, bool newRoomName)
    {
        nextGameStartType = type;
        changeRoomId = newRoomName;
        var host = Engine.Rooms.IsMaster;
        if (host)
        {
            analyticsManager.SendEvent(AnalyticsEventType.ServerDisconnected);
            Engine.Rooms.SetOpen(false);
            Engine.Rooms.Raise(NetworkEventCodes.LeaveRoom, null, Receivers.All, EventCache.ForRoom);
        }
        else
            analyticsManager.SendEvent(AnalyticsEventType.DisconnectFromServer);
        // The world goes on meanwhile, and the player can't defend himself. So he waits only if guests have to hear that the world closes.
        yield return SendsGuestsHome ? Wait.RealSeconds(2) : null;
        loadingUiController.OpenLoading();
        gameStartManager.ExitGame();
    }

    private void ShowShutDown()
    {
        if (sceneCanvas.IsAlive())
            sceneCanvas.ToggleWaitingPanel(
                true, localizationManager.Translate(SendsGuestsHome ? ServerShutDownTextKey : AloneTextKey), DisconnectTimer);
        else
            loadingUiController.OpenLoading();
    }

    private void OnSceneLoaded(SceneEventParametrs parameters)
    {
        if (parameters.Info.SceneName != BaseGameStartHandler.MenuSceneName)
            return;
        switching?.Stop();
        var next = nextGameStartType;
        nextGameStartType = GameStartType.None;
        if (next == GameStartType.None)
        {
            loadingUiController.CloseLoading();
            return;
        }
        if (changeRoomId)
            gameIdManager.ChangeCurrentGameId();
        gameStartManager.StartGame(next, "");
    }
}
