using Drelan.Bindwell.Core;
using Drelan.Kesh.Global.LoadScene;

namespace Drelan.Kesh.Global.GameStart;

/// <summary>The common part of all attempts to start or leave a game. Each step follows from a callback of the rooms client.</summary>
internal abstract class BaseGameStartHandler : IGameStartHandler, IConnectionTarget, IRoomTarget, ISubBean
{
    public const string GameSceneName = "GameScene";
    public const string MenuSceneName = "MenuScene";
    public const string GameVersionPropertyKey = "GameVersion";

    /// <summary>The regions in which a room may be, in the order in which they are searched.</summary>
    protected static readonly IReadOnlyList<string> DefaultRegionCodeArray =
        ["us", "usw", "eu", "rue", "ru", "asia", "au", "cae", "in", "jp", "za", "sa", "kr", "tr"];

    [Inject] private readonly ILoadSceneManager loadSceneManager = null!;

    private Action? endCallback;
    private Action<bool>? connectStartCallback;
    private bool success;

    /// <summary>The current step, for display and logs.</summary>
    public string CurrentStatus { get; protected set; } = "";

    /// <summary>The last error that the server has reported.</summary>
    public string CurrentError { get; private set; } = "";

    protected bool IsStarted { get; private set; }

    protected IRoomsClient Rooms { get; } = GameEngine.Current.Rooms;

    public virtual void BeginGameStartProcess()
    {
        IsStarted = true;
        CurrentStatus = "Started";
        Rooms.AddTarget(this);
    }

    public void StopGameStartProcess()
    {
        IsStarted = false;
        CurrentStatus = "Stopped";
    }

    public void ClearCallbacks() => Rooms.RemoveTarget(this);

    public bool IsWorking() => IsStarted;

    public bool IsSuccess() => success;

    public void SetEndCallback(Action callback) => endCallback = callback;

    public void SetConnectStartCallback(Action<bool> callback) => connectStartCallback = callback;

    public void OnErrorInfo(string text)
    {
        CurrentError = text;
        StopGameStartProcess();
    }

    public virtual void OnConnectedToMaster() { }

    public virtual void OnDisconnected(DisconnectCause cause) { }

    public virtual void OnJoinedRoom() { }

    public virtual void OnJoinFailed(short code, string message) { }

    public virtual void OnCreateFailed(short code, string message) { }

    public virtual void OnLeftRoom() { }

    protected void Succeed()
    {
        success = true;
        StopGameStartProcess();
    }

    /// <summary>Ends the attempt without success, and shows the player why.</summary>
    protected void GiveUp()
    {
        endCallback?.Invoke();
        StopGameStartProcess();
    }

    protected void Connect(RoomsSettings settings, bool isLastRegion)
    {
        CurrentStatus = "Connecting to master";
        Rooms.Connect(settings);
        connectStartCallback?.Invoke(isLastRegion);
    }

    protected void LeaveOldRoom()
    {
        CurrentStatus = "Leaving old room";
        Rooms.Leave();
    }

    protected void LoadGameScene()
    {
        if (IsStarted && !Rooms.LoadingScene)
            Rooms.LoadSceneForRoom(GameSceneName);
    }

    protected void LoadMenuScene() => loadSceneManager.LoadScene(MenuSceneName);
}
