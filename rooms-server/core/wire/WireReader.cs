using System.Buffers.Binary;
using System.Numerics;
using System.Runtime.InteropServices;
using System.Text;

namespace Drelan.Rooms;

/// <summary>Reads values that <see cref="WireWriter"/> wrote. Throws a <see cref="WireException"/> for anything invalid.</summary>
public struct WireReader(ArraySegment<byte> data)
{
    private readonly byte[] buffer = data.Array ?? [];
    private readonly int end = data.Offset + data.Count;
    private int position = data.Offset;

    public WireReader(byte[] data) : this(new ArraySegment<byte>(data)) { }

    public readonly int Left => end - position;

    public readonly ReadOnlySpan<byte> Rest => buffer.AsSpan(position, Left);

    public byte Byte() => Take(1)[0];

    public bool Bool() => Byte() switch
    {
        0 => false,
        1 => true,
        _ => throw new WireException("A flag is neither 0 nor 1."),
    };

    public short Short() => BinaryPrimitives.ReadInt16LittleEndian(Take(2));

    public int Int() => BinaryPrimitives.ReadInt32LittleEndian(Take(4));

    public long Long() => BinaryPrimitives.ReadInt64LittleEndian(Take(8));

    /// <summary>
    /// Reads a finite number. Infinity and NaN are refused, as they would spoil every value that is calculated from them.
    /// </summary>
    public float Float() => Finite(BinaryPrimitives.ReadSingleLittleEndian(Take(4)));

    public double Double()
    {
        var value = BinaryPrimitives.ReadDoubleLittleEndian(Take(8));
        return double.IsFinite(value) ? value : throw new WireException("A number is not finite.");
    }

    public Vector3 Vector()
    {
        var value = MemoryMarshal.Read<Vector3>(Take(12));
        return IsPossible(value) ? value : throw new WireException("A vector is too long.");
    }

    public Quaternion Rotation()
    {
        var value = MemoryMarshal.Read<Quaternion>(Take(16));
        return IsPossible(value) ? value : throw new WireException("A rotation is invalid.");
    }

    /// <summary>
    /// Whether a vector, such as a position in metres, is shorter than a million. Longer ones would spoil whatever is calculated from them.
    /// </summary>
    public static bool IsPossible(Vector3 value) => value.LengthSquared() < 1e12f;

    /// <summary>Whether the quaternion has a length of about 1, or is all zero, which stands for no rotation.</summary>
    public static bool IsPossible(Quaternion value) => value.LengthSquared() is 0 or (> 0.5f and < 2);

    public int Count(int most = int.MaxValue)
    {
        uint value = 0;
        for (var shift = 0; ; shift += 7)
        {
            var part = Byte();
            value |= (uint)(part & 0x7F) << shift;
            if (part < 0x80)
                break;
            if (shift == 28)
                throw new WireException("A count is too long.");
        }
        return value <= most ? (int)value : throw new WireException($"A count of {value} is above {most}.");
    }

    /// <summary>Reads how many items follow. Throws if the rest of the message is too short for items of the given size in bytes.</summary>
    public int Items(int bytesEach = 1)
    {
        var count = Count();
        return (long)count * bytesEach <= Left ? count : throw new WireException($"There is no room for {count} items.");
    }

    public string Text(int mostBytes = int.MaxValue) => Encoding.UTF8.GetString(Take(Count(mostBytes)));

    public byte[] Block(int most = int.MaxValue) => Take(Count(most)).ToArray();

    public byte[]? BlockOrNone(int most = int.MaxValue)
    {
        var length = Count();
        if (length > most)
            throw new WireException($"A block of {length} bytes is above {most}.");
        return length == 0 ? null : Take(length - 1).ToArray();
    }

    public ReadOnlySpan<byte> Take(int count)
    {
        if (count < 0 || count > Left)
            throw new WireException("The message ends too early.");
        position += count;
        return buffer.AsSpan(position - count, count);
    }

    private static float Finite(float value) => float.IsFinite(value) ? value : throw new WireException("A number is not finite.");
}
