using Drelan.Rooms;

namespace Drelan.Engine;

/// <summary>Writes the tables of the room and its players, and keeps the local copies in step with the server.</summary>
internal sealed class RoomTables(RoomsClient rooms)
{
    /// <summary>
    /// Seconds between two attempts to share what the server had no space for. If one succeeds, the next follows at once.
    /// </summary>
    private const double RetrySeconds = 5;

    /// <summary>The most entries that an attempt shares. The server refuses or accepts them together.</summary>
    private const int MostRetried = 20;

    /// <summary>
    /// The number of the newest write of each entry that the server has not confirmed yet, safe writes excepted. The room's table has actor
    /// 0.
    /// </summary>
    private readonly Dictionary<(int Actor, string Key), int> pending = [];

    /// <summary>Keys in the room's table that this player wrote last.</summary>
    private readonly HashSet<string> own = [];

    /// <summary>
    /// Writes that the server has not answered yet, oldest first: all of the host, and those of a guest to his own table. The server
    /// refuses these only if it has no space. The answers come in the same order, but safe writes may get none.
    /// </summary>
    private readonly Queue<Write> unanswered = new();

    /// <summary>The old values of entries for whose new values the server had no space. The local tables have the new ones.</summary>
    private readonly Dictionary<(int Actor, string Key), byte[]?> outdated = [];

    private readonly WireWriter message = new();
    private int lastWrite;
    private double nextRetry;

    /// <summary>How many entries the next attempt shares: one after a refusal, and twice as many after each success.</summary>
    private int retried = 1;

    public bool IsPending(string key) => pending.ContainsKey((0, key));

    /// <summary>Whether the entry of the room's table is new, or was last written by this player.</summary>
    public bool IsOwn(string key) => own.Contains(key) || rooms.CurrentRoom?.Properties.ContainsKey(key) != true;

    public void Forget()
    {
        pending.Clear();
        own.Clear();
        unanswered.Clear();
        outdated.Clear();
    }

    public void Set(int actor, IEnumerable<KeyValuePair<string, object?>> entries, bool safe)
    {
        if (TableOf(actor) is not { } table)
            return;
        var encoded = new List<(string Key, byte[]? Value)>();
        foreach (var (key, value) in entries)
            encoded.Add((key, value is null ? null : rooms.Values.Encode(value)));
        Send(actor, table, encoded, safe);
    }

    /// <summary>Called once a frame: tries again to share what the server had no space for.</summary>
    public void Retry()
    {
        if (outdated.Count == 0 || rooms.Clock.RealTime < nextRetry)
            return;
        nextRetry = rooms.Clock.RealTime + RetrySeconds;
        // Start anywhere, so that one entry that is too large doesn't hold up the others.
        var next = outdated.Keys.Skip(Random.Shared.Next(outdated.Count)).Take(retried);
        foreach (var some in next.ToLookup(entry => entry.Actor, entry => entry.Key))
            if (TableOf(some.Key) is { } table)
                Send(some.Key, table, [.. some.Select(key => (key, table.Raw(key)))], safe: true);
    }

    private void Send(int actor, PropertyTable table, List<(string Key, byte[]? Value)> encoded, bool safe)
    {
        var write = ++lastWrite;
        message.Clear().Byte((byte)ToServer.SetProperties);
        message.Int(actor);
        message.Int(write);
        message.Bool(safe);
        message.Count(encoded.Count);
        foreach (var (key, value) in encoded)
        {
            message.Text(key);
            message.BlockOrNone(value);
            if (safe)
                message.BlockOrNone(outdated.TryGetValue((actor, key), out var kept) ? kept : table.Raw(key));
            else
            {
                if (actor == 0 && IsOwn(key))
                    own.Add(key);
                table.Set(key, value);
                pending[(actor, key)] = write;
            }
        }
        if (rooms.IsMaster || actor == rooms.LocalPlayer.ActorNumber)
            unanswered.Enqueue(new(write, encoded));
        rooms.Send(message);
    }

    public void Changed(ref WireReader wire)
    {
        var (actor, writer, write) = (wire.Int(), wire.Int(), wire.Int());
        var byMe = writer == rooms.LocalPlayer.ActorNumber;
        var sent = byMe ? Answered(write) : [];
        var table = TableOf(actor);
        var changed = new Dictionary<string, object?>();
        var count = wire.Items(2);
        var (isRefused, isShared) = (false, false);
        for (var i = 0; i < count; i++)
        {
            var (key, bytes) = (wire.Text(), wire.BlockOrNone());
            var wasOutdated = outdated.Remove((actor, key));
            // The server had no space for the new value. This player goes on with it all the same, so that he loses nothing.
            if (i < sent.Count && !sent[i].Value.AsSpan().SequenceEqual(bytes))
            {
                outdated[(actor, key)] = bytes;
                bytes = sent[i].Value;
                isRefused = true;
                rooms.CurrentRoom?.IsIncomplete = rooms.IsMaster;
            }
            else
                isShared |= wasOutdated && byMe;
            // A value that arrives before the answer to this player's newest write is older than that write.
            var isAwaited = pending.TryGetValue((actor, key), out var awaited);
            var isAnswer = isAwaited && byMe && write == awaited;
            // The server answers a refused write with the values that it keeps.
            if (actor == 0
                && (!byMe || (isAnswer && !(bytes is not null && table?.Raw(key) is { } written && written.AsSpan().SequenceEqual(bytes)))))
                own.Remove(key);
            // An answer to Retry. The targets know this value.
            if (wasOutdated && !isAwaited && table?.Raw(key).AsSpan().SequenceEqual(bytes) == true)
                continue;
            if (!isAwaited || isAnswer)
            {
                pending.Remove((actor, key));
                table?.Set(key, bytes);
            }
            if (bytes is null)
                changed[key] = null;
            else if (rooms.Values.TryDecode(bytes, out var value))
                changed[key] = value;
        }
        if (isRefused)
            retried = 1;
        else if (isShared)
            (retried, nextRetry) = (Math.Min(2 * retried, MostRetried), 0);
        if (changed.Count == 0)
            return;
        if (actor == 0)
            rooms.Targets.Tell<IInRoomTarget>(target => target.OnRoomPropertiesChanged(changed));
        else if (rooms.Players.TryGetValue(actor, out var player))
            rooms.Targets.Tell<IInRoomTarget>(target => target.OnPlayerPropertiesChanged(player, changed));
    }

    /// <summary>Returns the entries of a write that the server has answered now; none if it is not in <see cref="unanswered"/>.</summary>
    private List<(string Key, byte[]? Value)> Answered(int write)
    {
        while (unanswered.TryPeek(out var oldest) && oldest.Number <= write)
            if (unanswered.Dequeue().Number == write)
                return oldest.Entries;
        return [];
    }

    private PropertyTable? TableOf(int actor) =>
        actor == 0 ? rooms.CurrentRoom?.Properties : rooms.Players.GetValueOrDefault(actor)?.Properties;

    private readonly record struct Write(int Number, List<(string Key, byte[]? Value)> Entries);
}
