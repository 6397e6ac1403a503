namespace Drelan.Engine;

internal static class TerrainTriangles
{
    /// <summary>Two triangles a cell. Their diagonals alternate, which hides the grid.</summary>
    /// <param name="step">1 uses every point, 2 every second.</param>
    public static ushort[] Make(int samples, int step)
    {
        var cells = (samples - 1) / step;
        var indices = new ushort[cells * cells * 6];
        var next = 0;
        for (var j = 0; j < cells; j++)
            for (var i = 0; i < cells; i++)
            {
                var a = (ushort)(j * step * samples + i * step);
                var b = (ushort)(a + step);
                var c = (ushort)(a + step * samples);
                var d = (ushort)(c + step);
                ReadOnlySpan<ushort> cell = ((i ^ j) & 1) == 0 ? [a, c, b, b, c, d] : [a, c, d, a, d, b];
                cell.CopyTo(indices.AsSpan(next));
                next += 6;
            }
        return indices;
    }
}
