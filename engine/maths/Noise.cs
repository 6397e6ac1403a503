namespace Drelan.Engine;

/// <summary>Smooth value noise from 0 to 1, the same on every machine.</summary>
public static class Noise
{
    public static float At(float x, float y)
    {
        var (cellX, cellY) = ((int)MathF.Floor(x), (int)MathF.Floor(y));
        var (shareX, shareY) = (x - cellX, y - cellY);
        shareX = shareX * shareX * (3 - 2 * shareX);
        shareY = shareY * shareY * (3 - 2 * shareY);
        var a = Cell(cellX, cellY);
        var b = Cell(cellX + 1, cellY);
        var c = Cell(cellX, cellY + 1);
        var d = Cell(cellX + 1, cellY + 1);
        return a + (b - a) * shareX + (c - a) * shareY + (a - b - c + d) * shareX * shareY;
    }

    /// <summary>Sums several layers of noise to a value from 0 to 1. Each is rotated, and half as large and strong as the last.</summary>
    public static float Layers(float x, float y, int layers)
    {
        var (sum, weight, total) = (0f, 0.5f, 0f);
        for (var i = 0; i < layers; i++)
        {
            sum += weight * At(x, y);
            total += weight;
            weight *= 0.5f;
            (x, y) = (x * 1.6f + y * 1.2f + 17.3f, -x * 1.2f + y * 1.6f + 5.7f);
        }
        return sum / total;
    }

    private static float Cell(int x, int y)
    {
        var hash = (uint)x * 0x8da6b343u ^ (uint)y * 0xd8163841u;
        hash ^= hash >> 13;
        hash *= 0x5bd1e995u;
        hash ^= hash >> 15;
        return (hash & 0xffff) / 65535f;
    }
}
