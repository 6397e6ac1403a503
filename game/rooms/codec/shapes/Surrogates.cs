using System.Numerics;

namespace Drelan.Kesh.Global.Network;

internal sealed class Vector3SerializationSurrogate() : Shape(typeof(Vector3),
[
    new("x", typeof(float), value => ((Vector3)value).X),
    new("y", typeof(float), value => ((Vector3)value).Y),
    new("z", typeof(float), value => ((Vector3)value).Z),
])
{
    public override object Create() => default(Vector3);

    public override object Fill(object made, ReadOnlySpan<object?> values)
    {
        var value = new Vector3((float)values[0]!, (float)values[1]!, (float)values[2]!);
        return RoomValues.IsPossible(value) ? value : throw new InvalidDataException($"The vector {value} is too long.");
    }
}

internal sealed class Vector2SerializationSurrogate() : Shape(typeof(Vector2),
[
    new("x", typeof(float), value => ((Vector2)value).X),
    new("y", typeof(float), value => ((Vector2)value).Y),
])
{
    public override object Create() => default(Vector2);

    public override object Fill(object made, ReadOnlySpan<object?> values) => new Vector2((float)values[0]!, (float)values[1]!);
}

internal sealed class QuaternionSerializationSurrogate() : Shape(typeof(Quaternion),
[
    new("x", typeof(float), value => ((Quaternion)value).X),
    new("y", typeof(float), value => ((Quaternion)value).Y),
    new("z", typeof(float), value => ((Quaternion)value).Z),
    new("w", typeof(float), value => ((Quaternion)value).W),
])
{
    public override object Create() => default(Quaternion);

    public override object Fill(object made, ReadOnlySpan<object?> values)
    {
        var value = new Quaternion((float)values[0]!, (float)values[1]!, (float)values[2]!, (float)values[3]!);
        return RoomValues.IsPossible(value) ? value : throw new InvalidDataException($"{value} is not a valid rotation.");
    }
}

/// <summary>How a GUID is written: as 16 bytes, the first three fields little-endian and the rest in order.</summary>
internal sealed class GuidSerializationSurrogate() : Shape(typeof(Guid), [new("", typeof(byte[]), value => ((Guid)value).ToByteArray())])
{
    public override object Create() => Guid.Empty;

    public override object Fill(object made, ReadOnlySpan<object?> values) => new Guid((byte[])values[0]!);
}

/// <summary>How a dictionary of GUIDs is written: as 32 bytes for each entry, the key before the value.</summary>
internal sealed class IDictionaryGuidSerializationSurrogate() : Shape(typeof(Dictionary<Guid, Guid>), [new("", typeof(byte[]), Write)])
{
    public override object Create() => new Dictionary<Guid, Guid>();

    public override object Fill(object made, ReadOnlySpan<object?> values)
    {
        var entries = (Dictionary<Guid, Guid>)made;
        var bytes = (byte[])values[0]!;
        for (var at = 0; at + 32 <= bytes.Length; at += 32)
            entries[new(bytes.AsSpan(at, 16))] = new(bytes.AsSpan(at + 16, 16));
        return entries;
    }

    private static byte[] Write(object value)
    {
        var entries = (Dictionary<Guid, Guid>)value;
        var bytes = new byte[entries.Count * 32];
        var at = 0;
        foreach (var (key, id) in entries)
        {
            key.TryWriteBytes(bytes.AsSpan(at));
            id.TryWriteBytes(bytes.AsSpan(at + 16));
            at += 32;
        }
        return bytes;
    }
}
