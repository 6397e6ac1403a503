using System.Buffers.Binary;

namespace Drelan.Engine;

/// <summary>Hashes that are the same in every run and on every machine, unlike the runtime's own. Saves and peers rely on them.</summary>
public static class StableHash
{
    public static int Of(string text)
    {
        unchecked
        {
            var even = 5381;
            var odd = even;
            for (var i = 0; i < text.Length; i += 2)
            {
                even = ((even << 5) + even) ^ text[i];
                if (i + 1 < text.Length)
                    odd = ((odd << 5) + odd) ^ text[i + 1];
            }
            return even + odd * 1566083941;
        }
    }

    public static int Of(Guid id)
    {
        Span<byte> bytes = stackalloc byte[16];
        id.TryWriteBytes(bytes);
        var middle = BinaryPrimitives.ReadInt16LittleEndian(bytes[4..]) << 16 | BinaryPrimitives.ReadUInt16LittleEndian(bytes[6..]);
        return BinaryPrimitives.ReadInt32LittleEndian(bytes) ^ middle ^ (bytes[10] << 24 | bytes[15]);
    }

    /// <summary>Returns the number's bits, with 0 and -0 both as 0.</summary>
    public static int Of(float value) => value == 0 ? 0 : BitConverter.SingleToInt32Bits(value);
}
