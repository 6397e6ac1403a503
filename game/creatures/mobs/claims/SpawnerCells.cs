using System.Numerics;

namespace Drelan.Kesh.Mission.MobManager;

/// <summary>All spawners of the loaded land, in the cells of a grid. The nine cells around the player are enabled.</summary>
/// <param name="cellSize">Edge length of a cell, in metres.</param>
internal sealed class SpawnerCells(int cellSize)
{
    private static readonly (int X, int Z)[] neighborVectors =
        [(0, 0), (-1, 1), (0, 1), (1, 1), (-1, 0), (1, 0), (-1, -1), (0, -1), (1, -1)];

    private readonly Dictionary<(int X, int Z), List<MobSpawner>> cellMap = [];
    private readonly Dictionary<int, MobSpawner> spawnersByHash = [];
    private readonly List<(int X, int Z)> enabledCells = [];
    private (int X, int Z)? middle;

    /// <summary>The spawners of the enabled cells, in the order in which the cells were enabled.</summary>
    public IEnumerable<IReadOnlyList<MobSpawner>> EnabledCells => enabledCells.Select(cell => cellMap[cell]);

    public MobSpawner? Find(int hash) => spawnersByHash.GetValueOrDefault(hash);

    /// <summary>Adds a spawner. True if its cell is enabled. A second spawner with the same hash is ignored.</summary>
    public bool Add(MobSpawner spawner)
    {
        var cell = CellOf(spawner.Transform.Position);
        if (!spawnersByHash.TryAdd(spawner.GetSpawnerHash(), spawner))
            return false;
        In(cell).Add(spawner);
        return enabledCells.Contains(cell);
    }

    public void Remove(MobSpawner spawner)
    {
        if (spawnersByHash.GetValueOrDefault(spawner.GetSpawnerHash()) != spawner)
            return;
        spawnersByHash.Remove(spawner.GetSpawnerHash());
        In(CellOf(spawner.Transform.Position)).Remove(spawner);
    }

    /// <summary>
    /// Enables the cells around the player's new position, and adds the spawners of those that weren't enabled to the list.
    /// </summary>
    public void MoveTo(Vector3 player, List<MobSpawner> woken)
    {
        var cell = CellOf(player);
        if (cell == middle)
            return;
        middle = cell;
        enabledCells.RemoveAll(enabled => Math.Abs(enabled.X - cell.X) > 1 || Math.Abs(enabled.Z - cell.Z) > 1);
        foreach (var (x, z) in neighborVectors)
        {
            var near = (cell.X + x, cell.Z + z);
            if (enabledCells.Contains(near))
                continue;
            enabledCells.Add(near);
            woken.AddRange(In(near));
        }
    }

    /// <summary>Disables all cells. The next call of <see cref="MoveTo"/> enables those around the player again.</summary>
    public void Sleep()
    {
        enabledCells.Clear();
        middle = null;
    }

    private (int X, int Z) CellOf(Vector3 place) => ((int)MathF.Floor(place.X / cellSize), (int)MathF.Floor(place.Z / cellSize));

    private List<MobSpawner> In((int X, int Z) cell)
    {
        if (!cellMap.TryGetValue(cell, out var spawners))
            cellMap.Add(cell, spawners = []);
        return spawners;
    }
}
