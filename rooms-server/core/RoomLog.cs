using System.Diagnostics.CodeAnalysis;

namespace Drelan.Rooms;

/// <summary>
/// Everything that a room sends to players who join later, in the original order: objects, buffered calls and cached events.
/// </summary>
internal sealed class RoomLog
{
    private readonly Dictionary<long, ServerObject> objects = [];
    private readonly List<Entry> entries = [];
    private readonly Shares shares = new();

    public int Count => entries.Count;

    public long Bytes { get; private set; }

    public IEnumerable<ServerObject> Objects => objects.Values;

    public Share Of(int sender) => shares[sender];

    public bool Find(long id, [NotNullWhen(true)] out ServerObject? found) => objects.TryGetValue(id, out found);

    public bool Add(ServerObject made)
    {
        if (!objects.TryAdd(made.Id, made))
            return false;
        Keep(new(made.Id, 0, made, made.Making, made.Owner));
        return true;
    }

    /// <summary>Keeps a buffered call until its object is removed.</summary>
    public void AddCall(long objectId, int sender, ReadOnlySpan<byte> message) => Keep(new(objectId, 0, null, message.ToArray(), sender));

    /// <param name="forRoom">
    /// Whether the event is kept as long as the room exists. Otherwise it is kept as long as the sender's place.
    /// </param>
    public void AddEvent(int sender, bool forRoom, ReadOnlySpan<byte> message) =>
        Keep(new(0, forRoom ? 0 : sender, null, message.ToArray(), sender));

    public bool Remove(long objectId)
    {
        if (!objects.Remove(objectId))
            return false;
        RemoveAll(entry => entry.Object == objectId);
        return true;
    }

    public void RemoveEventsOf(int sender) => RemoveAll(entry => entry.Sender == sender && entry.Object == 0);

    /// <summary>Removes all objects and all buffered calls, also those to objects that are part of the scene.</summary>
    public void RemoveObjects()
    {
        objects.Clear();
        RemoveAll(entry => entry.Object != 0);
    }

    /// <summary>
    /// Takes a snapshot of all entries. The returned action writes each of them as a message, at any time and on any thread.
    /// </summary>
    public Action<WireWriter> Capture()
    {
        var messages = entries.ConvertAll(entry => entry.Made is { } made ? SpawnOf(made) : entry.Message);
        return wire =>
        {
            wire.Count(messages.Count);
            foreach (var message in messages)
                wire.Block(message);
        };
    }

    public static void WriteSpawn(WireWriter wire, ServerObject made)
    {
        wire.Byte((byte)ToClient.Spawn);
        wire.Long(made.Id);
        wire.Int(made.Owner);
        wire.Raw(made.Making);
    }

    private static byte[] SpawnOf(ServerObject made)
    {
        var message = new WireWriter();
        WriteSpawn(message, made);
        return message.ToArray();
    }

    private void Keep(Entry entry)
    {
        entries.Add(entry);
        Bytes += entry.Message.Length;
        shares.Add(entry.Filler, entry.Message.Length);
    }

    private void RemoveAll(Predicate<Entry> gone) => entries.RemoveAll(entry =>
    {
        if (!gone(entry))
            return false;
        Bytes -= entry.Message.Length;
        shares.Remove(entry.Filler, entry.Message.Length);
        return true;
    });

    /// <param name="Filler">Actor number of the player whose share of the room's space the entry uses.</param>
    private readonly record struct Entry(long Object, int Sender, ServerObject? Made, byte[] Message, int Filler);
}
