using System.Numerics;

namespace Drelan.Engine;

/// <summary>Finds the parts of the window that the interface covers, as a small number of rectangles.</summary>
internal sealed class CoveredAreas
{
    /// <summary>Length of a tile's sides in pixels. Each tile counts as covered or free as a whole.</summary>
    private const int Tile = 32;

    private bool[] tiles = [];

    /// <summary>The covered rectangles in pixels from the upper left, with y pointing down. They don't overlap.</summary>
    public List<Rect> Areas { get; } = [];

    public void Find(QuadBatch batch, Screen screen)
    {
        var (columns, rows) = ((screen.Width + Tile - 1) / Tile, (screen.Height + Tile - 1) / Tile);
        if (tiles.Length != columns * rows)
            tiles = new bool[columns * rows];
        Array.Clear(tiles);
        for (var i = 0; i < batch.Count; i += 4)
            Mark(batch.Vertices.Slice(i, 4), columns, rows);
        Areas.Clear();
        for (var row = 0; row < rows; row++)
            for (int column = 0, end; column < columns; column = end + 1)
            {
                for (end = column; end < columns && tiles[row * columns + end];)
                    end++;
                if (end > column)
                    Add(new(column * Tile, row * Tile, (end - column) * Tile, Tile));
            }
    }

    private void Mark(ReadOnlySpan<QuadVertex> quad, int columns, int rows)
    {
        var (low, high) = (quad[0].Position, quad[0].Position);
        var anySeen = false;
        foreach (ref readonly var corner in quad)
        {
            (low, high) = (Vector2.Min(low, corner.Position), Vector2.Max(high, corner.Position));
            anySeen |= corner.Color >> 24 != 0;
        }
        if (!anySeen)
            return;
        var (left, right) = (Math.Max(0, (int)low.X / Tile), Math.Min(columns - 1, (int)(high.X - 0.01f) / Tile));
        var (top, bottom) = (Math.Max(0, (int)low.Y / Tile), Math.Min(rows - 1, (int)(high.Y - 0.01f) / Tile));
        for (var row = top; row <= bottom; row++)
            for (var column = left; column <= right; column++)
                tiles[row * columns + column] = true;
    }

    /// <summary>Adds a rectangle, or extends the one right above if both have the same width.</summary>
    private void Add(Rect area)
    {
        for (var i = 0; i < Areas.Count; i++)
            if (Areas[i] is var above && above.Top == area.Y && above.X == area.X && above.Width == area.Width)
            {
                Areas[i] = above with { Height = above.Height + area.Height };
                return;
            }
        Areas.Add(area);
    }
}
