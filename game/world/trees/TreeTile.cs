using System.Numerics;
using Drelan.Kesh.Mission.Sources;

namespace Drelan.Kesh.Mission.TreesManager;

/// <summary>What a template of the land stands for: a kind and one of its looks.</summary>
/// <param name="Hash">Hash of the kind's tag.</param>
internal sealed record TreeKind(TerrainTreeInfo Info, TreeVariant Variant, int Hash);

/// <summary>
/// The things on one loaded tile. A worker thread fills it. Until <see cref="IsScanned"/> is true, no other thread may read it.
/// </summary>
internal sealed class TreeTile(LandTerrain terrain, TileCoord coord)
{
    private Managed[] things = [];

    /// <summary>The ids of all things in ascending order, and the index in <see cref="things"/> for each of them.</summary>
    private int[] ids = [];

    private int[] numbers = [];

    /// <summary>The kinds, by the index of their prototypes when the land was generated.</summary>
    private TreeKind?[] kinds = [];

    /// <summary>Indices among the land's trees of those that are covered by buildings.</summary>
    private readonly HashSet<int> covered = [];

    /// <summary>Indices among the land's trees of those whose id another one has. They are not shown.</summary>
    private readonly List<int> strays = [];

    /// <summary>The state of a thing that the land itself does not know. Kept small, as there are sixty thousand around a player.</summary>
    /// <param name="Place">Index among the land's trees.</param>
    private readonly record struct Managed(int Id, int Place, ushort Kind, bool Enabled = true, bool IsFull = true);

    public TileCoord Coord => coord;

    public LandTerrain Terrain => terrain;

    public bool IsScanned { get; private set; }

    /// <summary>Indices among the land's trees of decoration, which has no state.</summary>
    private readonly List<int> decor = [];

    /// <summary>Changes that the room has reported since the scan began.</summary>
    public List<TreeSaveData> Late { get; } = [];

    /// <param name="kindsOfPrototypes">The kinds by the index of their prototypes; null for decoration, which has no state.</param>
    /// <param name="records">The changes that were made before, by the id of the thing.</param>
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

    /// <summary>
    /// Shows all things that differ from the land as it was generated. Must be called on the main thread, after the scan.
    /// </summary>
    public void Finish()
    {
        IsScanned = true;
        foreach (var place in strays)
            terrain.SetTree(place, terrain.Trees[place].Prototype, isShown: false);
        for (var i = 0; i < things.Length; i++)
            if (!things[i].Enabled || !things[i].IsFull)
                Draw(i, happensNow: false);
    }

    /// <summary>Changes a thing as the record says, and returns its number; -1 if the thing is not on this tile.</summary>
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
                thing.Id, kind.Info.TerrainTreeType, kind.Info.GetType(), coord, terrain.ToWorld(terrain.Trees[thing.Place]), kind.Variant,
                thing.Enabled, thing.IsFull, covered.Contains(thing.Place));
        }
    }

    /// <summary>Shows a thing in its current state: full, empty or not at all.</summary>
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

    /// <summary>Checks again which things in an area are covered. Returns the numbers of the things that must be drawn again.</summary>
    /// <param name="heightOf">Returns the height of a template's meshes, in metres.</param>
    /// <param name="isCovered">Whether a thing is covered that stands at this place and has this height.</param>
    public List<int> Cover(LandRect area, Func<Template, float> heightOf, Func<Vector3, float, bool> isCovered)
    {
        foreach (var place in decor)
            if (Changes(place, terrain.Trees[place].Prototype))
                terrain.SetTree(place, terrain.Trees[place].Prototype, isShown: !covered.Contains(place));
        var changed = new List<int>();
        for (var number = 0; number < things.Length; number++)
            // Grass is drawn by GPUDrawer.
            if (KindOf(things[number]).Info is not GrassInfo && Changes(things[number].Place, things[number].Kind))
                changed.Add(number);
        return changed;

        // What was gathered grows again. Therefore, the height is that of the full thing.
        bool Changes(int place, int fullPrototype)
        {
            var tree = terrain.Trees[place];
            var at = terrain.ToWorld(tree);
            return area.Contains(at.X, at.Z) && (isCovered(at, heightOf(terrain.Prototypes[fullPrototype]) * tree.Scale)
                ? covered.Add(place)
                : covered.Remove(place));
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
