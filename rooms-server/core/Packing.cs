using System.IO.Compression;

namespace Drelan.Rooms;

/// <summary>Compresses large messages. A whole world shrinks to a tenth.</summary>
public static class Packing
{
    private const byte Packed = 255;

    /// <summary>Size in bytes from which packing and unpacking take so long that other players would notice.</summary>
    public const int Large = 1 << 16;

    /// <summary>Returns the compressed message, or the message itself if it can't be compressed.</summary>
    public static ReadOnlySpan<byte> Pack(ReadOnlySpan<byte> message)
    {
        var packed = new byte[BrotliEncoder.GetMaxCompressedLength(message.Length) + 5];
        packed[0] = Packed;
        BitConverter.TryWriteBytes(packed.AsSpan(1), message.Length);
        return BrotliEncoder.TryCompress(message, packed.AsSpan(5), out var length, quality: 3, window: 22)
            ? packed.AsSpan(0, length + 5)
            : message;
    }

    /// <summary>The size of the message in bytes after unpacking, as the message itself claims; 0 if it is too short to say so.</summary>
    public static int UnpackedLength(ArraySegment<byte> message) =>
        message.Count == 0 || message[0] != Packed ? message.Count : message.Count < 5 ? 0 : BitConverter.ToInt32(message.AsSpan(1));

    public static ArraySegment<byte> Unpack(ArraySegment<byte> message)
    {
        if (message.Count == 0 || message[0] != Packed)
            return message;
        var length = UnpackedLength(message);
        if (length is < 1 or > Protocol.LargestMessage)
            throw new WireException($"A packed message says it has {length} bytes.");
        var unpacked = new byte[length];
        return BrotliDecoder.TryDecompress(message.AsSpan(5), unpacked, out var written) && written == length && unpacked[0] != Packed
            ? unpacked
            : throw new WireException("A packed message is damaged.");
    }
}
