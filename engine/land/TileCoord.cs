namespace Drelan.Engine;

/// <summary>The place of a tile among all tiles: x to the right, z forward.</summary>
public readonly record struct TileCoord(int X, int Z)
{
    public override string ToString() => $"({X}, {Z})";
}

/// <summary>An area of the ground in metres.</summary>
public readonly record struct LandRect(float X, float Z, float Width, float Depth)
{
    /// <summary>Returns the area of a tile. The tile (0, 0), where new players begin, has the world's origin in its middle.</summary>
    public static LandRect OfTile(TileCoord coord, float size) => new((coord.X - 0.5f) * size, (coord.Z - 0.5f) * size, size, size);

    public float EndX => X + Width;

    public float EndZ => Z + Depth;

    /// <summary>Returns the area with a border of this width around it, in metres.</summary>
    public LandRect Grow(float border) => new(X - border, Z - border, Width + 2 * border, Depth + 2 * border);

    /// <summary>Metres from a place to the area; 0 inside.</summary>
    public float DistanceTo(float x, float z)
    {
        var (aside, ahead) = (MathF.Max(MathF.Max(X - x, x - EndX), 0), MathF.Max(MathF.Max(Z - z, z - EndZ), 0));
        return MathF.Sqrt(aside * aside + ahead * ahead);
    }

    public bool Meets(LandRect other) => X < other.EndX && EndX > other.X && Z < other.EndZ && EndZ > other.Z;

    public bool Contains(float x, float z) => x >= X && x < EndX && z >= Z && z < EndZ;
}
