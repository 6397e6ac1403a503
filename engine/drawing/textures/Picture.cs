using Raylib_cs;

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
        fixed (byte* pixels = Pixels)
        {
            var image = new Raylib_cs.Image
            {
                Data = pixels, Width = Width, Height = Height, Mipmaps = 1, Format = PixelFormat.UncompressedR8G8B8A8,
            };
            if (!Raylib.ExportImage(image, path))
                throw new IOException($"The picture could not be written to '{path}'.");
        }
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

    private byte Average(int left, int top, int size, int part)
    {
        var sum = 0;
        for (var y = 0; y < size; y++)
            for (var x = 0; x < size; x++)
                sum += Pixels[((top + y) * Width + left + x) * 4 + part];
        return (byte)(sum / (size * size));
    }
}
