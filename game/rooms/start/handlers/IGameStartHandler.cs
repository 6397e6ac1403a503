namespace Drelan.Kesh.Global.GameStart;

/// <summary>One attempt to enter a room or to leave one.</summary>
public interface IGameStartHandler
{
    void BeginGameStartProcess();

    void StopGameStartProcess();

    /// <summary>Ends all callbacks from the rooms client.</summary>
    void ClearCallbacks();

    /// <summary>Ends the attempt for good, with all of its callbacks.</summary>
    void End()
    {
        StopGameStartProcess();
        ClearCallbacks();
    }

    bool IsWorking();

    /// <summary>Sets what is called when the attempt fails and the player should learn why.</summary>
    void SetEndCallback(Action callback);

    /// <summary>Sets what is called with each new connection. The argument tells whether it is to the last region that is tried.</summary>
    void SetConnectStartCallback(Action<bool> callback);

    bool IsSuccess();
}
