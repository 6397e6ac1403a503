namespace Drelan.Kesh.Content.Land;

/// <summary>
/// The places of a tile that are taken. A place is a pair of integers below 2^24. As shares of the tile's sides these are exact in
/// a float, and so are the ids made from them.
/// </summary>
public sealed class Places(TileWork tile)
{
    private const int Whole = 1 << 24;
    private const float Share = 1f / Whole;

    private readonly bool[] taken = new bool[(int)(tile.Rect.Width * tile.Rect.Depth)];
    private readonly HashSet<long> used = [];

    private int Side => (int)tile.Rect.Width;

    public (float X, float Z) ToWorld(int placeX, int placeZ) =>
        (tile.Rect.X + placeX * Share * tile.Rect.Width, tile.Rect.Z + placeZ * Share * tile.Rect.Depth);

    public int FromMetres(float metres) => (int)(metres / tile.Rect.Width * Whole);

    /// <summary>Takes a place and the given radius around it, in metres. Returns false if it is taken or outside the tile.</summary>
    public bool TryTake(int placeX, int placeZ, float room)
    {
        if (placeX is < 0 or >= Whole || placeZ is < 0 or >= Whole)
            return false;
        var (column, row) = ((int)(placeX * Share * Side), (int)(placeZ * Share * Side));
        if (taken[row * Side + column] || !used.Add((long)placeX << 24 | (uint)placeZ))
            return false;
        Block(column, row, room);
        return true;
    }

    public bool IsFree(int placeX, int placeZ) =>
        placeX is >= 0 and < Whole
            && placeZ is >= 0 and < Whole
            && !taken[(int)(placeZ * Share * Side) * Side + (int)(placeX * Share * Side)];

    /// <summary>Whether a point of the world is free.</summary>
    public bool IsFree(float x, float z) => !taken[(int)(z - tile.Rect.Z) * Side + (int)(x - tile.Rect.X)];

    public TreeInstance Plant(int placeX, int placeZ, int prototype, float scale, float yaw, float tint, bool floats = false)
    {
        var (x, z) = ToWorld(placeX, placeZ);
        var height = floats ? LandShape.WaterLevel : tile.HeightAt(x, z);
        return new(new(placeX * Share, height / LandTerrain.SizeY, placeZ * Share), prototype, scale, yaw, tint);
    }

    /// <summary>Keeps the ground around a point of the world free.</summary>
    public void Block(float x, float z, float room) => Block((int)(x - tile.Rect.X), (int)(z - tile.Rect.Z), room);

    private void Block(int column, int row, float room)
    {
        var reach = (int)room;
        for (var z = Math.Max(row - reach, 0); z <= Math.Min(row + reach, Side - 1); z++)
            for (var x = Math.Max(column - reach, 0); x <= Math.Min(column + reach, Side - 1); x++)
                if ((x - column) * (x - column) + (z - row) * (z - row) <= room * room)
                    taken[z * Side + x] = true;
    }
}
