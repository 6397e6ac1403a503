namespace Drelan.Kesh.Global.GameStart;

/// <summary>One attempt to reach a room, or to leave one.</summary>
public interface IGameStartHandler
{
    void BeginGameStartProcess();

    void StopGameStartProcess();

    /// <summary>Hears nothing of the rooms service any more.</summary>
    void ClearCallbacks();

    bool IsWorking();

    /// <summary>Called when it gives up and the player should learn why.</summary>
    void SetEndCallback(Action callback);

    /// <summary>Called with each new connection, and with whether no other region will be tried after it.</summary>
    void SetConnectStartCallback(Action<bool> callback);

    bool IsSuccess();
}
