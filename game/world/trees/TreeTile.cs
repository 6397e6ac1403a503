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
    private readonly List<Managed> things = new(terrain.Trees.Count);
    private readonly Dictionary<int, int> numbers = new(terrain.Trees.Count);
    private readonly Dictionary<Type, List<int>> byClass = [];

    /// <summary>Second ones of an id that is taken: they belong to nobody.</summary>
    private readonly List<int> strays = [];

    private record struct Managed(TreeInstanceInfo Info, int Place, TreeKind Kind);

    public TileCoord Coord => coord;

    public LandTerrain Terrain => terrain;

    public bool IsScanned { get; private set; }

    /// <summary>What the room has told since the scan began.</summary>
    public List<TreeSaveData> Late { get; } = [];

    /// <param name="kinds">By the index of the prototype; none for what has no record of its own.</param>
    /// <param name="records">What was changed before, by id.</param>
    public void Scan(TreeKind?[] kinds, Dictionary<int, TreeSaveData> records)
    {
        var corner = new Vector3(terrain.Tile.Rect.X, terrain.Transform.Position.Y, terrain.Tile.Rect.Z);
        var trees = terrain.Trees;
        for (var place = 0; place < trees.Count; place++)
        {
            var tree = trees[place];
            if (kinds[tree.Prototype] is not { } kind)
                continue;
            var id = PositionId.Of(tree.Position.X, tree.Position.Z, kind.Hash);
            if (!numbers.TryAdd(id, things.Count))
            {
                strays.Add(place);
                continue;
            }
            var type = kind.Info.GetType();
            var info = new TreeInstanceInfo(id, kind.Info.TerrainTreeType, type, coord, corner + tree.Position * terrain.Size, kind.Variant);
            if (records.TryGetValue(id, out var record))
                info = Changed(info, record);
            if (!byClass.TryGetValue(type, out var ofClass))
                byClass.Add(type, ofClass = []);
            ofClass.Add(things.Count);
            things.Add(new(info, place, kind));
        }
    }

    /// <summary>Takes the outcome over on the game's own thread, and draws what differs from the land as it was made.</summary>
    public void Finish()
    {
        IsScanned = true;
        foreach (var place in strays)
            terrain.SetTree(place, terrain.Trees[place].Prototype, isShown: false);
        for (var i = 0; i < things.Count; i++)
            if (!things[i].Info.Enabled || !things[i].Info.IsFull)
                Draw(i, happensNow: false);
    }

    /// <summary>Changes one thing as the record says, and gives its number; -1 when it is not here.</summary>
    public int Apply(TreeSaveData record)
    {
        if (!int.TryParse(record.Hash, out var id) || !numbers.TryGetValue(id, out var number))
            return -1;
        things[number] = things[number] with { Info = Changed(things[number].Info, record) };
        return number;
    }

    public TreeInstanceInfo this[int number] => things[number].Info;

    /// <summary>Shows a thing as it is now: full, empty or not at all.</summary>
    public void Draw(int number, bool happensNow = true)
    {
        var (info, place, kind) = things[number];
        if (!terrain.IsAlive())
            return;
        if (kind.Info.GetPrefabVariantOfFullness(info.Variant, info.IsFull) is { } template)
            terrain.SetTree(place, terrain.PrototypeOf(template), info.Enabled, happensNow);
        else
        {
            terrain.SetTree(place, terrain.Trees[place].Prototype, isShown: false);
            terrain.Engine.Log.Error($"No empty prefab for {info.TreeTypeId}", terrain);
        }
    }

    public void Collect(Type type, List<TreeInstanceInfo> trees)
    {
        if (!IsScanned || !byClass.TryGetValue(type, out var ofClass))
            return;
        trees.EnsureCapacity(trees.Count + ofClass.Count);
        foreach (var number in ofClass)
            trees.Add(things[number].Info);
    }

    private static TreeInstanceInfo Changed(in TreeInstanceInfo info, TreeSaveData record) =>
        record.IsVoid() ? info with { Enabled = true, IsFull = true } : info with { Enabled = record.Enabled, IsFull = record.IsFull };
}
