namespace Drelan.Rooms;

/// <summary>The table of a room or a player: bytes that the server compares but never decodes.</summary>
internal sealed class ServerTable
{
    private readonly Dictionary<string, Entry> entries = [];

    private readonly Shares shares = new();

    public int Count => entries.Count;

    public long Bytes { get; private set; }

    public Share Of(int writer) => shares[writer];

    public byte[]? this[string key] => entries.GetValueOrDefault(key).Value;

    /// <summary>Whether the entry still has exactly these bytes; null means that there is no entry.</summary>
    public bool Holds(string key, byte[]? expected) =>
        this[key] is { } value ? expected is not null && expected.AsSpan().SequenceEqual(value) : expected is null;

    /// <summary>Whether the entry does not exist yet, or was last written by that player.</summary>
    public bool IsFreeFor(string key, int actor) => !entries.TryGetValue(key, out var entry) || entry.Writer == actor;

    /// <param name="writer">Actor number of the player who writes the entry; 0 for the first entries of a new room.</param>
    public void Set(string key, byte[]? value, int writer)
    {
        if (entries.Remove(key, out var old))
        {
            Bytes -= old.Value.Length + key.Length;
            shares.Remove(old.Writer, old.Value.Length + key.Length);
        }
        if (value is null)
            return;
        entries.Add(key, new(value, writer));
        Bytes += value.Length + key.Length;
        shares.Add(writer, value.Length + key.Length);
    }

    /// <summary>Takes a snapshot of all entries. The returned action writes them, at any time and on any thread.</summary>
    public Action<WireWriter> Capture()
    {
        var held = entries.Select(entry => KeyValuePair.Create(entry.Key, entry.Value.Value)).ToArray();
        return wire =>
        {
            wire.Count(held.Length);
            foreach (var (key, value) in held)
            {
                wire.Text(key);
                wire.BlockOrNone(value);
            }
        };
    }

    private readonly record struct Entry(byte[] Value, int Writer);
}
