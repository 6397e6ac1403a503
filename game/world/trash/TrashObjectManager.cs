using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Mission.Box;
using Drelan.Kesh.Mission.Building;
using Drelan.Kesh.Mission.Craft;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.Kesh.Mission.RoomPropertiesManager;
using Drelan.Kesh.Mission.Sources;
using Drelan.Kesh.Mission.Terrain;

namespace Drelan.Kesh.Mission.Trash;

/// <summary>Lets the player catch fish and crayfish.</summary>
public interface ITrashObjectManager : IBean;

[Singleton]
[PostResolveDependency(typeof(ITerrainManager), typeof(IRoomPropertiesManager), typeof(IBuildingManager),
    typeof(IWorkbenchCraftManager), typeof(IBoxManager))]
public sealed class TrashObjectManager : Component, ITrashObjectManager, IPostResolved, IRoomPropertiesSynchronizer<TrashObjectData>
{
    public const string TrashPreferenceKey = "trash-object-pref";
    public const string TrashCloudKey = "trash-object-cloud";

    [Inject] private readonly ITerrainManager terrainManager = null!;
    [Inject] private readonly IDatabaseManager databaseManager = null!;
    [Inject] private readonly IPlayerManager playerManager = null!;
    [Inject] private readonly SceneContext context = null!;

    private readonly Dictionary<string, TrashObjectInfo> trashPrefabs = [];
    private readonly Dictionary<TileCoord, List<TrashObjectData>> coordTrashObj = [];
    private readonly HashSet<int> pendingTrash = [];

    /// <summary>
    /// What was caught, oldest first. Filled on the host only, from the room's records, including those of earlier games.
    /// </summary>
    private readonly RefillQueue<TrashType, TrashObjectData> pickedUpTrash =
        new([], thing => thing.trashObjectInfoName, (a, b) => a.Equals(b));

    private readonly BuildingCoverage coverage;
    private RoomPropertiesMultySync<TrashObjectData> trashObjSync = null!;
    private ForageOffers<TrashObjectData> offers = null!;
    private LootGiver lootGiver = null!;

    public TrashObjectManager() => coverage = new(Cover);

    public void PostResolved()
    {
        foreach (var info in databaseManager.GetAllInfoByType<TrashObjectInfo>())
            trashPrefabs.Add(info.Prefab, info);
        lootGiver = context.InjectDependenciesTo(new LootGiver());
        offers = context.InjectDependenciesTo(new ForageOffers<TrashObjectData>(
            lootGiver, trash => trash.lootInfo, trash => trash.go!.Transform.Position,
            trash => trash is { enabled: true, isCovered: false } && !pendingTrash.Contains(trash.hash), Pick));
        terrainManager.AddListener<TileEvent>(OnTile, EventContextType.Scene);
        RoomPropertiesMultySync<TrashObjectData>.Start(
            out trashObjSync, context, this, RoomPropPrefix.TrashObject, TrashPreferenceKey, TrashCloudKey);
        context.InjectDependenciesTo(coverage);
    }

    public void PostConstruct(TrashObjectData t)
    {
        if (Find(t) is { } thing)
            thing.SetEnabled(false);
        if (Engine.Rooms.IsMaster && t.info is { } info)
            pickedUpTrash.Add(info.Type, t, info.MaxPickedUpCount, oldest => trashObjSync.Remove(oldest.GetId(), safe: false));
    }

    public void PreDestroy(TrashObjectData t) => Find(t)?.SetEnabled(true);

    public void UpdateExists(TrashObjectData oldT, TrashObjectData newT) { }

    public bool CheckConcurrentRequest(TrashObjectData[]? ts) =>
        ts is not null && Array.TrueForAll(ts, expected => !trashObjSync.GetCache().ContainsKey(expected.GetId()));

    /// <summary>Adds the records. Each of them means that a thing was caught, whatever values it has.</summary>
    public void ExecuteConcurrentRequest(TrashObjectData[] ts) => trashObjSync.AddAll(ts, safe: false);

    protected override void OnUpdate() => coverage.Update();

    protected override void OnPhysicsStep() => offers.Refresh(coordTrashObj);

    protected override void OnDestroyed() => trashObjSync?.Stop();

    private void OnTile(TileEventData tile)
    {
        coordTrashObj.Remove(tile.Coord);
        if (tile.State == TileSate.Removed || tile.Tile?.Objects is not { } objects)
            return;
        var things = new List<TrashObjectData>();
        foreach (var thing in objects.Children)
            if (thing.Template is { } template && trashPrefabs.TryGetValue(template.Name, out var info))
            {
                var data = context.InjectDependenciesTo(new TrashObjectData(info.TrashObjectType, thing, tile.Coord));
                data.SetEnabled(!trashObjSync.GetCache().ContainsKey(data.GetId()));
                things.Add(data);
            }
        coordTrashObj.Add(tile.Coord, things);
        Cover(tile.WorldRect);
    }

    private void Cover(LandRect area)
    {
        coverage.Survey(area);
        foreach (var thing in coordTrashObj.Values.SelectMany(things => things))
            if (thing.go!.Transform.Position is var place && area.Contains(place.X, place.Z))
                thing.SetCovered(coverage.Covers(place, height: 0));
    }

    private TrashObjectData? Find(TrashObjectData record) => coordTrashObj.GetValueOrDefault(record.Coord)?.Find(record.Equals);

    private void Pick(TrashObjectData thing)
    {
        offers.Withdraw(thing);
        pendingTrash.Add(thing.hash);
        trashObjSync.ConcurrentChange([thing], [new(thing) { enabled = false }], _ => pendingTrash.Remove(thing.hash), lootGiver.Ask(
            thing.lootInfo, items => lootGiver.Give(items, thing.go?.Transform.Position ?? playerManager.GetLocalPlayerPosition())));
    }
}
