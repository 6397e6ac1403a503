using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Common.SlowUpdate;
using Drelan.Kesh.Global.Analytics;
using Drelan.Kesh.Global.LoadScene;
using Drelan.Kesh.Global.Preferences;
using Drelan.Kesh.Mission.Inventory;
using Drelan.Kesh.Mission.Items;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.Kesh.Mission.RoomPropertiesManager;
using Drelan.Kesh.Mission.Terrain;

namespace Drelan.Kesh.Mission.Sources;

[Singleton]
[PostResolveDependency(
    typeof(IPreferenceManager), typeof(IRoomPropertiesManager), typeof(ITerrainManager), typeof(IPlayerManager), typeof(ILoadSceneManager))]
public sealed class NotRefreshableSourcesManager : Component, INotRefreshableSourcesManager, IPostResolved
{
    /// <summary>
    /// Key of the record of all damaged stones, in the room's table and in the host's save. Only the host writes the record; guests ask him
    /// for each block.
    /// </summary>
    public const string NotRefreshableSourcesStatePreferenceKey = "NotRefreshableSourcesState";

    /// <summary>
    /// How many new records a broken block counts as for a guest's allowance. Stones never refill, so a tampered game must not break more
    /// of them in the long run than a player with a pickaxe can.
    /// </summary>
    private const int BlockRecords = 15;

    /// <summary>How far from a stone its pieces land, in metres.</summary>
    private const float ScatterRadius = 3;

    [Inject] private readonly ILoadSceneManager loadSceneManager = null!;
    [Inject] private readonly IPreferenceManager preferenceManager = null!;
    [Inject] private readonly IRoomPropertiesManager roomPropertiesManager = null!;
    [Inject] private readonly ITerrainManager terrainManager = null!;
    [Inject] private readonly IPlayerManager playerManager = null!;
    [Inject] private readonly IDatabaseManager databaseManager = null!;
    [Inject] private readonly IWorldInventoryManager worldInventoryManager = null!;
    [Inject] private readonly SceneContext context = null!;

    private readonly StoneRenderer stoneRenderer = new();
    private readonly List<SourceUnit> near = [];
    private NotRefreshableSourcesState state = new();
    private HostRequests requests = null!;
    private StoneOffer offer = null!;
    private SlowUpdateProc? search;
    private AnalyticsCounter stoneCounter = null!;
    private EventController<OnNotRefreshableSourcesCollectionEvent, OnNotRefreshableSourcesCollectionEventParameters>?
        sourceCollectionEventController;
    private EventController<OnNotRefreshableSourcesEvent, OnNotRefreshableSourcesEventParameters>? eventController;

    /// <summary>The square of the distance in metres within which stones are searched for.</summary>
    public float SourceSearchRadius { get; set; } = 5;

    public void PostResolved()
    {
        sourceCollectionEventController = new(loadSceneManager, autoUnloadSceneEvents: true);
        eventController = new(loadSceneManager, autoUnloadSceneEvents: true);
        stoneCounter = context.InjectDependenciesTo(new AnalyticsCounter(AnalyticsEventType.GP_HT_STN, [1, 5, 10, 20, 50]));
        offer = context.InjectDependenciesTo(new StoneOffer(Gather));
        roomPropertiesManager.AddListener<OnRoomPropertiesUpdateEvent>(OnRoomChanged, EventContextType.Scene);
        requests = context.InjectDependenciesTo(new HostRequests(NotRefreshableSourcesStatePreferenceKey, this, TakeBlock));
        Engine.Rooms.AddTarget(requests);
        Load();
        search = new(FindNearest, 1);
    }

    public void RegisterSource(NotRefreshableSource source)
    {
        if (terrainManager.GetTile(source.Transform.Position) is null)
            return;
        Show(stoneRenderer.Register(source));
    }

    public void OnSourceDestroy(NotRefreshableSource source) => stoneRenderer.Forget(source);

    public void AddListener<TA>(Action<OnNotRefreshableSourcesCollectionEventParameters> action, EventContextType eventContextType)
        where TA : OnNotRefreshableSourcesCollectionEvent => sourceCollectionEventController!.AddListener<TA>(action, eventContextType);

    public void RemoveListener<TR>(Action<OnNotRefreshableSourcesCollectionEventParameters> action, EventContextType eventContextType)
        where TR : OnNotRefreshableSourcesCollectionEvent => sourceCollectionEventController?.RemoveListener<TR>(action, eventContextType);

    public void AddListener<TA>(Action<OnNotRefreshableSourcesEventParameters> action, EventContextType eventContextType)
        where TA : OnNotRefreshableSourcesEvent => eventController!.AddListener<TA>(action, eventContextType);

    public void RemoveListener<TR>(Action<OnNotRefreshableSourcesEventParameters> action, EventContextType eventContextType)
        where TR : OnNotRefreshableSourcesEvent => eventController?.RemoveListener<TR>(action, eventContextType);

    protected override void OnUpdate() => search?.ProceedOnFixedUpdate();

    protected override void OnDestroyed() => Engine.Rooms.RemoveTarget(requests);

    private void Load()
    {
        if (requests.IsHosted)
        {
            state = preferenceManager.LoadValue(NotRefreshableSourcesStatePreferenceKey, new NotRefreshableSourcesState()).Copy();
            Save();
        }
        else
            state = roomPropertiesManager.GetProperty<NotRefreshableSourcesState>(NotRefreshableSourcesStatePreferenceKey)?.Copy() ?? new();
    }

    private void Save()
    {
        state.lastChangeActor = Engine.Rooms.LocalPlayer.ActorNumber;
        preferenceManager.SaveValue(NotRefreshableSourcesStatePreferenceKey, state.Copy());
        roomPropertiesManager.SetProperty(NotRefreshableSourcesStatePreferenceKey, state.Copy(), safe: false);
    }

    private void OnRoomChanged(OnRoomPropertiesUpdateEventParameters changed)
    {
        if (requests.IsHosted
            || changed.properties.GetValueOrDefault(NotRefreshableSourcesStatePreferenceKey) is not NotRefreshableSourcesState shared)
            return;
        foreach (var (id, stone) in shared.notRefreshableSources)
            if (!(state.BlocksOf(id) <= stone.blocksCount))
            {
                state.notRefreshableSources[id] = stone;
                Show(id);
            }
    }

    /// <summary>Takes one block of a stone for the player who has broken it. Returns false if none is left. Called on the host.</summary>
    private bool TakeBlock(RoomPlayer player, object?[] request)
    {
        // The host may be far away from the stone, and then only knows the kind that the player has sent.
        if (request is not [int stone, string told] || (stoneRenderer.KindOf(stone) ?? told) is not { } kind
            || !databaseManager.IsInfoType(kind, typeof(NotRefreshableSourceInfo))
            || (state.BlocksOf(stone) ?? databaseManager.GetInfo<NotRefreshableSourceInfo>(kind)!.BlocksCount) is not (> 0 and var blocks)
            || !player.MayAdd(BlockRecords))
            return false;
        state.notRefreshableSources[stone] = new() { blocksCount = blocks - 1 };
        Show(stone);
        Save();
        return true;
    }

    private void Show(int id)
    {
        if (state.BlocksOf(id) is { } left
            && stoneRenderer.KindOf(id) is { } kind
            && databaseManager.GetInfo<NotRefreshableSourceInfo>(kind) is { } info)
            stoneRenderer.Show(id, left / (float)info.BlocksCount);
    }

    private void FindNearest()
    {
        near.Clear();
        SourceUnit? nearest = null;
        if (playerManager.GetLocalPlayer() is { } player && !player.IsSpirit())
        {
            var position = playerManager.GetLocalPlayerPosition();
            stoneRenderer.Grid.CollectAround(position, near);
            var best = SourceSearchRadius;
            foreach (var unit in near)
                if (unit.Source.IsAlive() && state.BlocksOf(unit.Guid) != 0
                    && Vector3.DistanceSquared(position, unit.WorldPosition) is var distance
                    && distance < best
                    && distance < SizeOf(unit.Source))
                    (nearest, best) = (unit, distance);
        }
        offer.Select(nearest, nearest is null ? null : databaseManager.GetInfo<NotRefreshableSourceInfo>(nearest.Source!.SourceName));
    }

    /// <summary>The square of half the stone's diagonal, in metres. The player has to stand nearer than that to break the stone.</summary>
    private static float SizeOf(NotRefreshableSource source)
    {
        if (source.SceneObject.GetBelow<MeshRenderer>() is not { } renderer)
            return 0;
        var (low, high) = renderer.LocalBounds;
        return ((high - low) * renderer.Transform.Scale / 2).LengthSquared();
    }

    private void Gather(SourceUnit stone, NotRefreshableSourceInfo info)
    {
        if (playerManager.GetLocalPlayer() is not { IsCollecting: false } player
            || databaseManager.GetInfo(info.NeededToolType) is not ToolItemInfo { CollectAction: not null } tool)
            return;
        var steps = RefreshableSourcesManager.StepsOf(info.BlockDurability, tool);
        offer.SetGathering(true);
        player.BeginCollectState(
            stone.WorldPosition, tool, Math.Max(1, (int)MathF.Ceiling(info.BlockDurability / tool.HarvestDamage)),
            () => BreakBlock(stone, info),
            step => sourceCollectionEventController!.RaiseEvent<OnNotRefreshableSourcesCollectionEvent>(new(info, 1 - step / (float)steps)),
            () => offer.SetGathering(false));
    }

    private void BreakBlock(SourceUnit stone, NotRefreshableSourceInfo info)
    {
        sourceCollectionEventController!.RaiseEvent<OnNotRefreshableSourcesCollectionEvent>(new(info, DurabilityPercent: 0));
        var count = Random.Shared.Next(info.ResourceCountPerBlockMin, info.ResourceCountPerBlockMax + 1);
        requests.Ask([stone.Guid, info.GetName()], Answered, new()
        {
            wanted = { [info.ResourceType] = count },
            Receive = () => Drop(stone.WorldPosition, info, count),
        });

        void Answered(bool isBroken)
        {
            if (isBroken)
            {
                stoneCounter.Event(1, EventProcessType.Sum);
                eventController!.RaiseEvent<OnNotRefreshableSourcesEvent>(new(info));
            }
            if (state.BlocksOf(stone.Guid) == 0)
                offer.Select(null, null);
            offer.SetGathering(false);
        }
    }

    private void Drop(Vector3 stone, NotRefreshableSourceInfo info, int count)
    {
        if (databaseManager.GetInfo<IItemInfo>(info.ResourceType) is not { } item)
            return;
        var direction = Random.Shared.NextSingle() * MathF.Tau;
        var place =
            stone + new Vector3(MathF.Cos(direction), 0, MathF.Sin(direction)) * ScatterRadius * MathF.Sqrt(Random.Shared.NextSingle());
        worldInventoryManager.AddToTerrain(item, count, place, Quaternion.Identity);
    }
}
