/*
 * Turns raised events into messages to the server, and received ones into OnEvent calls on the
 * room's targets. Declare records who may send each code; Raised drops events whose code has no
 * entry, so a code has to be declared before its events arrive. Raise does not consult that table,
 * as the check happens on receipt.
 */
using Drelan.Rooms;

namespace Drelan.Engine;

/// <summary>Sends the events that players raise, and passes on received ones if their sender was allowed to send them.</summary>
internal sealed class RoomEvents(RoomsClient rooms)
{
    private readonly Dictionary<byte, SentBy> senders = [];
    private readonly WireWriter message = new();

    public void Declare(byte code, SentBy by) => senders[code] = by;

    public void Raise(byte code, object? content, Audience audience, EventCache cache, ReadOnlySpan<int> actors)
    {
        if (!rooms.InRoom)
            return;
        message.Clear().Byte((byte)ToServer.Event);
        message.Byte(code);
        message.Byte((byte)audience);
        message.Byte((byte)cache);
        // The list of actors is written only for this audience, so a reader has to look at the
        // audience byte first.
        if (audience == Audience.Chosen)
        {
            message.Count(actors.Length);
            foreach (var actor in actors)
                message.Int(actor);
        }
        rooms.Values.Write(message, content);
        rooms.Send(message);
    }

    public void Raised(ref WireReader wire)
    {
        var (code, sender, standing) = (wire.Byte(), wire.Int(), (Standing)wire.Byte());
        var byHost = standing.HasFlag(Standing.Master);
        if (!senders.TryGetValue(code, out var allowed))
        {
            rooms.Log.Warning($"Event {code} of player {sender} was dropped: nobody declared it.");
            return;
        }
        // Each sender counts as the controller of his own event, so only SentBy.Host can refuse
        // one here.
        if (!RemoteCalls.MayCall(allowed, byHost, byController: true))
        {
            rooms.Log.Warning($"Event {code} of player {sender} was dropped: only the host may send it.");
            return;
        }
        var raised = new RoomEvent(code, sender, byHost, rooms.Values.Read(ref wire));
        rooms.Targets.Tell<IRoomEventTarget>(target => target.OnEvent(raised));
    }
}
