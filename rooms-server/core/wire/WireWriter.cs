using System.Buffers.Binary;
using System.Numerics;
using System.Runtime.InteropServices;
using System.Text;

namespace Drelan.Rooms;

/// <summary>Writes little-endian values into a buffer that grows as needed. Can be used again after <see cref="Clear"/>.</summary>
public sealed class WireWriter(int capacity = 256)
{
    private byte[] buffer = new byte[capacity];

    public int Length { get; private set; }

    public ReadOnlySpan<byte> Written => buffer.AsSpan(0, Length);

    public byte[] ToArray() => Written.ToArray();

    public WireWriter Clear()
    {
        Length = 0;
        return this;
    }

    public void Byte(byte value) => Take(1)[0] = value;

    public void Bool(bool value) => Byte(value ? (byte)1 : (byte)0);

    public void Short(short value) => BinaryPrimitives.WriteInt16LittleEndian(Take(2), value);

    public void Int(int value) => BinaryPrimitives.WriteInt32LittleEndian(Take(4), value);

    public void Long(long value) => BinaryPrimitives.WriteInt64LittleEndian(Take(8), value);

    public void Float(float value) => BinaryPrimitives.WriteSingleLittleEndian(Take(4), value);

    public void Double(double value) => BinaryPrimitives.WriteDoubleLittleEndian(Take(8), value);

    public void Vector(Vector3 value) => MemoryMarshal.Write(Take(12), value);

    public void Rotation(Quaternion value) => MemoryMarshal.Write(Take(16), value);

    /// <summary>Writes a number that is not negative, in as few bytes as possible.</summary>
    public void Count(int value)
    {
        var left = (uint)value;
        for (; left >= 0x80; left >>= 7)
            Byte((byte)(left | 0x80));
        Byte((byte)left);
    }

    public void Text(string value)
    {
        var length = Encoding.UTF8.GetByteCount(value);
        Count(length);
        Encoding.UTF8.GetBytes(value, Take(length));
    }

    /// <summary>Writes the bytes, preceded by their length.</summary>
    public void Block(ReadOnlySpan<byte> value)
    {
        Count(value.Length);
        Raw(value);
    }

    /// <summary>Writes bytes that may be null.</summary>
    public void BlockOrNone(byte[]? value)
    {
        Count(value is null ? 0 : value.Length + 1);
        Raw(value);
    }

    public void Raw(ReadOnlySpan<byte> value) => value.CopyTo(Take(value.Length));

    /// <summary>Appends that many bytes and returns them for the caller to fill.</summary>
    public Span<byte> Take(int count)
    {
        var end = Length + count;
        if (end > buffer.Length)
            Array.Resize(ref buffer, Math.Max(end, buffer.Length * 2));
        var taken = buffer.AsSpan(Length, count);
        Length = end;
        return taken;
    }
}
