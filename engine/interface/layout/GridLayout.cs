/*
 * Places children in equal cells by their index alone, without asking for their own sizes.
 * WantedHeight and Arrange both take the number of columns from Across, so the height asked for
 * fits the rows laid out at the same width.
 */
using System.Numerics;

namespace Drelan.Engine;

/// <summary>Lays children out in cells of one size, row by row from the upper left.</summary>
public sealed class GridLayout : LayoutGroup
{
    private Vector2 cell = new(100);
    private Vector2 gap;
    private int columns;

    public Vector2 Cell
    {
        get => cell;
        set => Set(ref cell, value);
    }

    public Vector2 Gap
    {
        get => gap;
        set => Set(ref gap, value);
    }

    /// <summary>Number of columns. If 0, as many as fit side by side.</summary>
    public int Columns
    {
        get => columns;
        set => Set(ref columns, value);
    }

    public override float WantedWidth
    {
        get
        {
            var across = Math.Min(Count, columns > 0 ? columns : Count);
            return Padding.Width + Span(across, cell.X, gap.X);
        }
    }

    private int Count
    {
        get
        {
            var count = 0;
            foreach (var _ in ChildrenOf(SceneObject))
                count++;
            return count;
        }
    }

    public override float WantedHeight(float width)
    {
        var across = Across(width - Padding.Width);
        // Rounds up to whole rows: 7 children in 3 columns give 9 / 3 = 3.
        return Padding.Height + Span((Count + across - 1) / across, cell.Y, gap.Y);
    }

    internal override void Arrange(RectTransform parent, Rect room)
    {
        var across = Across(room.Width - Padding.Width);
        var index = 0;
        foreach (var child in ChildrenOf(SceneObject))
        {
            var x = room.Left + Padding.Left + index % across * (cell.X + gap.X);
            var top = room.Top - Padding.Top - index / across * (cell.Y + gap.Y);
            child.LayoutRect = new(x, top - cell.Y, cell.X, cell.Y);
            index++;
        }
    }

    /// <summary>
    /// Gaps lie only between cells: three of 100 with gaps of 10 take 3 * 110 - 10 = 320.
    /// </summary>
    private static float Span(int count, float length, float between) => count == 0 ? 0 : count * (length + between) - between;

    /// <summary>
    /// Adds the gap that the last column lacks: 330.01 / 110 gives 3. The 0.01 keeps an exact fit
    /// from losing a column. Callers divide by the result, so it is at least 1.
    /// </summary>
    private int Across(float width) => columns > 0 ? columns : Math.Max(1, (int)((width + gap.X + 0.01f) / (cell.X + gap.X)));
}
