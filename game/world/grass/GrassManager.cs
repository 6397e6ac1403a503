/*
 * Feeds the grass drawer from two sides: patches of grass for tiles that come and go, and circles
 * to keep bare under buildings and workbenches. Tile events only queue a coordinate; OnUpdate
 * later takes it from the queue, collects the tile's patches, looks up their meshes and hands them
 * to the drawer. Circles skip the queue and go to the drawer at once, which also applies them to
 * tiles that grow later, so it does not matter whether the tile or the building comes first.
 */
using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Mission.Building;
using Drelan.Kesh.Mission.Craft;
using Drelan.Kesh.Mission.IndirectDraw;
using Drelan.Kesh.Mission.Terrain;

namespace Drelan.Kesh.Mission.TreesManager;

/// <summary>Places grass on the land, but not under buildings.</summary>
public interface IGrassManager : IBean;

[Singleton]
[PostResolveDependency(typeof(ITerrainTreesManager), typeof(IBuildingManager), typeof(IWorkbenchCraftManager), typeof(IDatabaseManager))]
public sealed class GrassManager : Component, IGrassManager, IPostResolved
{
    [Inject] private readonly ITerrainTreesManager terrainTreesManager = null!;
    [Inject] private readonly IBuildingManager buildingManager = null!;
    [Inject] private readonly IWorkbenchCraftManager workbenchCraftManager = null!;
    [Inject] private readonly IDatabaseManager databaseManager = null!;
    [Inject] private readonly IGPUDrawer drawer = null!;

    /// <summary>The tiles that still have to get their grass.</summary>
    private readonly List<TileCoord> added = [];
    private readonly List<TreeInstanceInfo> patches = [];
    /// <summary>
    /// Refilled for each tile, which is possible because the drawer makes an array of its own from
    /// the list in AddInstances.
    /// </summary>
    private readonly List<DrawInstance> instances = [];
    /// <summary>
    /// Filled by LookOf on first use. Kinds without meshes are kept too, as empty lists, so that
    /// the database is not asked for them again.
    /// </summary>
    private readonly Dictionary<(string Kind, TreeVariant Variant), IReadOnlyList<Mesh>> looks = [];

    public void PostResolved()
    {
        terrainTreesManager.AddListener<TerrainTreeTileEvent>(OnTile, EventContextType.Scene);
        buildingManager.AddListener<OnBuildEvent>(OnBuild, EventContextType.Scene);
        // Campfires are not among the buildings: the workbench manager keeps them.
        workbenchCraftManager.AddListener<OnWorkbenchEvent>(told => CutUnder(told.Workbench?.WorkbenchInstance), EventContextType.Scene);
        // Covers what was built before the listeners above were added.
        foreach (var building in buildingManager.GetBuildingStates())
            CutUnder(building, building.state.position);
        foreach (var workbench in workbenchCraftManager.GetWorkbenchInstances())
            CutUnder(workbench);
    }

    protected override void OnUpdate()
    {
        // Handle only one tile a frame while the player sees the game, as each tile has thousands of patches.
        while (added is [var coord, ..])
        {
            added.RemoveAt(0);
            Grow(coord);
            // While the curtain is drawn, one call empties the whole list: with five tiles
            // waiting, all five grow in this frame, otherwise one.
            if (!Engine.IsCurtainDrawn)
                break;
        }
    }

    private void OnTile(TerrainTreeTileEventData tile)
    {
        if (tile.State == TileSate.Added)
            added.Add(tile.Coord);
        else
        {
            // If the tile has not got its grass yet, it must not get any now: it would stay bare when it is loaded again.
            added.Remove(tile.Coord);
            // The drawer ignores new patches for a tile that it still knows, so the old ones must
            // go before the tile can be filled again.
            drawer.RemoveCoord(tile.Coord);
        }
    }

    private void Grow(TileCoord coord)
    {
        patches.Clear();
        terrainTreesManager.GetTreesOfType<GrassInfo>(coord, patches);
        instances.Clear();
        // GrassField reads the first mesh of each patch, so a patch without meshes has to be
        // dropped here.
        foreach (var patch in patches)
            if (LookOf(patch) is { Count: > 0 } look)
                instances.Add(new(patch.WorldPosition, Quaternion.Identity, look));
        drawer.AddInstances(coord, instances);
    }

    private IReadOnlyList<Mesh> LookOf(in TreeInstanceInfo patch)
    {
        if (!looks.TryGetValue((patch.TreeTypeId, patch.Variant), out var look))
        {
            var template = databaseManager.GetInfo<GrassInfo>(patch.TreeTypeId)?.GetPrefabVariantOfFullness(patch.Variant, isFull: true);
            looks.Add((patch.TreeTypeId, patch.Variant), look = template?.Model.Get<TreeHandler>()?.Lods ?? []);
        }
        return look;
    }

    private void OnBuild(OnBuildEventParameters built)
    {
        if (built.Action == BuildAction.Created && buildingManager.GetBuildingById(built.Guid) is { } building)
            CutUnder(building, built.Position);
    }

    private void CutUnder(BuildingInstance building, Vector3 place)
    {
        if (building.state.grounded)
            CutUnder(building.state.buildingName, place);
    }

    private void CutUnder(WorkbenchInstance? workbench)
    {
        if (workbench is not null && workbenchCraftManager.IsWorkbench(workbench.buildingName))
            CutUnder(workbench.buildingName, workbench.position);
    }

    private void CutUnder(string building, Vector3 place)
    {
        // Infos of other types, and a radius of zero or less, leave the grass as it is.
        if (databaseManager.GetInfo(building) is IBuildingInfo info && info.GetGrassRemoveRadius() is > 0 and var radius)
            drawer.AddRemover(new(place, radius));
    }
}
