using System.Numerics;

namespace Drelan.Engine;

/// <summary>The plane in which a triangle of the ground lies.</summary>
/// <param name="Corner">A point of the plane, in the world.</param>
/// <param name="SlopeX">Metres that the plane rises for each metre along x.</param>
/// <param name="SlopeZ">Metres that the plane rises for each metre along z.</param>
internal readonly record struct GroundFace(Vector3 Corner, float SlopeX, float SlopeZ)
{
    public Vector3 Normal => Vector3.Normalize(new(-SlopeX, 1, -SlopeZ));

    public float HeightAt(float x, float z) => Corner.Y + SlopeX * (x - Corner.X) + SlopeZ * (z - Corner.Z);
}

/// <summary>Ground heights on a horizontal grid, in world space. "Right" is +x and "far" is +z.</summary>
internal sealed class GroundGrid
{
    private readonly float[] heights;
    private readonly int columns;
    private readonly int rows;

    public GroundGrid(float[] heights, int columns, int rows, float spacing, Vector3 origin)
    {
        (this.heights, this.columns, this.rows) = (heights, columns, rows);
        (Spacing, Origin) = (spacing, origin);
        Measure(0, 0, columns, rows);
    }

    public Vector3 Origin { get; }

    public float Spacing { get; }

    public float Width => (columns - 1) * Spacing;

    public float Length => (rows - 1) * Spacing;

    public float Lowest { get; private set; } = float.PositiveInfinity;

    public float Highest { get; private set; } = float.NegativeInfinity;

    /// <summary>Widens the range of heights to those in a part of the grid. Returns whether the range has changed.</summary>
    public bool Measure(int column, int row, int width, int length)
    {
        var before = (Lowest, Highest);
        for (var z = Math.Max(0, row); z < Math.Min(rows, row + length); z++)
            for (var x = Math.Max(0, column); x < Math.Min(columns, column + width); x++)
            {
                var height = Origin.Y + heights[z * columns + x];
                Lowest = Math.Min(Lowest, height);
                Highest = Math.Max(Highest, height);
            }
        return before != (Lowest, Highest);
    }

    public bool FaceUnder(float x, float z, out GroundFace face)
    {
        var (across, along) = ((x - Origin.X) / Spacing, (z - Origin.Z) / Spacing);
        if (!(across >= 0 && along >= 0 && across <= columns - 1 && along <= rows - 1))
        {
            face = default;
            return false;
        }
        var (column, row) = (Math.Min((int)across, columns - 2), Math.Min((int)along, rows - 2));
        face = Face(column, row, FirstSide(column, row, across - column, along - row) >= 0);
        return true;
    }

    /// <summary>
    /// Returns one of the two triangles of a square. The first one lies at the near right corner, or at the near left one where
    /// the diagonal runs the other way.
    /// </summary>
    public GroundFace Face(int column, int row, bool first)
    {
        var at = row * columns + column;
        var (a, b, c, d) = (heights[at], heights[at + 1], heights[at + columns], heights[at + columns + 1]);
        var (slopeX, slopeZ) = (IsEven(column, row), first) switch
        {
            (true, true) => (b - a, d - b),
            (true, false) => (d - c, c - a),
            (false, true) => (b - a, c - a),
            (false, false) => (d - c, d - b),
        };
        return new(Corner(column, row, first || IsEven(column, row) ? 0 : 1), slopeX / Spacing, slopeZ / Spacing);
    }

    /// <summary>Returns the corners of a triangle, see <see cref="Face"/>.</summary>
    public (Vector3 A, Vector3 B, Vector3 C) Corners(int column, int row, bool first)
    {
        var (near, far) = (Corner(column, row, 0), Corner(column, row, 1));
        var (right, left) = (Corner(column + 1, row, 0), Corner(column, row + 1, 0));
        return IsEven(column, row)
            ? (near, far, first ? right : left)
            : (right, left, first ? near : far);
    }

    public float HighestOf(int column, int row)
    {
        var at = row * columns + column;
        return Origin.Y + Math.Max(Math.Max(heights[at], heights[at + 1]), Math.Max(heights[at + columns], heights[at + columns + 1]));
    }

    /// <summary>Returns the columns and rows of the squares below a box. Right and Far are the first ones beyond it.</summary>
    public (int Left, int Right, int Near, int Far) Squares(Vector3 lowest, Vector3 highest) => (
        Math.Clamp((int)MathF.Floor((lowest.X - Origin.X) / Spacing), 0, columns - 1),
        Math.Clamp((int)MathF.Floor((highest.X - Origin.X) / Spacing) + 1, 0, columns - 1),
        Math.Clamp((int)MathF.Floor((lowest.Z - Origin.Z) / Spacing), 0, rows - 1),
        Math.Clamp((int)MathF.Floor((highest.Z - Origin.Z) / Spacing) + 1, 0, rows - 1));

    /// <summary>Finds where a ray first goes below the ground, square by square.</summary>
    public bool Cast(Vector3 from, Vector3 direction, out Vector3 normal, out float way)
    {
        (normal, way) = (default, 0);
        var (start, end) = (0f, float.PositiveInfinity);
        if (!Clip(from.X - Origin.X, direction.X, Width, ref start, ref end)
            || !Clip(from.Z - Origin.Z, direction.Z, Length, ref start, ref end))
            return false;
        var entry = from + direction * start;
        var column = Math.Clamp((int)((entry.X - Origin.X) / Spacing), 0, columns - 2);
        var row = Math.Clamp((int)((entry.Z - Origin.Z) / Spacing), 0, rows - 2);
        while (column >= 0 && row >= 0 && column < columns - 1 && row < rows - 1)
        {
            var toColumn = WayToBorder(from.X - Origin.X, direction.X, column);
            var toRow = WayToBorder(from.Z - Origin.Z, direction.Z, row);
            var leave = Math.Min(Math.Min(toColumn, toRow), end);
            if (from.Y + direction.Y * (direction.Y < 0 ? leave : start) <= HighestOf(column, row)
                && CastSquare(column, row, from, direction, start, leave, out normal, out way))
                return true;
            if (leave >= end)
                return false;
            if (toColumn < toRow)
                column += MathF.Sign(direction.X);
            else
                row += MathF.Sign(direction.Z);
            start = leave;
        }
        return false;
    }

    private bool CastSquare(
        int column, int row, Vector3 from, Vector3 direction, float start, float leave, out Vector3 normal, out float way)
    {
        (normal, way) = (default, float.PositiveInfinity);
        // Rounding must not let a ray slip through between two squares.
        var slack = 1e-4f * Spacing / Math.Max(1e-6f, direction.Length());
        for (var side = 0; side < 2; side++)
        {
            var face = Face(column, row, first: side == 0);
            var sinking = direction.Y - face.SlopeX * direction.X - face.SlopeZ * direction.Z;
            if (sinking >= 0)
                continue;
            var hit = (face.HeightAt(from.X, from.Z) - from.Y) / sinking;
            if (hit < Math.Max(0, start - slack) || hit > leave + slack || hit >= way)
                continue;
            var at = (from + direction * hit - Origin) / Spacing;
            var inside = FirstSide(column, row, at.X - column, at.Z - row);
            if ((side == 0 ? inside : -inside) >= -1e-4f)
                (normal, way) = (face.Normal, hit);
        }
        return !float.IsPositiveInfinity(way);
    }

    /// <summary>
    /// Whether a square's diagonal starts at its near left corner. The diagonals alternate, as in the drawn
    /// ground: see <see cref="HeightGrid"/>.
    /// </summary>
    private static bool IsEven(int column, int row) => (column + row & 1) == 0;

    /// <summary>
    /// Returns how far a point of a square, 0 to 1 each way, lies on the first triangle's side of the diagonal. Negative beyond it.
    /// </summary>
    private static float FirstSide(int column, int row, float across, float along) =>
        IsEven(column, row) ? across - along : 1 - across - along;

    /// <param name="further">0 for the square's near left corner, 1 for the far right one.</param>
    private Vector3 Corner(int column, int row, int further)
    {
        (column, row) = (column + further, row + further);
        return Origin + new Vector3(column * Spacing, heights[row * columns + column], row * Spacing);
    }

    private float WayToBorder(float from, float direction, int square) =>
        direction == 0 ? float.PositiveInfinity : ((direction > 0 ? square + 1 : square) * Spacing - from) / direction;

    private static bool Clip(float from, float direction, float size, ref float start, ref float end)
    {
        if (direction == 0)
            return from >= 0 && from <= size;
        var (one, other) = (-from / direction, (size - from) / direction);
        start = Math.Max(start, Math.Min(one, other));
        end = Math.Min(end, Math.Max(one, other));
        return start <= end;
    }
}
