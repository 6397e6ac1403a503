using Drelan.Kesh.Common.EventController;

namespace Drelan.Kesh.Global.GameStart;

public abstract class GameStartEvent : BaseEvent;

/// <summary>Connected to the rooms server.</summary>
public abstract class GameStartConnectEvent : GameStartEvent;

/// <summary>A start or a game has gone wrong, and the player should read why.</summary>
public abstract class GameStartErrorEvent : GameStartEvent;

/// <summary>A scene of the scene loader's table was loaded.</summary>
public abstract class GameStateChangedEvent : GameStartEvent;

/// <summary>Never raised.</summary>
public abstract class GameStartRoomEvent : GameStartEvent;

/// <param name="ErrorMessage">A localisation key or plain text.</param>
/// <param name="GameStarted">The scene is one where the game is played.</param>
/// <param name="MasterLost">The host is gone; the game tries to get back to it until told to stop.</param>
public readonly record struct GameStartEventParameters(
    bool IsConnected = false, string ErrorMessage = "", bool RoomJoined = false, bool GameStarted = false, bool MasterLost = false,
    bool DifferentVersions = false)
{
    public string GetErrorString() =>
        $"Game start error: IsConnected {IsConnected}, RoomJoined {RoomJoined}, ErrorMessage {ErrorMessage}";

    public string GetDebugString() =>
        $"Game start debug: IsConnected {IsConnected}, RoomJoined {RoomJoined}, ErrorMessage {ErrorMessage}";
}
