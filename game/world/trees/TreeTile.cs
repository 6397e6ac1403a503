using System.Numerics;
using Drelan.Kesh.Mission.Sources;

namespace Drelan.Kesh.Mission.TreesManager;

/// <summary>A template of the land as the registry sees it.</summary>
/// <param name="Hash">Of the kind's tag.</param>
internal sealed record TreeKind(TerrainTreeInfo Info, TreeVariant Variant, int Hash);

/// <summary>
/// The things on one loaded tile. A worker thread fills it; until <see cref="IsScanned"/> nobody else reads it.
/// </summary>
internal sealed class TreeTile(LandTerrain terrain, TileCoord coord)
{
    private Managed[] things = [];

    /// <summary>The things' ids in order, and the number of the thing that has each.</summary>
    private int[] ids = [];

    private int[] numbers = [];

    /// <summary>By the index that a thing's prototype had when the land was made.</summary>
    private TreeKind?[] kinds = [];

    /// <summary>Places among the land's trees on which something is built.</summary>
    private readonly HashSet<int> covered = [];

    /// <summary>Second ones of an id that is taken: they belong to nobody.</summary>
    private readonly List<int> strays = [];

    /// <summary>What can't be read from the land. There are sixty thousand of them around a player.</summary>
    /// <param name="Place">Index among the land's trees.</param>
    private readonly record struct Managed(int Id, int Place, ushort Kind, bool Enabled = true, bool IsFull = true);

    public TileCoord Coord => coord;

    public LandTerrain Terrain => terrain;

    public bool IsScanned { get; private set; }

    /// <summary>Places among the land's trees of what has no record of its own.</summary>
    private readonly List<int> decor = [];

    /// <summary>What the room has told since the scan began.</summary>
    public List<TreeSaveData> Late { get; } = [];

    /// <param name="kindsOfPrototypes">By the index of the prototype; none for what has no record of its own.</param>
    /// <param name="records">What was changed before, by id.</param>
    public void Scan(TreeKind?[] kindsOfPrototypes, Dictionary<int, TreeSaveData> records)
    {
        kinds = kindsOfPrototypes;
        var found = new List<Managed>(terrain.Trees.Count);
        var known = new HashSet<int>(terrain.Trees.Count);
        for (var place = 0; place < terrain.Trees.Count; place++)
        {
            var tree = terrain.Trees[place];
            if (kinds[tree.Prototype] is not { } kind)
            {
                decor.Add(place);
                continue;
            }
            var id = PositionId.Of(tree.Position.X, tree.Position.Z, kind.Hash);
            if (!known.Add(id))
            {
                strays.Add(place);
                continue;
            }
            var thing = new Managed(id, place, (ushort)tree.Prototype);
            found.Add(records.TryGetValue(id, out var record) ? Changed(thing, record) : thing);
        }
        things = [.. found];
        ids = Array.ConvertAll(things, static thing => thing.Id);
        numbers = [.. Enumerable.Range(0, things.Length)];
        Array.Sort(ids, numbers);
    }

    /// <summary>Takes the outcome over on the game's own thread, and draws what differs from the land as it was made.</summary>
    public void Finish()
    {
        IsScanned = true;
        foreach (var place in strays)
            terrain.SetTree(place, terrain.Trees[place].Prototype, isShown: false);
        for (var i = 0; i < things.Length; i++)
            if (!things[i].Enabled || !things[i].IsFull)
                Draw(i, happensNow: false);
    }

    /// <summary>Changes one thing as the record says, and gives its number; -1 when it is not here.</summary>
    public int Apply(TreeSaveData record)
    {
        if (!int.TryParse(record.Hash, out var id) || Array.BinarySearch(ids, id) is not (>= 0 and var at))
            return -1;
        things[numbers[at]] = Changed(things[numbers[at]], record);
        return numbers[at];
    }

    public TreeInstanceInfo this[int number]
    {
        get
        {
            var (thing, kind) = (things[number], KindOf(things[number]));
            return new(
                thing.Id, kind.Info.TerrainTreeType, kind.Info.GetType(), coord, terrain.ToWorld(terrain.Trees[thing.Place]), kind.Variant, thing.Enabled, thing.IsFull,
                covered.Contains(thing.Place));
        }
    }

    /// <summary>Shows a thing as it is now: full, empty or not at all.</summary>
    public void Draw(int number, bool happensNow = true)
    {
        var (thing, kind) = (things[number], KindOf(things[number]));
        if (!terrain.IsAlive())
            return;
        if (kind.Info.GetPrefabVariantOfFullness(kind.Variant, thing.IsFull) is { } template)
            terrain.SetTree(thing.Place, terrain.PrototypeOf(template), thing.Enabled && !covered.Contains(thing.Place), happensNow);
        else
        {
            terrain.SetTree(thing.Place, terrain.Trees[thing.Place].Prototype, isShown: false);
            terrain.Engine.Log.Error($"No empty prefab for {kind.Info.TerrainTreeType}", terrain);
        }
    }

    /// <summary>Finds out anew what has something built on it. Gives the numbers of the things that have to be drawn again.</summary>
    public List<int> Cover(LandRect area, Func<Vector3, bool> isCovered)
    {
        foreach (var place in decor)
            if (Changes(place))
                terrain.SetTree(place, terrain.Trees[place].Prototype, isShown: !covered.Contains(place));
        var changed = new List<int>();
        for (var number = 0; number < things.Length; number++)
            // Grass is drawn by others.
            if (KindOf(things[number]).Info is not GrassInfo && Changes(things[number].Place))
                changed.Add(number);
        return changed;

        bool Changes(int place)
        {
            var at = terrain.ToWorld(terrain.Trees[place]);
            return area.Contains(at.X, at.Z) && (isCovered(at) ? covered.Add(place) : covered.Remove(place));
        }
    }

    public void Collect(Type type, List<TreeInstanceInfo> trees)
    {
        if (!IsScanned)
            return;
        var wanted = Array.ConvertAll(kinds, kind => kind?.Info.GetType() == type);
        trees.EnsureCapacity(trees.Count + things.Count(thing => wanted[thing.Kind]));
        for (var number = 0; number < things.Length; number++)
            if (wanted[things[number].Kind])
                trees.Add(this[number]);
    }

    private TreeKind KindOf(in Managed thing) => kinds[thing.Kind]!;

    private static Managed Changed(in Managed thing, TreeSaveData record) =>
        record.IsVoid() ? thing with { Enabled = true, IsFull = true } : thing with { Enabled = record.Enabled, IsFull = record.IsFull };
}
