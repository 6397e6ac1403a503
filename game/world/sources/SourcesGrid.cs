using System.Numerics;

namespace Drelan.Kesh.Mission.Sources;

/// <summary>A stone and its place. The object that shows it changes while the stone loses blocks.</summary>
internal sealed class SourceUnit(int guid)
{
    public int Guid => guid;

    /// <summary>
    /// Position of the stone, which moves with the ground that buildings change. If the land was unloaded, this is the last one known.
    /// </summary>
    public Vector3 WorldPosition => Source.IsAlive() ? field = Source.Transform.Position : field;

    public NotRefreshableSource? Source { get; set; }
}

/// <summary>Stones sorted into squares of the ground, to find those around the player quickly.</summary>
internal sealed class SourcesGrid
{
    public const float CellSize = 20;

    /// <summary>Offsets of the squares in which to search. Their order decides between stones that are equally near.</summary>
    private static readonly (int X, int Z)[] around = [(1, 0), (1, 1), (1, -1), (-1, 0), (-1, 1), (-1, -1), (0, 0), (0, 1), (0, -1)];

    private readonly Dictionary<(int X, int Z), List<SourceUnit>> cells = [];

    /// <summary>Sets the object that shows the stone with that id from now on.</summary>
    public void Set(int id, NotRefreshableSource source)
    {
        var cell = CellOf(source.Transform.Position);
        if (!cells.TryGetValue(cell, out var units))
            cells.Add(cell, units = []);
        var unit = units.Find(unit => unit.Guid == id);
        if (unit is null)
            units.Add(unit = new(id));
        unit.Source = source;
    }

    public void Remove(int id, Vector3 position)
    {
        if (cells.TryGetValue(CellOf(position), out var units))
            units.RemoveAll(unit => unit.Guid == id);
    }

    public void CollectAround(Vector3 position, List<SourceUnit> found)
    {
        var (x, z) = CellOf(position);
        foreach (var step in around)
            if (cells.TryGetValue((x + step.X, z + step.Z), out var units))
                found.AddRange(units);
    }

    /// <summary>The square of a position. Rounding towards zero makes the squares next to zero twice as wide.</summary>
    private static (int X, int Z) CellOf(Vector3 position) => ((int)(position.X / CellSize), (int)(position.Z / CellSize));
}
