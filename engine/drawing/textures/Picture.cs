using System.Buffers.Binary;
using System.IO.Compression;

namespace Drelan.Engine;

/// <summary>A still picture in memory: rows from top to bottom, four bytes a pixel.</summary>
public sealed unsafe class Picture(int width, int height)
{
    public int Width { get; } = width;

    public int Height { get; } = height;

    public byte[] Pixels { get; } = new byte[width * height * 4];

    /// <summary>Copies another picture over this one, made smaller by a whole number.</summary>
    public void Paste(Picture other, int left, int top, int shrink = 1)
    {
        for (var y = 0; y < other.Height / shrink && top + y < Height; y++)
            for (var x = 0; x < other.Width / shrink && left + x < Width; x++)
                for (var part = 0; part < 4; part++)
                    Pixels[((top + y) * Width + left + x) * 4 + part] = other.Average(x * shrink, y * shrink, shrink, part);
    }

    public void SavePng(string path)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
        using var file = File.Create(path);
        file.Write([0x89, .. "PNG\r\n\x1a\n"u8]);
        var head = new byte[13];
        BinaryPrimitives.WriteInt32BigEndian(head, Width);
        BinaryPrimitives.WriteInt32BigEndian(head.AsSpan(4), Height);
        // Eight bits for each of red, green, blue and alpha.
        (head[8], head[9]) = (8, 6);
        Write(file, "IHDR"u8, head);
        Write(file, "IDAT"u8, Compressed());
        Write(file, "IEND"u8, []);
    }

    /// <summary>Returns what the window shows. Works only while a frame is being finished.</summary>
    internal static Picture OfWindow(Screen screen)
    {
        var picture = new Picture(screen.Width, screen.Height);
        var row = screen.Width * 4;
        fixed (byte* pixels = picture.Pixels)
            Gl.ReadPixels(0, 0, screen.Width, screen.Height, GlName.Rgba, GlName.UnsignedByte, pixels);
        // OpenGL starts with the bottom row.
        var spare = new byte[row];
        var all = picture.Pixels.AsSpan();
        for (var y = 0; y < picture.Height / 2; y++)
        {
            var upper = all.Slice(y * row, row);
            var lower = all.Slice((picture.Height - 1 - y) * row, row);
            upper.CopyTo(spare);
            lower.CopyTo(upper);
            spare.CopyTo(lower);
        }
        for (var i = 3; i < all.Length; i += 4)
            all[i] = 255;
        return picture;
    }

    private ReadOnlySpan<byte> Compressed()
    {
        var data = new MemoryStream();
        using (var packer = new ZLibStream(data, CompressionLevel.Optimal, leaveOpen: true))
            for (var y = 0; y < Height; y++)
            {
                // Each row begins with the number of its filter. 0 means none.
                packer.WriteByte(0);
                packer.Write(Pixels, y * Width * 4, Width * 4);
            }
        return data.GetBuffer().AsSpan(0, (int)data.Length);
    }

    /// <summary>Writes a part of a PNG file: its length, its name, the data and a checksum of name and data.</summary>
    private static void Write(Stream file, ReadOnlySpan<byte> name, ReadOnlySpan<byte> data)
    {
        Span<byte> number = stackalloc byte[4];
        BinaryPrimitives.WriteInt32BigEndian(number, data.Length);
        file.Write(number);
        file.Write(name);
        file.Write(data);
        BinaryPrimitives.WriteUInt32BigEndian(number, ~Sum(data, Sum(name, uint.MaxValue)));
        file.Write(number);
    }

    private static uint Sum(ReadOnlySpan<byte> data, uint sum)
    {
        foreach (var part in data)
        {
            sum ^= part;
            for (var bit = 0; bit < 8; bit++)
                sum = sum >> 1 ^ ((sum & 1) != 0 ? 0xEDB88320 : 0);
        }
        return sum;
    }

    private byte Average(int left, int top, int size, int part)
    {
        var sum = 0;
        for (var y = 0; y < size; y++)
            for (var x = 0; x < size; x++)
                sum += Pixels[((top + y) * Width + left + x) * 4 + part];
        return (byte)(sum / (size * size));
    }
}
