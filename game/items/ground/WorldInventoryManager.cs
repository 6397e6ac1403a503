using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Common.Pool;
using Drelan.Kesh.Common.SlowUpdate;
using Drelan.Kesh.Global.Clock;
using Drelan.Kesh.Global.LoadScene;
using Drelan.Kesh.Mission.Building;
using Drelan.Kesh.Mission.Items;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.Kesh.Mission.RoomPropertiesManager;

namespace Drelan.Kesh.Mission.Inventory;

[Singleton]
[PostResolveDependency(typeof(IRoomPropertiesManager), typeof(IInventoryManager), typeof(ILoadSceneManager))]
public sealed class WorldInventoryManager : Component, IWorldInventoryManager, IRoomPropertiesSynchronizer<LootItem>
{
    private const string WorldInventoryPreferenceKey = "world-inventory";
    private const int MostRequested = RoomPropertiesMultySync<LootItem>.MostRequested;

    /// <summary>How far above or below the ground a stack may lie, in metres.</summary>
    private const float MaxGap = 0.01f;

    /// <summary>
    /// Expired stacks are removed every second. If more than this many milliseconds have passed since the last time, the game was not
    /// running, the device has slept, or its clock was set.
    /// </summary>
    private const long LongestPause = 60_000;

    [Inject] private readonly SceneContext context = null!;
    [Inject] private readonly IPlayerManager playerManager = null!;
    [Inject] private readonly IPoolManager poolManager = null!;
    [Inject] private readonly IDatabaseManager databaseManager = null!;
    [Inject] private readonly IInventoryManager inventoryManager = null!;
    [Inject] private readonly ITimeManager timeManager = null!;
    [Inject] private readonly ILoadSceneManager loadSceneManager = null!;

    /// <summary>The stacks that are shown on this client. A list, as every physics step iterates over it.</summary>
    private readonly List<LootItem> shown = [];

    /// <summary>Ids of the stacks that the player has asked for. They are not offered again until the host has answered.</summary>
    private readonly HashSet<string> asked = [];
    private readonly SlowUpdateProc slowUpdate;

    /// <summary>When expired stacks were last removed, in milliseconds of the server's time. 0 if the world has just opened.</summary>
    private long lastCheck;

    /// <summary>Index of the shown stack that <see cref="DropNext"/> has checked last.</summary>
    private int next;

    private ItemGround ground = null!;
    private LootOffers offers = null!;
    private RoomPropertiesMultySync<LootItem>? lootSync;
    private EventController<OnLootEvent, OnLootEventParameters>? eventController;

    public WorldInventoryManager() => slowUpdate = new(DeleteOldLoots, 1);

    /// <summary>Names of the layers on which items can lie.</summary>
    public IReadOnlyList<string> GroundLayers { get; set; } = [Layers.Default, GameLayers.Terrain];

    /// <summary>Height of the water in the world, on which items float.</summary>
    public float WaterLevel { get; set; } = float.MinValue;

    /// <summary>Template for items on the ground that have none of their own.</summary>
    public string DefaultLoot { get; set; } = "";

    /// <summary>Seconds until a stack on the ground is removed. They begin anew whenever the world is opened.</summary>
    public float LootLiveSec { get; set; } = 100;

    /// <summary>How far from the place of a drop its stacks lie if there are several, in metres.</summary>
    public float SpawnRange { get; set; } = 2;

    /// <summary>Horizontal distance within which the player can pick up stacks, in metres.</summary>
    public float PickupRange { get; set; } = 2;

    private IEnumerable<LootItem> Stacks => lootSync?.GetCache().Values ?? [];

    public void PostResolved()
    {
        eventController = new(loadSceneManager, autoUnloadSceneEvents: true);
        ground = new(Engine, GroundLayers, WaterLevel);
        offers = context.InjectDependenciesTo(new LootOffers(Pickup));
        RoomPropertiesMultySync<LootItem>.Start(
            out lootSync, context, this, RoomPropPrefix.WorldInventory, WorldInventoryPreferenceKey, WorldInventoryPreferenceKey);
    }

    public void AddListener<TA>(Action<OnLootEventParameters> action, EventContextType eventContextType) where TA : OnLootEvent =>
        eventController!.AddListener<TA>(action, eventContextType);

    public void RemoveListener<TR>(Action<OnLootEventParameters> action, EventContextType eventContextType) where TR : OnLootEvent =>
        eventController?.RemoveListener<TR>(action, eventContextType);

    public List<string> Add(IItemInfo itemInfo, int count, Vector3 place, Quaternion rotation)
    {
        var stacks = new List<LootItem>();
        var max = inventoryManager.GetMaxStackSize(itemInfo);
        for (var left = count; left > 0; left -= max)
            stacks.Add(new()
            {
                itemName = itemInfo.GetName(),
                count = Math.Min(max, left),
                position = place + (max < count ? DrelanUtils.RandomPointOnCircleEdge(SpawnRange) : Vector3.Zero),
                rotation = rotation,
            });
        foreach (var some in stacks.Chunk(MostRequested))
            lootSync!.ConcurrentChange([], some, null, new() { given = { [itemInfo.GetName()] = some.Sum(stack => stack.count) } });
        return [.. stacks.Select(stack => stack.id)];
    }

    public List<string> AddToTerrain(IItemInfo itemInfo, int count, Vector3 place, Quaternion rotation) =>
        Add(itemInfo, count, ground.Below(place), rotation);

    public List<string> AddToTerrain(string itemTypeId, int count) =>
        databaseManager.GetInfo<IItemInfo>(itemTypeId) is { } item
            ? AddToTerrain(item, count, playerManager.GetLocalPlayerPosition(),
                playerManager.GetLocalPlayerTransform()?.Rotation ?? Quaternion.Identity)
            : [];

    public List<string> AddAll(IDictionary<IItemInfo, int> items, Vector3 place, Quaternion rotation) =>
        [.. items.SelectMany(pair => Add(pair.Key, pair.Value, place, rotation))];

    public List<string> AddAllToTerrain(IDictionary<IItemInfo, int> items, Vector3 place, Quaternion rotation) =>
        AddAll(items, ground.Below(place), rotation);

    public void RemoveAll(IDictionary<string, int> idAndCount)
    {
        foreach (var (id, count) in idAndCount)
            Remove(id, count);
    }

    public void RemoveAll() => lootSync!.RemoveAll([.. Stacks.Select(stack => stack.id)], false);

    public void Remove(string id, int count)
    {
        if (GetLoot(id) is not null)
            lootSync!.Remove(id, false);
    }

    public void ReDropItems(Bounds bounds)
    {
        var box = bounds.Grown(0.1f);
        foreach (var expected in Stacks.Where(stack => box.Contains(stack.position)).ToArray().Chunk(MostRequested))
            ConcurrentChange(expected,
                [.. expected.Select(stack => new LootItem(stack) { position = ground.Below(stack.position, box) })], null);
    }

    public void FollowGround(in LandRect area)
    {
        for (var i = shown.Count - 1; i >= 0; i--)
            if (area.Contains(shown[i].position.X, shown[i].position.Z))
                Drop(shown[i]);
    }

    public void Pickup(LootItem lootItem) => Take([lootItem]);

    public void Take(IReadOnlyList<LootItem> stacks, int slot = -1)
    {
        // Plan on a copy of the inventory. It may change until the host has agreed: what no longer fits then is dropped.
        var plan = inventoryManager.PlanSlots();
        var taken = new List<(LootItem Stack, IItemInfo Item, int Count)>();
        foreach (var seen in stacks.Take(MostRequested))
            if (GetLoot(seen.id) is { itemInfo: { } item } stack && PlanFor(stack, plan, ref slot) is var count and > 0)
                taken.Add((stack, item, count));
        asked.UnionWith(taken.Select(row => row.Stack.id));
        if (taken.Count > 0)
            lootSync!.ConcurrentChange([.. taken.Select(row => row.Stack)],
                [.. taken.Select(row => new LootItem(row.Stack) { count = row.Stack.count - row.Count })],
                _ => asked.ExceptWith(taken.Select(row => row.Stack.id)), new()
            {
                wanted = taken.GroupBy(row => row.Item.GetName()).ToDictionary(rows => rows.Key, rows => rows.Sum(row => row.Count)),
                Receive = () =>
                {
                    foreach (var (stack, item, count) in taken)
                        inventoryManager.AddOrDrop(item, count, stack.position, slot);
                },
            });
    }

    public LootItem? GetLoot(string id) => lootSync?.GetCache().GetValueOrDefault(id);

    public LootItem? Get(string id) => GetLoot(id);

    public List<LootItem> GetNearLoots() => GetLootsWithin(PickupRange);

    public List<LootItem> GetLootsWithin(float metres) =>
        [.. Stacks.Where(stack => DistanceToPlayer(stack) < metres).OrderBy(DistanceToPlayer)];

    public void ConcurrentChange(LootItem[] expected, LootItem[] requested, Action<bool>? responseHandler) =>
        lootSync!.ConcurrentChange(expected, requested, responseHandler);

    public void PostConstruct(LootItem t)
    {
        shown.Add(t);
        if (FindTemplate(t) is { } template)
            t.gameObject = poolManager.GetFromPool(template, t.position, ground.Lay(t.position, t.rotation));
        Raise(t, EventType.Add);
    }

    public void PreDestroy(LootItem t)
    {
        shown.Remove(t);
        offers.Withdraw(t);
        poolManager.ReturnToPool(t.gameObject);
        t.gameObject = null;
        Raise(t, EventType.Remove);
    }

    public void UpdateExists(LootItem oldT, LootItem newT)
    {
        shown[shown.IndexOf(oldT)] = newT;
        // The menu must show the current count.
        if (oldT.count != newT.count)
            offers.Withdraw(oldT);
        (newT.gameObject, oldT.gameObject) = (oldT.gameObject ?? newT.gameObject, null);
        newT.gameObject?.Transform.SetPose(newT.position, ground.Lay(newT.position, newT.rotation));
        Raise(newT, EventType.Update);
    }

    /// <summary>All stacks must still exist, with as many items as the player saw.</summary>
    public bool CheckConcurrentRequest(LootItem[]? ts) => ts is not null
        && Array.TrueForAll(ts, stack => GetLoot(stack.id)?.count == stack.count);

    /// <summary>Sets the time of new stacks by the host's clock, so that a guest with a wrong clock can't drop expired ones.</summary>
    public void ExecuteConcurrentRequest(LootItem[] ts)
    {
        timeManager.GetServerTime(out var now);
        foreach (var stack in ts)
        {
            var known = GetLoot(stack.id);
            stack.time = known?.time ?? now;
            // What the stack was to lie on may have been taken down meanwhile.
            if (known is null)
                stack.position = ground.Below(stack.position);
        }
        lootSync!.DefaultExecuteRequest(ts);
    }

    protected override void OnPhysicsStep()
    {
        if (lootSync is null)
            return;
        var canTake = playerManager.GetLocalPlayer() is { } player && !player.IsSpirit();
        for (var i = shown.Count - 1; i >= 0; i--)
            if (canTake && !asked.Contains(shown[i].id) && DistanceToPlayer(shown[i]) is var distance && distance < PickupRange)
                offers.Offer(shown[i], distance);
            else
                offers.Withdraw(shown[i]);
        DropNext();
        slowUpdate.ProceedOnFixedUpdate();
    }

    protected override void OnDestroyed() => lootSync?.Stop();

    /// <param name="slot">The preferred slot; replaced by a free one if it has no room.</param>
    private static int PlanFor(LootItem stack, ItemSlots plan, ref int slot)
    {
        if (slot < 0)
            return plan.Add(stack.itemName, stack.count).Count;
        var count = plan.AddAt(slot, stack.itemName, stack.count);
        return count > 0 ? count : plan.AddAt(slot = plan.FirstFree(), stack.itemName, stack.count);
    }

    private float DistanceToPlayer(LootItem stack)
    {
        var away = stack.position - playerManager.GetLocalPlayerPosition();
        return new Vector2(away.X, away.Z).Length();
    }

    private Template? FindTemplate(LootItem stack) =>
        Engine.Templates.TryFind(stack.itemInfo?.GetLootPrefab() ?? "", out var template)
            || Engine.Templates.TryFind(DefaultLoot, out template)
            ? template
            : null;

    /// <summary>
    /// Checks one stack: the thing below it may have fallen. Checks only one in each physics step, as there can be thousands.
    /// </summary>
    private void DropNext()
    {
        if (shown.Count > 0)
            Drop(shown[next = (next + 1) % shown.Count]);
    }

    /// <summary>Moves a stack to the ground if it hangs in the air or is buried.</summary>
    private void Drop(LootItem seen)
    {
        // Read the latest record: the shown one changes only when the room has confirmed a move, which would be sent again until then.
        if (GetLoot(seen.id) is not { } stack || !ground.IsLoaded(stack.position))
            return;
        var place = ground.Below(stack.position);
        if (MathF.Abs(place.Y - stack.position.Y) <= MaxGap)
            place = stack.position;
        // Saved stacks are shown before the land below them is loaded.
        seen.gameObject?.Transform.Rotation = ground.Lay(place, stack.rotation);
        // A guest moves only what he sees. The host moves the stack for all players, but not while he is too far away to know the ground.
        if (!Engine.Rooms.IsMaster)
            seen.gameObject?.Transform.Position = place;
        else if (place != stack.position)
            ConcurrentChange([stack], [new(stack) { position = place }], null);
    }

    /// <summary>Removes expired stacks. Only the host does so, and only while the server's time is known.</summary>
    private void DeleteOldLoots()
    {
        if (!Engine.Rooms.IsMaster || !timeManager.IsServerTimeAvailable() || !timeManager.GetServerTime(out var now))
            return;
        var passed = now - lastCheck;
        lastCheck = now;
        // The player could not pick anything up in a pause: stacks must not be older after it, or all of them would expire at once.
        if (Math.Abs(passed) > LongestPause)
            lootSync!.UpdateAll([.. Stacks.Select(stack => new LootItem(stack) { time = Math.Min(stack.time + passed, now) })], false);
        else
            lootSync!.RemoveAll([.. Stacks.Where(stack => now - stack.time > LootLiveSec * 1000).Select(stack => stack.id)], false);
    }

    private void Raise(LootItem stack, EventType type) => eventController!.RaiseEvent<OnLootEvent>(new(stack.id, stack, type));
}
