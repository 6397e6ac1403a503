using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Global.LoadScene;
using Drelan.Kesh.Global.MainThread;
using Drelan.Kesh.Global.Preferences;
using Drelan.Kesh.Mission.Box;
using Drelan.Kesh.Mission.Building;
using Drelan.Kesh.Mission.Craft;
using Drelan.Kesh.Mission.RoomPropertiesManager;
using Drelan.Kesh.Mission.Sources;
using Drelan.Kesh.Mission.Terrain;

namespace Drelan.Kesh.Mission.TreesManager;

[Singleton]
[PostResolveDependency(typeof(ITerrainManager), typeof(IPreferenceManager), typeof(ILoadSceneManager), typeof(IRoomPropertiesManager),
    typeof(IBuildingManager), typeof(IWorkbenchCraftManager), typeof(IBoxManager))]
public sealed class TerrainTreesManager : Component, ITerrainTreesManager, IPostResolved, IRoomPropertiesSynchronizer<TreeSaveData>
{
    /// <summary>Key under which the host saves the changed things with his world.</summary>
    public const string TreePreferenceKey = "trees";

    [Inject] private readonly ITerrainManager terrainManager = null!;
    [Inject] private readonly ILoadSceneManager loadSceneManager = null!;
    [Inject] private readonly IDatabaseManager databaseManager = null!;
    [Inject] private readonly IExternalThreadExecuter externalThreadExecuter = null!;
    [Inject] private readonly IMainThreadExecutor mainThreadExecutor = null!;
    [Inject] private readonly SceneContext context = null!;

    private readonly Dictionary<TileCoord, TreeTile> tiles = [];
    private readonly Queue<TileEventData> tileEvents = new();
    private readonly Queue<(TreeTile Tile, int Number)> changedTrees = new();
    private readonly BuildingCoverage coverage;
    private readonly Queue<TreeSaveData> awayTrees = new();
    private readonly Dictionary<Template, TreeKind?> kinds = [];
    private readonly Dictionary<Template, float> heights = [];
    private RoomPropertiesMultySync<TreeSaveData> treesSync = null!;
    private EventController<TerrainExistingTreeEvent, TerrainExistingTreeEventData>? existingTreeEventController;
    private EventController<TerrainAwayTreeEvent, TerrainAwayTreeEventData>? awayTreeEventController;
    private EventController<TerrainTreeTileEvent, TerrainTreeTileEventData>? tileEventController;

    public TerrainTreesManager() => coverage = new(Cover);

    public void PostResolved()
    {
        existingTreeEventController = new(loadSceneManager, autoUnloadSceneEvents: true);
        awayTreeEventController = new(loadSceneManager, autoUnloadSceneEvents: true);
        tileEventController = new(loadSceneManager, autoUnloadSceneEvents: true);
        terrainManager.AddListener<TileEvent>(tileEvents.Enqueue, EventContextType.Scene);
        RoomPropertiesMultySync<TreeSaveData>.Start(out treesSync, context, this, RoomPropPrefix.TerrainTree, null, TreePreferenceKey);
        context.InjectDependenciesTo(coverage);
    }

    public void GetTreesOfType<T>(List<TreeInstanceInfo> trees) where T : TerrainTreeInfo
    {
        foreach (var tile in tiles.Values)
            tile.Collect(typeof(T), trees);
    }

    public void GetTreesOfType<T>(TileCoord coord, List<TreeInstanceInfo> trees) where T : TerrainTreeInfo =>
        tiles.GetValueOrDefault(coord)?.Collect(typeof(T), trees);

    public void SetTree(TreeInstanceInfo tree, Action<bool>? callback, HandOver? handOver = null) =>
        SetTree(tree.GetTreeSaveData(), callback, handOver);

    public void SetTree(TreeSaveData tree, Action<bool>? callback, HandOver? handOver = null)
    {
        var known = treesSync.GetCache().GetValueOrDefault(tree.Hash);
        // Another player was faster, and the thing is still offered here for a moment.
        if (known?.SameAs(tree) == true)
            callback?.Invoke(false);
        else
            treesSync.ConcurrentChange([known ?? tree.MakeVoid()], [tree], callback, handOver);
    }

    public void ResetTree(string id) => treesSync.Remove(id, safe: false);

    public void PostConstruct(TreeSaveData t) => Apply(t);

    public void UpdateExists(TreeSaveData oldT, TreeSaveData newT) => Apply(newT);

    public void PreDestroy(TreeSaveData t) => Apply(t.MakeVoid());

    public bool CheckConcurrentRequest(TreeSaveData[]? ts)
    {
        var held = treesSync.GetCache();
        return ts is not null && Array.TrueForAll(
            ts, expected => held.TryGetValue(expected.Hash, out var record)
                ? !expected.IsVoid() && expected.SameAs(record)
                : expected.IsVoid());
    }

    public void ExecuteConcurrentRequest(TreeSaveData[] ts) => treesSync.DefaultExecuteRequest(ts);

    public void AddListener<TA>(Action<TerrainExistingTreeEventData> action, EventContextType eventContextType)
        where TA : TerrainExistingTreeEvent =>
        existingTreeEventController!.AddListener<TA>(action, eventContextType);

    public void RemoveListener<TR>(Action<TerrainExistingTreeEventData> action, EventContextType eventContextType)
        where TR : TerrainExistingTreeEvent =>
        existingTreeEventController?.RemoveListener<TR>(action, eventContextType);

    public void AddListener<TA>(Action<TerrainAwayTreeEventData> action, EventContextType eventContextType)
        where TA : TerrainAwayTreeEvent =>
        awayTreeEventController!.AddListener<TA>(action, eventContextType);

    public void RemoveListener<TR>(Action<TerrainAwayTreeEventData> action, EventContextType eventContextType)
        where TR : TerrainAwayTreeEvent =>
        awayTreeEventController?.RemoveListener<TR>(action, eventContextType);

    public void AddListener<TA>(Action<TerrainTreeTileEventData> action, EventContextType eventContextType)
        where TA : TerrainTreeTileEvent =>
        tileEventController!.AddListener<TA>(action, eventContextType);

    public void RemoveListener<TR>(Action<TerrainTreeTileEventData> action, EventContextType eventContextType)
        where TR : TerrainTreeTileEvent =>
        tileEventController?.RemoveListener<TR>(action, eventContextType);

    protected override void OnUpdate()
    {
        // Wait until all tiles around the player are loaded, as the work of the listeners on new tiles is less urgent.
        if (tileEvents.Count > 0 && terrainManager.IsFullLoaded())
            while (tileEvents.TryDequeue(out var tileEvent))
                Handle(tileEvent);
        coverage.Update();
        // Listeners may cause more changes. Those are handled in the next frame.
        for (var left = changedTrees.Count; left > 0; left--)
        {
            var (tile, number) = changedTrees.Dequeue();
            tile.Draw(number);
            existingTreeEventController!.RaiseEvent<TerrainExistingTreeEvent>(new(tile[number]));
        }
        for (var left = awayTrees.Count; left > 0; left--)
            awayTreeEventController!.RaiseEvent<TerrainAwayTreeEvent>(new(awayTrees.Dequeue()));
    }

    protected override void OnDestroyed() => treesSync?.Stop();

    private void Handle(TileEventData tileEvent)
    {
        if (tileEvent.State == TileSate.Removed)
        {
            // If the tile was never reported as added, its removal is not reported either.
            if (tiles.Remove(tileEvent.Coord, out var gone) && gone.IsScanned)
                tileEventController!.RaiseEvent<TerrainTreeTileEvent>(new(tileEvent.Coord, TileSate.Removed));
        }
        else if (tileEvent.Tile?.Terrain is { } terrain && terrain.IsAlive())
        {
            // The ground is fitted to a new floor after the floor was reported, and only then do the plants on a slope come below it.
            terrain.TreeMoved += place => coverage.Touch(terrain.ToWorld(terrain.Trees[place]));
            Scan(tiles[tileEvent.Coord] = new(terrain, tileEvent.Coord));
        }
    }

    private void Scan(TreeTile tile)
    {
        TreeKind?[] ofPrototypes = [.. tile.Terrain.Prototypes.Select(KindOf)];
        var records = new Dictionary<int, TreeSaveData>();
        foreach (var (id, record) in treesSync.GetCache())
            if (int.TryParse(id, out var hash))
                records[hash] = record;
        externalThreadExecuter.Run(
            _ =>
            {
                tile.Scan(ofPrototypes, records);
                mainThreadExecutor.Run(() => TakeOver(tile));
            },
            EventContextType.Scene);
    }

    private void TakeOver(TreeTile tile)
    {
        // The player may have moved on meanwhile, so that the tile is gone or was loaded again.
        if (tiles.GetValueOrDefault(tile.Coord) != tile)
            return;
        tile.Finish();
        foreach (var record in tile.Late)
            Apply(record);
        tile.Late.Clear();
        if (tile.Terrain.IsAlive())
            Cover(tile.Terrain.Tile.Rect);
        tileEventController!.RaiseEvent<TerrainTreeTileEvent>(new(tile.Coord, TileSate.Added));
    }

    private void Apply(TreeSaveData record)
    {
        if (!tiles.TryGetValue(record.Coord, out var tile))
            awayTrees.Enqueue(record);
        else if (!tile.IsScanned)
            tile.Late.Add(record);
        else if (tile.Apply(record) is >= 0 and var number)
            changedTrees.Enqueue((tile, number));
    }

    /// <summary>Hides the things in an area that are covered by buildings, and shows those that no longer are.</summary>
    private void Cover(LandRect area)
    {
        coverage.Survey(area);
        foreach (var tile in tiles.Values)
            if (tile is { IsScanned: true, Terrain: var land } && land.IsAlive() && land.Tile.Rect.Meets(area))
                foreach (var number in tile.Cover(area, HeightOf, coverage.Covers))
                    changedTrees.Enqueue((tile, number));
    }

    private TreeKind? KindOf(Template template)
    {
        if (kinds.TryGetValue(template, out var kind))
            return kind;
        if (template.Model.Get<TreeHandler>() is { } handler && databaseManager.GetInfo<TerrainTreeInfo>(handler.TreeTypeId) is { } info)
            kind = new(info, handler.Variant, StableHash.Of(info.TerrainTreeType));
        kinds.Add(template, kind);
        return kind;
    }

    private float HeightOf(Template template)
    {
        if (!heights.TryGetValue(template, out var height))
            heights[template] = height = template.Model.Transform.LocalScale.Y
                * template.Model.AllBelow<MeshRenderer>(inactiveToo: true).Select(part => part.LocalBounds.High.Y).DefaultIfEmpty().Max();
        return height;
    }
}
