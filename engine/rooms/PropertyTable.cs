using System.Collections;
using System.Diagnostics.CodeAnalysis;
using Drelan.Rooms;

namespace Drelan.Engine;

/// <summary>
/// The shared values of a room or a player, always up to date. Each read returns a new copy, so changing that copy does not change the
/// table.
/// </summary>
public sealed class PropertyTable : IReadOnlyDictionary<string, object?>
{
    private readonly Dictionary<string, byte[]> entries = [];
    private readonly RoomValues values;

    internal PropertyTable(RoomValues values) => this.values = values;

    public int Count => entries.Count;

    public IEnumerable<string> Keys => entries.Keys;

    public IEnumerable<object?> Values => this.Select(pair => pair.Value);

    public object? this[string key] => TryGetValue(key, out var value) ? value : throw new KeyNotFoundException($"No entry '{key}'.");

    public bool ContainsKey(string key) => entries.ContainsKey(key);

    /// <summary>Returns false also for a value that can't be decoded, as other players may write anything.</summary>
    public bool TryGetValue(string key, [MaybeNullWhen(false)] out object? value)
    {
        value = null;
        return entries.TryGetValue(key, out var bytes) && values.TryDecode(bytes, out value);
    }

    public IEnumerator<KeyValuePair<string, object?>> GetEnumerator()
    {
        foreach (var (key, bytes) in entries)
            if (values.TryDecode(bytes, out var value))
                yield return new(key, value);
    }

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    /// <summary>
    /// The encoded value, as it was last received or written; null if there is none. The original bytes are kept because encoding the value
    /// again could give different ones, and a safe write compares them.
    /// </summary>
    internal byte[]? Raw(string key) => entries.GetValueOrDefault(key);

    internal void Set(string key, byte[]? bytes)
    {
        if (bytes is null)
            entries.Remove(key);
        else
            entries[key] = bytes;
    }

    internal void Read(ref WireReader wire)
    {
        for (var left = wire.Items(2); left > 0; left--)
            Set(wire.Text(), wire.BlockOrNone());
    }
}
