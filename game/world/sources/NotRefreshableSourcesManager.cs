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
    /// Names the record of all damaged stones, in the room and in the host's save. A guest writes down what he knows under this with
    /// a slash and his number, and the host takes it over.
    /// </summary>
    public const string NotRefreshableSourcesStatePreferenceKey = "NotRefreshableSourcesState";

    /// <summary>Metres from a stone at which its pieces land.</summary>
    private const float Scatter = 3;

    [Inject] private readonly ILoadSceneManager loadSceneManager = null!;
    [Inject] private readonly IPreferenceManager preferenceManager = null!;
    [Inject] private readonly IRoomPropertiesManager roomPropertiesManager = null!;
    [Inject] private readonly ITerrainManager terrainManager = null!;
    [Inject] private readonly IPlayerManager playerManager = null!;
    [Inject] private readonly IDatabaseManager databaseManager = null!;
    [Inject] private readonly IWorldInventoryManager worldInventoryManager = null!;
    [Inject] private readonly SceneContext context = null!;

    private readonly StoneLooks looks = new();
    private readonly List<SourceUnit> near = [];
    private NotRefreshableSourcesState state = new();
    private StoneOffer offer = null!;
    private SlowUpdateProc? search;
    private AnalyticsCounter stoneCounter = null!;
    private EventController<OnNotRefreshableSourcesCollectionEvent, OnNotRefreshableSourcesCollectionEventParameters>? sourceCollectionEventController;
    private EventController<OnNotRefreshableSourcesEvent, OnNotRefreshableSourcesEventParameters>? eventController;

    /// <summary>Stones are looked for within the root of this, in metres.</summary>
    public float SourceSearchRadius { get; set; } = 5;

    public void PostResolved()
    {
        sourceCollectionEventController = new(loadSceneManager, autoUnloadSceneEvents: true);
        eventController = new(loadSceneManager, autoUnloadSceneEvents: true);
        stoneCounter = context.InjectDependenciesTo(new AnalyticsCounter(AnalyticsEventType.GP_HT_STN, [1, 5, 10, 20, 50]));
        offer = context.InjectDependenciesTo(new StoneOffer(Gather));
        roomPropertiesManager.AddListener<OnRoomPropertiesUpdateEvent>(OnRoomChanged, EventContextType.Scene);
        Load();
        search = new(FindNearest, 1);
    }

    public void RegisterSource(NotRefreshableSource source)
    {
        if (terrainManager.GetTile(source.Transform.Position) is null)
            return;
        Show(looks.Register(source));
    }

    public void OnSourceDestroy(NotRefreshableSource source) => looks.Forget(source);

    public void AddListener<TA>(Action<OnNotRefreshableSourcesCollectionEventParameters> action, EventContextType eventContextType)
        where TA : OnNotRefreshableSourcesCollectionEvent => sourceCollectionEventController!.AddListener<TA>(action, eventContextType);

    public void RemoveListener<TR>(Action<OnNotRefreshableSourcesCollectionEventParameters> action, EventContextType eventContextType)
        where TR : OnNotRefreshableSourcesCollectionEvent => sourceCollectionEventController?.RemoveListener<TR>(action, eventContextType);

    public void AddListener<TA>(Action<OnNotRefreshableSourcesEventParameters> action, EventContextType eventContextType)
        where TA : OnNotRefreshableSourcesEvent => eventController!.AddListener<TA>(action, eventContextType);

    public void RemoveListener<TR>(Action<OnNotRefreshableSourcesEventParameters> action, EventContextType eventContextType)
        where TR : OnNotRefreshableSourcesEvent => eventController?.RemoveListener<TR>(action, eventContextType);

    protected override void OnUpdate() => search?.ProceedOnFixedUpdate();

    private void Load()
    {
        if (!Engine.Rooms.IsMaster)
        {
            state = roomPropertiesManager.GetProperty<NotRefreshableSourcesState>(NotRefreshableSourcesStatePreferenceKey)?.Copy() ?? new();
            return;
        }
        state = preferenceManager.LoadValue(NotRefreshableSourcesStatePreferenceKey, new NotRefreshableSourcesState()).Copy();
        Save(toRoom: true, safe: false);
    }

    /// <summary>Writes down what this client knows; the host keeps it between games.</summary>
    private void Save(bool toRoom, bool safe = true)
    {
        var isMaster = Engine.Rooms.IsMaster;
        state.lastChangeActor = Engine.Rooms.LocalPlayer.ActorNumber;
        if (isMaster)
            preferenceManager.SaveValue(NotRefreshableSourcesStatePreferenceKey, state.Copy());
        if (toRoom)
            roomPropertiesManager.SetProperty(
                isMaster ? NotRefreshableSourcesStatePreferenceKey : $"{NotRefreshableSourcesStatePreferenceKey}/{state.lastChangeActor}",
                state.Copy(), safe);
    }

    /// <summary>Of two counts for one stone the smaller is true, whoever has it.</summary>
    private void OnRoomChanged(OnRoomPropertiesUpdateEventParameters changed)
    {
        var isChanged = false;
        foreach (var (key, value) in changed.properties)
            if (key.StartsWith(NotRefreshableSourcesStatePreferenceKey, StringComparison.Ordinal)
                && value is NotRefreshableSourcesState shared && shared.lastChangeActor != Engine.Rooms.LocalPlayer.ActorNumber)
                isChanged |= TakeOver(shared);
        if (isChanged)
            Save(toRoom: Engine.Rooms.IsMaster);
    }

    private bool TakeOver(NotRefreshableSourcesState shared)
    {
        var isChanged = false;
        foreach (var (id, stone) in shared.notRefreshableSources)
            if (!(state.BlocksOf(id) <= stone.blocksCount))
            {
                state.notRefreshableSources[id] = stone;
                isChanged = true;
                Show(id);
            }
        return isChanged;
    }

    private void Show(int id)
    {
        if (state.BlocksOf(id) is { } left && looks.KindOf(id) is { } kind && databaseManager.GetInfo<NotRefreshableSourceInfo>(kind) is { } info)
            looks.Show(id, left / (float)info.BlocksCount);
    }

    private void FindNearest()
    {
        near.Clear();
        SourceUnit? nearest = null;
        if (playerManager.GetLocalPlayer() is { } player && !player.IsSpirit())
        {
            var position = playerManager.GetLocalPlayerPosition();
            looks.Grid.CollectAround(position, near);
            var best = SourceSearchRadius;
            foreach (var unit in near)
                if (unit.Source.IsAlive() && state.BlocksOf(unit.Guid) != 0
                    && Vector3.DistanceSquared(position, unit.WorldPosition) is var distance && distance < best && distance < SizeOf(unit.Source))
                    (nearest, best) = (unit, distance);
        }
        offer.Select(nearest, nearest is null ? null : databaseManager.GetInfo<NotRefreshableSourceInfo>(nearest.Source!.SourceName));
    }

    /// <summary>Half its diagonal, squared: one has to stand at the stone.</summary>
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
        stoneCounter.Event(1, EventProcessType.Sum);
        eventController!.RaiseEvent<OnNotRefreshableSourcesEvent>(new(info));
        var left = Math.Max(0, (state.BlocksOf(stone.Guid) ?? info.BlocksCount) - 1);
        state.notRefreshableSources[stone.Guid] = new() { blocksCount = left };
        Show(stone.Guid);
        Save(toRoom: true);
        Drop(stone.WorldPosition, info);
        if (left == 0)
            offer.Select(null, null);
        offer.SetGathering(false);
    }

    private void Drop(Vector3 stone, NotRefreshableSourceInfo info)
    {
        if (databaseManager.GetInfo<IItemInfo>(info.ResourceType) is not { } item)
            return;
        var direction = Random.Shared.NextSingle() * MathF.Tau;
        var place = stone + new Vector3(MathF.Cos(direction), 0, MathF.Sin(direction)) * Scatter * MathF.Sqrt(Random.Shared.NextSingle());
        worldInventoryManager.AddToTerrain(
            item, Random.Shared.Next(info.ResourceCountPerBlockMin, info.ResourceCountPerBlockMax + 1), place, Quaternion.Identity);
    }
}
