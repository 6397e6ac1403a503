using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Common.SlowUpdate;
using Drelan.Kesh.Global.Clock;
using Drelan.Kesh.Global.LoadScene;
using Drelan.Kesh.Global.Preferences;
using Drelan.Kesh.Mission.Loot;
using Drelan.Kesh.Mission.Items;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.Kesh.Mission.RoomPropertiesManager;
using Drelan.Kesh.Mission.Sources;
using Drelan.Kesh.Mission.Terrain;
using Drelan.Kesh.Mission.TreesManager;

namespace Drelan.Kesh.Mission.Trash;

[Singleton]
[PostResolveDependency(typeof(ITerrainManager), typeof(ITerrainTreesManager), typeof(IRoomPropertiesManager))]
public sealed class TrashManager : Component, ITrashManager, IPostResolved
{
    /// <summary>Name of the land's variable, and key in the room's table, for the number of the day's layout.</summary>
    public const string TrashSeedExposedVariableName = "TrashSeed";

    /// <summary>Key under which the host saves what was picked up in his world.</summary>
    public const string PicketUpTrashKey = "picketUpTrash";

    private const int Layouts = 7;
    private const float UpdateTime = 0.5f;
    private const float SkyHeight = 100;

    [Inject] private readonly ILoadSceneManager loadSceneManager = null!;
    [Inject] private readonly ITerrainTreesManager terrainTreesManager = null!;
    [Inject] private readonly ITerrainManager terrainManager = null!;
    [Inject] private readonly ITimeManager timeManager = null!;
    [Inject] private readonly IDatabaseManager databaseManager = null!;
    [Inject] private readonly IRoomPropertiesManager roomPropertiesManager = null!;
    [Inject] private readonly ICloudPreferenceManager cloudPreferenceManager = null!;
    [Inject] private readonly IPlayerManager playerManager = null!;
    [Inject] private readonly SceneContext context = null!;

    private readonly Dictionary<TileCoord, List<TrashData>> coordTrash = [];
    private readonly HashSet<int> pendingTrash = [];
    private readonly List<TreeInstanceInfo> found = [];
    private readonly List<RayHit> above = [];
    private RefillQueue<TrashType, TreeSaveData>? pickedUpTrash;
    private ForageOffers<TrashData> offers = null!;
    private LootGiver lootGiver = null!;
    private SlowUpdateProc? interactRefreshProc;
    private EventController<OnTrashEvent, OnTrashEventParameters>? eventController;

    public void PostResolved()
    {
        eventController = new(loadSceneManager, autoUnloadSceneEvents: true);
        terrainTreesManager.AddListener<TerrainExistingTreeEvent>(OnTreeChanged, EventContextType.Scene);
        terrainTreesManager.AddListener<TerrainAwayTreeEvent>(away => NotePicked(away.Data), EventContextType.Scene);
        terrainTreesManager.AddListener<TerrainTreeTileEvent>(OnTile, EventContextType.Scene);
        terrainManager.SetExposedVariable(TrashSeedExposedVariableName, FindSeed());
        lootGiver = context.InjectDependenciesTo(new LootGiver());
        offers = context.InjectDependenciesTo(new ForageOffers<TrashData>(
            lootGiver, trash => trash.lootInfo, trash => trash.info.WorldPosition,
            trash => trash.info is { Enabled: true, IsCovered: false } && !pendingTrash.Contains(trash.info.Hash), Pick));
        if (Engine.Rooms.IsMaster)
            pickedUpTrash = LoadPicked();
        interactRefreshProc = new(() => offers.Refresh(coordTrash), UpdateTime);
    }

    public List<TrashData>? GetTrashByPlayerPosition(float distance, string lootName)
    {
        var player = playerManager.GetLocalPlayerPosition();
        if (!coordTrash.TryGetValue(terrainManager.GetTileCoord(player), out var near) || near.Count == 0)
            return null;
        return near.FindAll(trash =>
            Vector3.Distance(player, trash.info.WorldPosition) <= distance
            && (string.IsNullOrEmpty(lootName) || trash.lootInfo?.LootType == lootName)
            && IsUnderSky(trash.info.WorldPosition));
    }

    public void AddListener<TA>(Action<OnTrashEventParameters> action, EventContextType eventContextType) where TA : OnTrashEvent =>
        eventController!.AddListener<TA>(action, eventContextType);

    public void RemoveListener<TR>(Action<OnTrashEventParameters> action, EventContextType eventContextType) where TR : OnTrashEvent =>
        eventController?.RemoveListener<TR>(action, eventContextType);

    protected override void OnPhysicsStep() => interactRefreshProc?.ProceedOnFixedUpdate();

    /// <summary>
    /// The number of the layout in which things lie on the ground today. It changes each day. Guests use the number of their host.
    /// </summary>
    private int FindSeed()
    {
        if (!Engine.Rooms.IsMaster)
            return roomPropertiesManager.GetProperty<int>(TrashSeedExposedVariableName);
        var seed = (int)(Math.Floor(timeManager.GetCurrentUTCUnix().TotalDays) % Layouts);
        roomPropertiesManager.SetProperty(TrashSeedExposedVariableName, seed, safe: false);
        return seed;
    }

    private RefillQueue<TrashType, TreeSaveData> LoadPicked() => new(
        cloudPreferenceManager.LoadValue(
            PicketUpTrashKey, Enum.GetValues<TrashType>().ToDictionary(type => type, _ => new Queue<TreeSaveData>())),
        tree => tree.TreeTypeId, (a, b) => a.SameAs(b));

    private void OnTile(TerrainTreeTileEventData tile)
    {
        if (tile.State == TileSate.Removed)
        {
            if (coordTrash.Remove(tile.Coord, out var gone))
                gone.ForEach(Leave);
            else
                Engine.Log.Error($"TrashManager: Try to remove nonexistent tile {tile.Coord}", this);
            return;
        }
        found.Clear();
        terrainTreesManager.GetTreesOfType<TrashInfo>(tile.Coord, found);
        if (!coordTrash.TryAdd(tile.Coord, found.ConvertAll(MakeTrash)))
            Engine.Log.Error($"TrashManager: Try to add tile with existing coords {tile.Coord}", this);
    }

    /// <summary>Forgets a thing whose tile was removed. Its changes are no longer reported here, so nothing may wait for them.</summary>
    private void Leave(TrashData trash)
    {
        offers.Withdraw(trash);
        pendingTrash.Remove(trash.info.Hash);
    }

    private TrashData MakeTrash(TreeInstanceInfo tree)
    {
        var info = databaseManager.GetInfo<TrashInfo>(tree.TreeTypeId)!;
        return new(info, tree, databaseManager.GetInfo<LootInfo>(info.LootTypeName));
    }

    private void OnTreeChanged(TerrainExistingTreeEventData changed)
    {
        var tree = changed.Info;
        if (tree.TreeType != typeof(TrashInfo))
            return;
        NotePicked(tree.GetTreeSaveData());
        if (coordTrash.TryGetValue(tree.TerrainCoord, out var near))
            foreach (var trash in near)
                if (trash.info.Hash == tree.Hash)
                    trash.info = tree;
        pendingTrash.Remove(tree.Hash);
    }

    private void Pick(TrashData trash)
    {
        offers.Withdraw(trash);
        pendingTrash.Add(trash.info.Hash);
        terrainTreesManager.SetTree(trash.info with { Enabled = false }, accepted =>
        {
            // If the host has accepted, the thing stays pending until its change is reported.
            if (!accepted)
                pendingTrash.Remove(trash.info.Hash);
        }, lootGiver.Ask(trash.lootInfo, items => TakeLoot(trash, items)));
    }

    private void TakeLoot(TrashData trash, Dictionary<IItemInfo, int> items)
    {
        eventController!.RaiseEvent<OnTrashEvent>(new(trash, items));
        lootGiver.Give(items, trash.info.WorldPosition);
    }

    /// <summary>
    /// Remembers that a thing was picked up. If too many are gone, the first one comes back. Does nothing unless this player is the host.
    /// </summary>
    private void NotePicked(TreeSaveData tree)
    {
        if (!Engine.Rooms.IsMaster || tree.Enabled || !databaseManager.IsInfoType(tree.TreeTypeId, typeof(TrashInfo)))
            return;
        // A guest who has become the host continues with his own saved record.
        pickedUpTrash ??= LoadPicked();
        var info = databaseManager.GetInfo<TrashInfo>(tree.TreeTypeId)!;
        if (pickedUpTrash.Add(info.Type, tree, info.MaxPicketUpCount, oldest => terrainTreesManager.ResetTree(oldest.Hash)))
            cloudPreferenceManager.SaveValue(PicketUpTrashKey, pickedUpTrash.Queues);
    }

    private bool IsUnderSky(Vector3 place)
    {
        above.Clear();
        return Engine.Module<Physics>().RaycastAll(place + Vector3.UnitY * SkyHeight, -Vector3.UnitY, above, SkyHeight - 1) == 0;
    }
}
