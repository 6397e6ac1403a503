namespace Drelan.Engine;

internal static class TerrainTriangles
{
    /// <summary>Makes the triangles of a tile, two for each cell. Their diagonals alternate, which hides the grid.</summary>
    /// <param name="step">1 uses every sample, 2 every second one.</param>
    /// <param name="squares">Number of squares along each side of the tile. Each can be drawn alone.</param>
    /// <param name="blocks">For each fineness, how many cells along each side become one. The edges of a square keep all their points, so
    /// that no gap opens beside a finer square.</param>
    /// <returns>The triangles' corners, and where those of each square begin: row by row, one fineness after the other. If the step is 2,
    /// the last fineness uses every sample, except at the edges of the squares.</returns>
    public static (ushort[] Corners, int[] Starts) Make(int samples, int step, int squares, params ReadOnlySpan<int> blocks)
    {
        var cells = (samples - 1) / step;
        var corners = new List<ushort>(cells * cells * 6 * 2);
        var starts = new List<int>();
        foreach (var block in blocks)
            for (var square = 0; square < squares * squares; square++)
            {
                starts.Add(corners.Count);
                var (row, column) = Math.DivRem(square, squares);
                var (left, bottom) = (column * cells / squares, row * cells / squares);
                var (right, top) = ((column + 1) * cells / squares, (row + 1) * cells / squares);
                for (var j = bottom; j < top; j += block)
                    for (var i = left; i < right; i += block)
                        Add(i, j, Math.Min(i + block, right), Math.Min(j + block, top), left, bottom, right, top);
            }
        for (var square = 0; step == 2 && square < squares * squares; square++)
        {
            starts.Add(corners.Count);
            var (row, column) = Math.DivRem(square, squares);
            var (left, bottom) = (column * cells / squares, row * cells / squares);
            var (right, top) = ((column + 1) * cells / squares, (row + 1) * cells / squares);
            for (var j = bottom; j < top; j++)
                for (var i = left; i < right; i++)
                    AddFan(2 * i + 1, 2 * j + 1, i == left, j + 1 == top, i + 1 == right, j == bottom);
        }
        starts.Add(corners.Count);
        return ([.. corners], [.. starts]);

        // Adds the triangles around a sample, with the same diagonals as HeightGrid.
        void AddFan(int x, int z, bool isLeftEdge, bool isTopEdge, bool isRightEdge, bool isBottomEdge)
        {
            FanSide(x, z, -1, 0, isLeftEdge);
            FanSide(x, z, 0, 1, isTopEdge);
            FanSide(x, z, 1, 0, isRightEdge);
            FanSide(x, z, 0, -1, isBottomEdge);
        }

        void FanSide(int x, int z, int towardsX, int towardsZ, bool isEdge)
        {
            var (from, middle) = (Sample(x, z), Sample(x + towardsX, z + towardsZ));
            var first = Sample(x + towardsX - towardsZ, z + towardsZ + towardsX);
            var last = Sample(x + towardsX + towardsZ, z + towardsZ - towardsX);
            corners.AddRange(isEdge ? [from, first, last] : [from, first, middle, from, middle, last]);
        }

        ushort Sample(int x, int z) => (ushort)(z * samples + x);

        // Adds a fan of triangles from one corner, which lies at no edge of the square if possible.
        void Add(int i, int j, int endI, int endJ, int left, int bottom, int right, int top)
        {
            var isEven = ((i / (endI - i) ^ j / (endJ - j)) & 1) == 0;
            var from = At(i == left || endI != right && isEven ? endI : i, j == bottom && endJ - j > 1 ? endJ : j);
            Side(from, i, j, i, endJ, i == left);
            Side(from, i, endJ, endI, endJ, endJ == top);
            Side(from, endI, endJ, endI, j, endI == right);
            Side(from, endI, j, i, j, j == bottom);
        }

        void Side(ushort from, int i, int j, int endI, int endJ, bool isEdge)
        {
            var parts = isEdge ? Math.Abs(endI - i + endJ - j) : 1;
            for (var part = 0; part < parts; part++)
            {
                var here = At(i + (endI - i) * part / parts, j + (endJ - j) * part / parts);
                var next = At(i + (endI - i) * (part + 1) / parts, j + (endJ - j) * (part + 1) / parts);
                if (here != from && next != from)
                    corners.AddRange([from, here, next]);
            }
        }

        ushort At(int i, int j) => (ushort)(j * step * samples + i * step);
    }
}
