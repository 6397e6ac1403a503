namespace Drelan.Engine;

/// <summary>A small picture made by code, with a coverage and a brightness for each pixel. Rows run from top to bottom.</summary>
public sealed class Pixmap(int width, int height)
{
    public int Width { get; } = width;

    public int Height { get; } = height;

    /// <summary>How much each pixel is covered, from 0 (clear) to 255 (solid).</summary>
    public byte[] Coverage { get; init; } = new byte[width * height];

    /// <summary>The brightness of each pixel, or null if all are white. Colour is added when the picture is drawn.</summary>
    public byte[]? Brightness { get; init; }

    /// <summary>Whether copies of the picture are drawn side by side, so that its edges have to match.</summary>
    public bool Wraps { get; init; }

    /// <summary>Returns a copy whose covered areas are larger by this many pixels on each side, to draw outlines.</summary>
    public Pixmap Grow(float radius)
    {
        var reach = (int)MathF.Ceiling(radius);
        var offsets = new List<(int X, int Y, float Share)>();
        for (var y = -reach; y <= reach; y++)
            for (var x = -reach; x <= reach; x++)
                if (Math.Clamp(radius + 0.5f - MathF.Sqrt(x * x + y * y), 0, 1) is > 0 and var share)
                    offsets.Add((x, y, share));
        var grown = new Pixmap(Width, Height);
        for (var y = 0; y < Height; y++)
            for (var x = 0; x < Width; x++)
                if (Coverage[y * Width + x] is > 0 and var covered)
                    grown.Spread(x, y, covered, offsets);
        return grown;
    }

    /// <summary>Blurs the coverage. Averages over this many pixels to each side three times, which is close to a Gaussian blur.</summary>
    public void Blur(int radius)
    {
        var line = new byte[Math.Max(Width, Height)];
        for (var pass = 0; pass < 3; pass++)
        {
            for (var y = 0; y < Height; y++)
                BlurLine(y * Width, 1, Width, radius, line);
            for (var x = 0; x < Width; x++)
                BlurLine(x, Width, Height, radius, line);
        }
    }

    private void Spread(int x, int y, byte covered, List<(int X, int Y, float Share)> offsets)
    {
        foreach (var (offsetX, offsetY, share) in offsets)
        {
            var (toX, toY) = (x + offsetX, y + offsetY);
            if (toX < 0 || toY < 0 || toX >= Width || toY >= Height)
                continue;
            ref var there = ref Coverage[toY * Width + toX];
            there = Math.Max(there, (byte)(covered * share));
        }
    }

    private void BlurLine(int start, int step, int length, int radius, byte[] line)
    {
        var sum = 0;
        for (var i = -radius; i < length; i++)
        {
            if (i + radius < length)
                sum += Coverage[start + (i + radius) * step];
            if (i - radius > 0)
                sum -= Coverage[start + (i - radius - 1) * step];
            if (i >= 0)
                line[i] = (byte)(sum / (2 * radius + 1));
        }
        for (var i = 0; i < length; i++)
            Coverage[start + i * step] = line[i];
    }
}
