namespace Drelan.Engine;

internal static class TerrainTriangles
{
    /// <summary>Two triangles a cell. Their diagonals alternate, which hides the grid.</summary>
    /// <param name="step">1 uses every point, 2 every second.</param>
    /// <param name="squares">Along each side: parts of the tile that can be drawn alone.</param>
    /// <returns>The triangles' corners, and where those of each square begin, row by row; the last entry is the end.</returns>
    public static (ushort[] Corners, int[] Starts) Make(int samples, int step, int squares)
    {
        var cells = (samples - 1) / step;
        var corners = new ushort[cells * cells * 6];
        var starts = new int[squares * squares + 1];
        var next = 0;
        for (var square = 0; square < squares * squares; square++)
        {
            var (row, column) = Math.DivRem(square, squares);
            for (var j = row * cells / squares; j < (row + 1) * cells / squares; j++)
                for (var i = column * cells / squares; i < (column + 1) * cells / squares; i++)
                {
                    var a = (ushort)(j * step * samples + i * step);
                    var b = (ushort)(a + step);
                    var c = (ushort)(a + step * samples);
                    var d = (ushort)(c + step);
                    ReadOnlySpan<ushort> cell = ((i ^ j) & 1) == 0 ? [a, c, b, b, c, d] : [a, c, d, a, d, b];
                    cell.CopyTo(corners.AsSpan(next));
                    next += 6;
                }
            starts[square + 1] = next;
        }
        return (corners, starts);
    }
}
