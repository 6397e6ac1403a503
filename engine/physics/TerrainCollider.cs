using System.Numerics;
using Jitter2.Collision.Shapes;

namespace Drelan.Engine;

/// <summary>
/// Ground made of a grid of heights, solid below. It extends from the object's origin along +x and +z, ignores the object's
/// rotation and scale, and can't be part of a body. Its surface is the one that <see cref="HeightGrid"/> reads.
/// </summary>
public sealed class TerrainCollider : Collider
{
    private HeightTile? tile;

    /// <summary>
    /// Heights in metres above the origin, row by row: the sample at column x and row z is number z * <see cref="Columns"/> + x.
    /// </summary>
    public float[] Heights { get; private set; } = [];

    public int Columns { get; private set; }

    public int Rows { get; private set; }

    /// <summary>Metres between neighbouring samples.</summary>
    public float Spacing { get; private set; } = 1;

    public override (Vector3 Lowest, Vector3 Highest) Bounds
    {
        get
        {
            var grid = CreateGrid();
            return (grid.Origin with { Y = grid.Lowest }, grid.Origin with { Y = grid.Highest } + new Vector3(grid.Width, 0, grid.Length));
        }
    }

    /// <summary>Sets the grid. The array is not copied: call <see cref="HeightsChanged"/> after writing to it.</summary>
    public void SetHeights(float[] heights, int columns, int rows, float spacing)
    {
        if (columns < 2 || rows < 2 || heights.Length < columns * rows || !(spacing > 0))
            throw new ArgumentException($"{heights.Length} heights don't fit a grid of {columns} x {rows} samples, {spacing} m apart.");
        (Heights, Columns, Rows, Spacing) = (heights, columns, rows, spacing);
        Reshape();
    }

    /// <summary>Takes over the ground of a land and follows its later changes.</summary>
    public void Follow(LandTerrain land)
    {
        SetHeights(land.Heights, land.Samples, land.Samples, land.Tile.Rect.Width / (land.Samples - 1));
        land.HeightsChanged += part =>
            HeightsChanged(part.Column, part.Row, part.EndColumn - part.Column + 1, part.EndRow - part.Row + 1);
    }

    /// <summary>Has to be called after heights in this part of the grid were written. Wakes whatever lies there.</summary>
    public void HeightsChanged(int column, int row, int columns, int rows)
    {
        if (tile is null)
            return;
        tile.HeightsChanged(column, row, columns, rows);
        World.NoteChange(this);
    }

    /// <summary>Finds the height of the ground at a place, in the world, and its normal. Returns false beside the grid.</summary>
    public bool TryGetGround(Vector3 place, out float height, out Vector3 normal)
    {
        (height, normal) = (0, Vector3.UnitY);
        if (Heights.Length == 0 || !(tile?.Grid ?? CreateGrid()).FaceUnder(place.X, place.Z, out var face))
            return false;
        (height, normal) = (face.HeightAt(place.X, place.Z), face.Normal);
        return true;
    }

    internal override ITouchable? Touchable => tile;

    private protected override RigidBodyShape CreateShape(Vector3 scale) =>
        throw new InvalidOperationException("A terrain collider can't be tested at other poses.");

    private protected override void Place()
    {
        if (Heights.Length == 0 || tile is not null && tile.Grid.Origin == Transform.Position)
            return;
        Withdraw();
        tile = new HeightTile(this, World.Solid, CreateGrid());
        World.NoteChange(this);
    }

    private protected override void Withdraw()
    {
        tile?.Remove();
        tile = null;
    }

    internal GroundGrid CreateGrid(Vector3? origin = null) => new(Heights, Columns, Rows, Spacing, origin ?? Transform.Position);
}
