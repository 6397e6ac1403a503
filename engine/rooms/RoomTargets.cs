namespace Drelan.Engine;

/// <summary>Hears of the connection to the server.</summary>
public interface IConnectionTarget
{
    /// <summary>Connected, and free to create or join a room.</summary>
    void OnConnectedToMaster() { }

    void OnDisconnected(DisconnectCause cause) { }

    /// <summary>The server has something to complain of.</summary>
    void OnErrorInfo(string text) { }
}

/// <summary>Hears of this player's way into rooms and out of them.</summary>
public interface IRoomTarget
{
    /// <summary>Also after an own <see cref="IRoomsClient.Create"/>. The room's table is complete.</summary>
    void OnJoinedRoom() { }

    /// <param name="code">See <see cref="RoomErrors"/>.</param>
    void OnJoinFailed(short code, string message) { }

    void OnCreateFailed(short code, string message) { }

    /// <summary>This player goes of his own will. The room still hears him, for the last time.</summary>
    void OnLeavingRoom() { }

    void OnLeftRoom() { }
}

/// <summary>Hears of what changes in the room.</summary>
public interface IInRoomTarget
{
    /// <summary>Told to all, the writer included. Only what changed, with null for what was removed.</summary>
    void OnRoomPropertiesChanged(IReadOnlyDictionary<string, object?> changed) { }

    void OnPlayerPropertiesChanged(RoomPlayer player, IReadOnlyDictionary<string, object?> changed) { }

    void OnPlayerEntered(RoomPlayer player) { }

    void OnPlayerLeft(RoomPlayer player) { }

    /// <summary>Another player is the host now, because the one before has left or is lost.</summary>
    void OnMasterSwitched(RoomPlayer master) { }
}

/// <summary>Receives the events that players raise.</summary>
public interface IRoomEventTarget
{
    void OnEvent(RoomEvent raised);
}

/// <summary>Hears of networked objects that change hands.</summary>
public interface IOwnershipTarget
{
    void OnOwnershipTransferred(NetworkObject networkObject, RoomPlayer? previousOwner) { }

    /// <summary>The player it was meant for is gone; it stays with the giver, who alone is told.</summary>
    void OnTransferFailed(NetworkObject networkObject) { }
}
