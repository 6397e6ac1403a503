using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Common.Kit;
using Drelan.Kesh.Global.Analytics;
using Drelan.Kesh.Global.LoadScene;
using Drelan.Kesh.Global.Localization;
using Drelan.Kesh.Global.Preferences;
using Drelan.Kesh.Mission.CommonGameUI;
using Drelan.Kesh.Mission.CommonGameUI.InteractMenu;
using Drelan.Kesh.Mission.Inventory;
using Drelan.Kesh.Mission.Items;
using Drelan.Kesh.Mission.Loot;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.Kesh.Mission.RoomPropertiesManager;
using Drelan.Kesh.Mission.SpiritManager;
using Drelan.Kesh.Mission.Terrain;
using Drelan.Kesh.Mission.TreesManager;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Mission.Sources;

[Singleton]
[PostResolveDependency(
    typeof(IPreferenceManager), typeof(ITerrainTreesManager), typeof(IInventoryManager), typeof(IRoomPropertiesManager),
    typeof(ILoadSceneManager))]
public sealed class RefreshableSourcesManager : Component, IRefreshableSourcesManager, IPostResolved
{
    /// <summary>Key under which the host saves the empty sources of his world.</summary>
    public const string PicketUpRefreshableSourceKey = "picketUpRefreshable";

    [Inject] private readonly ILoadSceneManager loadSceneManager = null!;
    [Inject] private readonly ICloudPreferenceManager cloudPreferenceManager = null!;
    [Inject] private readonly ITerrainManager terrainManager = null!;
    [Inject] private readonly ITerrainTreesManager terrainTreesManager = null!;
    [Inject] private readonly IDatabaseManager databaseManager = null!;
    [Inject] private readonly IInventoryManager inventoryManager = null!;
    [Inject] private readonly IPlayerManager playerManager = null!;
    [Inject] private readonly ISpiritManager spiritManager = null!;
    [Inject] private readonly ILocalizationManager localizationManager = null!;
    [Inject] private readonly ICommonGameView commonGameView = null!;
    [Inject] private readonly SceneContext context = null!;

    private readonly Dictionary<TileCoord, List<RefreshableSourceData>> sources = [];
    private readonly HashSet<int> pending = [];
    private readonly List<TreeInstanceInfo> found = [];

    /// <summary>The source from which the player is gathering with a tool. Null if he isn't at work.</summary>
    private RefreshableSourceData? sourceInWork;
    private NearbyInteractions<RefreshableSourceData> offers = null!;
    private LootGiver lootGiver = null!;
    private AnalyticsCounter treeCounter = null!;
    private RefillQueue<string, TreeSaveData>? emptied;
    private EventController<OnRefreshableSourcesCollectionEvent, OnRefreshableSourcesCollectionEventParameters>?
        sourceCollectionEventController;
    private EventController<OnRefreshableSourcesEvent, OnRefreshableSourcesEventParameters>? eventController;

    public void PostResolved()
    {
        sourceCollectionEventController = new(loadSceneManager, autoUnloadSceneEvents: true);
        eventController = new(loadSceneManager, autoUnloadSceneEvents: true);
        offers = new(commonGameView, MakeOption);
        lootGiver = context.InjectDependenciesTo(new LootGiver());
        treeCounter = context.InjectDependenciesTo(new AnalyticsCounter(AnalyticsEventType.GP_HT_TREE, [1, 5, 10, 20, 50]));
        terrainTreesManager.AddListener<TerrainExistingTreeEvent>(OnTreeChanged, EventContextType.Scene);
        terrainTreesManager.AddListener<TerrainAwayTreeEvent>(away => NoteEmptied(away.Data), EventContextType.Scene);
        terrainTreesManager.AddListener<TerrainTreeTileEvent>(OnTile, EventContextType.Scene);
        // Another tool in the hand changes the options. Remove them all; the next physics step offers them again.
        inventoryManager.AddListener<OnInventoryItemEvent>(_ => offers.WithdrawAll(), EventContextType.Scene);
    }

    public void AddListener<TA>(Action<OnRefreshableSourcesCollectionEventParameters> action, EventContextType eventContextType)
        where TA : OnRefreshableSourcesCollectionEvent => sourceCollectionEventController!.AddListener<TA>(action, eventContextType);

    public void RemoveListener<TR>(Action<OnRefreshableSourcesCollectionEventParameters> action, EventContextType eventContextType)
        where TR : OnRefreshableSourcesCollectionEvent => sourceCollectionEventController?.RemoveListener<TR>(action, eventContextType);

    public void AddListener<TA>(Action<OnRefreshableSourcesEventParameters> action, EventContextType eventContextType)
        where TA : OnRefreshableSourcesEvent => eventController!.AddListener<TA>(action, eventContextType);

    public void RemoveListener<TR>(Action<OnRefreshableSourcesEventParameters> action, EventContextType eventContextType)
        where TR : OnRefreshableSourcesEvent => eventController?.RemoveListener<TR>(action, eventContextType);

    protected override void OnPhysicsStep()
    {
        if (playerManager.GetLocalPlayer() is not { } player)
            return;
        if (spiritManager.GetActive() != WorldType.Real)
        {
            // A spirit can't gather. Without this, the options that were offered to the body would follow him through the forest.
            offers.WithdrawAll();
            return;
        }
        var (position, tileSize, isFighting) =
            (playerManager.GetLocalPlayerPosition(), terrainManager.GetTileSize().X, player.IsCombatStance());
        foreach (var (tile, near) in sources)
            if (NearbyInteractions<RefreshableSourceData>.IsNear(position, tile, tileSize))
                foreach (var source in near)
                    if (source.treeInfo is { IsFull: true, IsCovered: false }
                        && NearbyInteractions<RefreshableSourceData>.IsNear(position, source.treeInfo.WorldPosition)
                        && !(isFighting && NeedsTool(source)) && !pending.Contains(source.treeInfo.Hash))
                        offers.Offer(source);
        offers.Settle();
    }

    private static bool NeedsTool(RefreshableSourceData source) => source.sourceInfo.RequiredToolType != ToolType.None;

    private void OnTile(TerrainTreeTileEventData tile)
    {
        if (tile.State == TileSate.Removed)
        {
            if (sources.Remove(tile.Coord, out var gone))
                gone.ForEach(offers.Withdraw);
            else
                Engine.Log.Error($"Refreshable sources: tile {tile.Coord} was removed, but never added", this);
            return;
        }
        found.Clear();
        terrainTreesManager.GetTreesOfType<RefreshableSourceInfo>(tile.Coord, found);
        if (!sources.TryAdd(tile.Coord, [.. found.Select(MakeSource)]))
            Engine.Log.Error($"Refreshable sources: tile {tile.Coord} was added twice", this);
    }

    private RefreshableSourceData MakeSource(TreeInstanceInfo tree)
    {
        var info = databaseManager.GetInfo<RefreshableSourceInfo>(tree.TreeTypeId)!;
        return new(tree, info, databaseManager.GetInfo<LootInfo>(info.LootType));
    }

    private void OnTreeChanged(TerrainExistingTreeEventData changed)
    {
        var tree = changed.Info;
        if (tree.TreeType != typeof(RefreshableSourceInfo))
            return;
        NoteEmptied(tree.GetTreeSaveData());
        if (sources.TryGetValue(tree.TerrainCoord, out var near))
            foreach (var source in near)
                if (source.treeInfo.Hash == tree.Hash)
                    source.treeInfo = tree;
        // A friend has emptied the source first.
        if (sourceInWork is { treeInfo.IsFull: false })
            playerManager.GetLocalPlayer()?.InterruptCollectState();
    }

    private InteractOptionData MakeOption(RefreshableSourceData source)
    {
        var isAvailable = !NeedsTool(source) || inventoryManager.GetEquippedTool()?.ToolType == source.sourceInfo.RequiredToolType;
        var tool = ToolFor(source);
        var icon = (tool ?? lootGiver.FirstItem(source.lootInfo))?.GetIcon();
        return new()
        {
            OptionName = NeedsTool(source) ? InteractOptionName.Harvest : InteractOptionName.Empty,
            Told = () => !NeedsTool(source) ? $" {localizationManager.Translate(source.sourceInfo.Title)}"
                : isAvailable ? "" : localizationManager.TellMissing(tool, inventoryManager,
                    item => databaseManager.GetInfo(item) is ToolItemInfo owned && owned.ToolType == source.sourceInfo.RequiredToolType),
            IsAvailable = isAvailable,
            CustomIcon = icon is null ? null : Icons.Get(icon),
            Place = source.treeInfo.WorldPosition,
            InteractionType = InteractionType.Harvest,
            Callback = _ => Gather(source),
            CallbackData = [source],
        };
    }

    /// <summary>The simplest tool of the type that the source needs; null if it needs none.</summary>
    private IItemInfo? ToolFor(RefreshableSourceData source)
    {
        var tool = source.sourceInfo.RequiredToolType switch
        {
            ToolType.Axe => WeaponType.StoneAxe,
            ToolType.Pickaxe => WeaponType.Pick,
            ToolType.Knife => WeaponType.StoneKnife,
            _ => "",
        };
        return databaseManager.FindInfo<IItemInfo>(tool);
    }

    private void Gather(RefreshableSourceData source)
    {
        if (!source.treeInfo.IsFull || playerManager.GetLocalPlayer() is not { IsCollecting: false } player)
            return;
        var (tool, steps) = (default(ToolItemInfo), 1);
        if (NeedsTool(source))
        {
            tool = inventoryManager.GetEquippedTool();
            if (tool?.CollectAction is null || tool.ToolType != source.sourceInfo.RequiredToolType)
                return;
            steps = StepsOf(source.sourceInfo.BlockDurability, tool);
        }
        sourceInWork = source;
        player.BeginCollectState(
            source.treeInfo.WorldPosition, tool, steps, () => Pick(source, steps), step => TellStep(source, step, steps),
            interruptCallback: () => sourceInWork = null);
    }

    /// <summary>How many steps the work takes with a tool: a whole number, and at least one.</summary>
    internal static int StepsOf(float durability, ToolItemInfo tool) => Math.Max(1, (int)MathF.Floor(durability / tool.HarvestDamage));

    private void TellStep(RefreshableSourceData source, int step, int steps) =>
        sourceCollectionEventController!.RaiseEvent<OnRefreshableSourcesCollectionEvent>(new(source.sourceInfo, 1 - step / (float)steps));

    private void Pick(RefreshableSourceData source, int steps)
    {
        sourceInWork = null;
        TellStep(source, steps, steps);
        if (!source.treeInfo.IsFull)
            return;
        offers.Withdraw(source);
        var id = source.treeInfo.Hash;
        pending.Add(id);
        terrainTreesManager.SetTree(source.treeInfo with { IsFull = false }, _ => pending.Remove(id),
            lootGiver.Ask(source.lootInfo, items => TakeLoot(source, items)));
    }

    private void TakeLoot(RefreshableSourceData source, Dictionary<IItemInfo, int> items)
    {
        if (source.sourceInfo.RequiredToolType == ToolType.Axe)
            treeCounter.Event(1, EventProcessType.Sum);
        eventController!.RaiseEvent<OnRefreshableSourcesEvent>(new(source.sourceInfo, items));
        lootGiver.Give(items, source.treeInfo.WorldPosition);
    }

    /// <summary>
    /// Remembers that a source is empty. If too many are, the one that was emptied first refills. Does nothing unless this player is the
    /// host.
    /// </summary>
    private void NoteEmptied(TreeSaveData tree)
    {
        if (!Engine.Rooms.IsMaster
            || tree.IsFull
            || tree.IsVoid()
            || !databaseManager.IsInfoType(tree.TreeTypeId, typeof(RefreshableSourceInfo)))
            return;
        emptied ??= new(cloudPreferenceManager.LoadValue(PicketUpRefreshableSourceKey, new Dictionary<string, Queue<TreeSaveData>>()),
            source => source.TreeTypeId, (a, b) => a.SameAs(b));
        var limit = databaseManager.GetInfo<RefreshableSourceInfo>(tree.TreeTypeId)!.InactiveSourcesLimit;
        if (emptied.Add(tree.TreeTypeId, tree, limit, oldest => terrainTreesManager.ResetTree(oldest.Hash)))
            cloudPreferenceManager.SaveValue(PicketUpRefreshableSourceKey, emptied.Queues);
    }
}
