using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Mission.RoomPropertiesManager;

namespace Drelan.Kesh.Mission.Map;

/// <summary>
/// Knows which cells of the land any player of the room has been near. These cells are open on the maps of all players, and stay open.
/// </summary>
/// <param name="tileSize">Length of a tile's side in metres. The middle of the first tile is the origin of the world.</param>
/// <param name="cellsAlong">Number of cells along a tile's side. Must be even.</param>
/// <param name="range">How far a player sees, in metres.</param>
internal sealed class FogOfWar(float tileSize, int cellsAlong, float range) : IRoomPropertiesSynchronizer<FogOfWarSync>
{
    private readonly HashSet<(int, int)> open = [];
    private readonly Dictionary<TileCoord, List<TileFog>> tiles = [];
    private readonly List<FogOfWarSync> found = [];
    private RoomPropertiesMultySync<FogOfWarSync> cells = null!;

    public ExploredCells Explored { get; } = new(tileSize / cellsAlong);

    private float CellSize => Explored.CellSize;

    public void Start(SceneContext context) => RoomPropertiesMultySync<FogOfWarSync>.Start(
        out cells, context, this, RoomPropPrefix.FogOfWar, MapManager.FogOfWarPreferenceKey, MapManager.FogOfWarCloudKey);

    public void Leave()
    {
        cells.Stop();
        Explored.Dispose();
    }

    public bool IsOpen(int i, int j) => open.Contains((i, j));

    public TileCoord TileOf(int i, int j) => new(TileOf(i), TileOf(j));

    /// <summary>Opens all cells that a player can see from this place.</summary>
    public void Reveal(Vector3 place)
    {
        var (column, row) = ((int)MathF.Floor(place.X / CellSize), (int)MathF.Floor(place.Z / CellSize));
        var reach = (int)MathF.Ceiling(range / CellSize);
        for (var j = row - reach - 1; j <= row + reach; j++)
            for (var i = column - reach - 1; i <= column + reach; i++)
                if (!open.Contains((i, j)) && Sees(place, i, j) && !cells.GetLocalCache().ContainsKey(FogOfWarSync.IdOf(i, j)))
                    found.Add(new(i, j));
        if (found.Count == 0)
            return;
        cells.AddAll(found, safe: false);
        found.Clear();
    }

    public void Register(TileFog fog, TileCoord coord)
    {
        foreach (var others in tiles.Values)
            others.RemoveAll(other => other == fog || !other.IsAlive());
        if (!tiles.TryGetValue(coord, out var there))
            tiles.Add(coord, there = []);
        there.Add(fog);
        fog.Init(Explored);
        var (column, row) = (coord.X * cellsAlong - cellsAlong / 2, coord.Z * cellsAlong - cellsAlong / 2);
        for (var j = row; j < row + cellsAlong; j++)
            for (var i = column; i < column + cellsAlong; i++)
                fog.SetOpen(i, j, IsOpen(i, j));
    }

    public void PostConstruct(FogOfWarSync t) => Set(t, isOpen: true);

    public void PreDestroy(FogOfWarSync t) => Set(t, isOpen: false);

    public void UpdateExists(FogOfWarSync oldT, FogOfWarSync newT) { }

    public bool CheckConcurrentRequest(FogOfWarSync[]? ts) => true;

    public void ExecuteConcurrentRequest(FogOfWarSync[] ts) => cells.DefaultExecuteRequest(ts);

    private void Set(FogOfWarSync cell, bool isOpen)
    {
        if (!cell.TryGetIntId(out var i, out var j))
            return;
        if (isOpen)
            open.Add((i, j));
        else
            open.Remove((i, j));
        if (tiles.TryGetValue(TileOf(i, j), out var there))
            foreach (var fog in there)
                if (fog.IsAlive())
                    fog.SetOpen(i, j, isOpen);
    }

    private int TileOf(int cell) => (int)MathF.Floor((cell + cellsAlong / 2) / (float)cellsAlong);

    private bool Sees(Vector3 place, int i, int j) =>
        Vector2.DistanceSquared(new(place.X, place.Z), new((i + 0.5f) * CellSize, (j + 0.5f) * CellSize)) < range * range;
}
