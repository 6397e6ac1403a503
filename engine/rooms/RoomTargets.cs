namespace Drelan.Engine;

/// <summary>Is told about the connection to the server.</summary>
public interface IConnectionTarget
{
    /// <summary>The server has welcomed this player, who can now create or join a room.</summary>
    void OnConnectedToMaster() { }

    void OnDisconnected(DisconnectCause cause) { }

    /// <summary>The server could not read a message of this player; the text says why.</summary>
    void OnErrorInfo(string text) { }
}

/// <summary>Is told when this player enters or leaves a room.</summary>
public interface IRoomTarget
{
    /// <summary>Called after joining a room and after creating one. The room's table is complete by then.</summary>
    void OnJoinedRoom() { }

    /// <param name="code">See <see cref="RoomErrors"/>.</param>
    void OnJoinFailed(short code, string message) { }

    void OnCreateFailed(short code, string message) { }

    /// <summary>This player is about to leave the room by choice. Messages sent during this call still reach the room.</summary>
    void OnLeavingRoom() { }

    void OnLeftRoom() { }
}

/// <summary>Is told about changes in the room.</summary>
public interface IInRoomTarget
{
    /// <summary>Called for all players, the writer included. Contains only the changed entries, with null for removed ones.</summary>
    void OnRoomPropertiesChanged(IReadOnlyDictionary<string, object?> changed) { }

    void OnPlayerPropertiesChanged(RoomPlayer player, IReadOnlyDictionary<string, object?> changed) { }

    void OnPlayerEntered(RoomPlayer player) { }

    void OnPlayerLeft(RoomPlayer player) { }

    /// <summary>Another player has become the host, because the previous one has left or lost the connection.</summary>
    void OnMasterSwitched(RoomPlayer master) { }
}

/// <summary>Receives the events that players raise.</summary>
public interface IRoomEventTarget
{
    void OnEvent(RoomEvent raised);
}

/// <summary>Is told when networked objects change their owner.</summary>
public interface IOwnershipTarget
{
    void OnOwnershipTransferred(NetworkObject networkObject, RoomPlayer? previousOwner) { }

    /// <summary>
    /// The player who should get the object has left, or the server had no space for it, so its owner keeps it. Only the owner is told.
    /// </summary>
    void OnTransferFailed(NetworkObject networkObject) { }
}
