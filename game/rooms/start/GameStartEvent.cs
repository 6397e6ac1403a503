using Drelan.Kesh.Common.EventController;

namespace Drelan.Kesh.Global.GameStart;

public abstract class GameStartEvent : BaseEvent;

/// <summary>Raised when this player has connected to the rooms server.</summary>
public abstract class GameStartConnectEvent : GameStartEvent;

/// <summary>Raised when a start or a game has failed. The player should read the message.</summary>
public abstract class GameStartErrorEvent : GameStartEvent;

/// <summary>Raised when a scene that the scene manager knows has loaded.</summary>
public abstract class GameStateChangedEvent : GameStartEvent;

/// <summary>Never raised.</summary>
public abstract class GameStartRoomEvent : GameStartEvent;

/// <param name="ErrorMessage">A localisation key or plain text.</param>
/// <param name="GameStarted">Whether the loaded scene is one in which the game is played.</param>
/// <param name="MasterLost">
/// Whether the connection to the world was lost. The game tries to restore it, until
/// <see cref="IGameStartManager.CancelWaitingForMaster"/>.
/// </param>
public readonly record struct GameStartEventParameters(
    bool IsConnected = false, string ErrorMessage = "", bool RoomJoined = false, bool GameStarted = false, bool MasterLost = false,
    bool DifferentVersions = false)
{
    public string GetErrorString() =>
        $"Game start error: IsConnected {IsConnected}, RoomJoined {RoomJoined}, ErrorMessage {ErrorMessage}";

    public string GetDebugString() =>
        $"Game start debug: IsConnected {IsConnected}, RoomJoined {RoomJoined}, ErrorMessage {ErrorMessage}";
}
