namespace Drelan.Rooms;

/// <summary>The properties of a room or a player: bytes that the server compares but never reads.</summary>
internal sealed class ServerTable
{
    private readonly Dictionary<string, byte[]> values = [];

    public int Count => values.Count;

    public long Bytes { get; private set; }

    public byte[]? this[string key] => values.GetValueOrDefault(key);

    /// <summary>Whether the key still holds exactly these bytes; none means it is absent.</summary>
    public bool Holds(string key, byte[]? expected) =>
        values.TryGetValue(key, out var value) ? expected is not null && expected.AsSpan().SequenceEqual(value) : expected is null;

    public void Set(string key, byte[]? value)
    {
        if (values.Remove(key, out var old))
            Bytes -= old.Length + key.Length;
        if (value is null)
            return;
        values.Add(key, value);
        Bytes += value.Length + key.Length;
    }

    public void Write(WireWriter wire)
    {
        wire.Count(values.Count);
        foreach (var (key, value) in values)
        {
            wire.Text(key);
            wire.BlockOrNone(value);
        }
    }
}
