using System.Numerics;

namespace Drelan.Engine;

/// <summary>
/// Reads heights and slopes from a square grid, as the surface of triangles that players see and walk on. The diagonals of the cells
/// alternate: they start at the lower left corner if column and row are both even or both odd.
/// </summary>
public static class HeightGrid
{
    /// <summary>Returns the height at a place, given as shares of the grid's sides from 0 to 1.</summary>
    public static float At(float[] heights, int samples, float shareX, float shareZ)
    {
        var (x, z) = (Math.Clamp(shareX, 0, 1) * (samples - 1), Math.Clamp(shareZ, 0, 1) * (samples - 1));
        var (column, row) = (Math.Min((int)x, samples - 2), Math.Min((int)z, samples - 2));
        var (u, v) = (x - column, z - row);
        var at = row * samples + column;
        var (a, b, c, d) = (heights[at], heights[at + 1], heights[at + samples], heights[at + samples + 1]);
        if (((column + row) & 1) == 0)
            return u >= v ? a + (b - a) * u + (d - b) * v : a + (d - c) * u + (c - a) * v;
        return u + v <= 1 ? a + (b - a) * u + (c - a) * v : d + (c - d) * (1 - u) + (b - d) * (1 - v);
    }

    /// <summary>Returns the normal of the ground at a sample, smoothed over the neighbouring samples.</summary>
    /// <param name="spacing">Metres between samples.</param>
    public static Vector3 NormalAt(float[] heights, int samples, int column, int row, float spacing)
    {
        var (left, right) = (Math.Max(column - 1, 0), Math.Min(column + 1, samples - 1));
        var (near, far) = (Math.Max(row - 1, 0), Math.Min(row + 1, samples - 1));
        var slopeX = (heights[row * samples + right] - heights[row * samples + left]) / ((right - left) * spacing);
        var slopeZ = (heights[far * samples + column] - heights[near * samples + column]) / ((far - near) * spacing);
        return Vector3.Normalize(new(-slopeX, 1, -slopeZ));
    }
}
