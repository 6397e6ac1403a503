/*
 * Dispatches a message from the server by its kind to the members, tables, events, scenes, objects
 * or streams of the room. The kind is already known, so the wire stands at the first value of the
 * body, and each case must read the values in the order in which they were sent. An unknown kind
 * ends in a WireException.
 */
using Drelan.Rooms;

namespace Drelan.Engine;

/// <summary>Passes each message from the room to the class that handles it.</summary>
internal static class RoomMessages
{
    public static void Handle(RoomsClient rooms, ToClient kind, ref WireReader wire)
    {
        switch (kind)
        {
            case ToClient.PlayerIn: PlayerEntered(rooms, ref wire); break;
            case ToClient.PlayerOut: rooms.Members.Left(wire.Int()); break;
            // For an unknown actor the null check skips the argument too, so the name stays
            // unread.
            case ToClient.Nickname: rooms.Players.GetValueOrDefault(wire.Int())?.SetNickname(wire.Text()); break;
            case ToClient.Master: rooms.Members.MasterSwitched(wire.Int()); break;
            case ToClient.Properties: rooms.Tables.Changed(ref wire); break;
            case ToClient.Event: rooms.Events.Raised(ref wire); break;
            case ToClient.Open: rooms.CurrentRoom!.IsOpen = wire.Bool(); break;
            case ToClient.Scene: rooms.Scenes.Enter(wire.Text()); break;
            case ToClient.Spawn: rooms.Objects.Spawned(ref wire); break;
            case ToClient.Despawn: rooms.Objects.Despawned(wire.Long()); break;
            case ToClient.Call: rooms.Objects.Called(ref wire); break;
            // Arguments are evaluated from left to right, so this reads the id, the former owner
            // and then the new one.
            case ToClient.Owner: rooms.Objects.OwnerChanged(wire.Long(), wire.Int(), wire.Int()); break;
            case ToClient.GiveFailed: rooms.Objects.TransferFailed(wire.Long()); break;
            case ToClient.Stream: StateCame(rooms, ref wire); break;
            default: throw new WireException($"The message type {kind} is unknown.");
        }
    }

    /// <summary>A new player only knows how each object was created, so the next state of each must reach him.</summary>
    private static void PlayerEntered(RoomsClient rooms, ref WireReader wire)
    {
        // Marks placed and spawned objects alike, before Entered runs the OnPlayerEntered
        // callbacks.
        foreach (var networkObject in rooms.Objects.All)
            networkObject.StreamState.FullStateDue = true;
        rooms.Members.Entered(ref wire);
    }

    private static void StateCame(RoomsClient rooms, ref WireReader wire)
    {
        // The object may be gone by the time its state arrives; the rest of the message is then
        // left unread.
        if (rooms.Objects.Find(wire.Long()) is { } networkObject)
            rooms.Streams.Receive(networkObject, wire.Int(), ref wire);
    }
}
