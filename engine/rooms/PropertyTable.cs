using System.Collections;
using System.Diagnostics.CodeAnalysis;

namespace Drelan.Engine;

/// <summary>The shared values of a room or a player, always up to date. They are copies: changing one changes nothing elsewhere.</summary>
public sealed class PropertyTable : IReadOnlyDictionary<string, object?>
{
    private readonly Dictionary<string, Entry> entries = [];

    public int Count => entries.Count;

    public IEnumerable<string> Keys => entries.Keys;

    public IEnumerable<object?> Values => entries.Values.Select(entry => entry.Value);

    public object? this[string key] => entries[key].Value;

    public bool ContainsKey(string key) => entries.ContainsKey(key);

    public bool TryGetValue(string key, [MaybeNullWhen(false)] out object? value)
    {
        var found = entries.TryGetValue(key, out var entry);
        value = entry.Value;
        return found;
    }

    public IEnumerator<KeyValuePair<string, object?>> GetEnumerator()
    {
        foreach (var (key, entry) in entries)
            yield return new(key, entry.Value);
    }

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    /// <summary>
    /// The bytes the server holds as far as this client knows, kept because a record that was changed in place since would
    /// turn into others.
    /// </summary>
    internal byte[]? Raw(string key) => entries.GetValueOrDefault(key).Raw;

    internal void Set(string key, object? value, byte[]? raw)
    {
        if (raw is null)
            entries.Remove(key);
        else
            entries[key] = new(value, raw);
    }

    private readonly record struct Entry(object? Value, byte[] Raw);
}
