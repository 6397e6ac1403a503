using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Common.SlowUpdate;
using Drelan.Kesh.Global.Analytics;
using Drelan.Kesh.Global.Clock;
using Drelan.Kesh.Global.LoadScene;
using Drelan.Kesh.Global.Preferences;
using Drelan.Kesh.Mission.Building;
using Drelan.Kesh.Mission.Inventory;
using Drelan.Kesh.Mission.Items;
using Drelan.Kesh.Mission.Map;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.Kesh.Mission.RoomPropertiesManager;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Mission.Box;

[Singleton]
[PostResolveDependency(
    typeof(ILoadSceneManager), typeof(IRoomPropertiesManager), typeof(IPlayersIdManager), typeof(IDatabaseManager),
    typeof(IMapManager))]
public sealed class BoxManager : Component, IBoxManager, IPostResolved, IRoomPropertiesSynchronizer<BoxInstance>
{
    /// <summary>More slots than any box has. Records with more are limited to this, as they may come from a malicious client.</summary>
    private const int MostSlots = 100;

    private const string BoxPreferenceKey = "boxes-pref";
    private const string BoxCloudKey = "boxes-cloud";

    private static readonly Dictionary<string, BoxType> boxBuildingNames = new()
    {
        [BuildingType.Chest] = BoxType.Chest,
        [BuildingType.Tomb] = BoxType.Tomb,
        [BuildingType.BoxCook] = BoxType.NPCBoxCook,
        [BuildingType.BoxWoodman] = BoxType.NPCBoxWoodman,
        [BuildingType.BoxHunter] = BoxType.NPCBoxHunter,
    };

    [Inject] private readonly SceneContext context = null!;
    [Inject] private readonly ILoadSceneManager loadSceneManager = null!;
    [Inject] private readonly IPlayerManager playerManager = null!;
    [Inject] private readonly IPlayersIdManager playersIdManager = null!;
    [Inject] private readonly IBoxUIController boxUIController = null!;
    [Inject] private readonly IInventoryManager inventoryManager = null!;
    [Inject] private readonly IDatabaseManager databaseManager = null!;
    [Inject] private readonly ITimeManager timeManager = null!;
    [Inject] private readonly IPreferenceManager preferenceManager = null!;

    private Tombs tombs = null!;
    private BoxObjects objects = null!;
    private OpenBoxes? openBoxes;
    private RoomPropertiesMultySync<BoxInstance>? boxSync;
    private BoxContents? contents;
    private EventController<OnBoxEvent, OnBoxEventParameters>? eventController;
    private SlowUpdateProc? slowUpdateProc;
    private AnalyticsCounter analyticsCounter = null!;
    private string? openingBoxId;
    private string? lastOpenedBoxId;

    public int BaseBoxSize { get; set; } = 10;

    /// <inheritdoc cref="IBoxManager.TombLiveTimeMilliSec"/>
    public long TombLifetime { get; set; } = 30000;

    public IReadOnlyList<BoxTypeValue> BoxTypeValues { get; set; } = [];

    /// <summary>The levels of a chest, starting with 0.</summary>
    public IReadOnlyList<BoxLevelInfo> BoxLevels { get; set; } = [];

    /// <summary>All boxes, including hidden ones and those that were taken down.</summary>
    internal IEnumerable<BoxInstance> All => boxSync?.GetCache().Values ?? [];

    /// <summary>The server's time in milliseconds; 0 while it is not known.</summary>
    internal long Now => timeManager.GetServerTime(out var now) ? now : 0;

    public void PostResolved()
    {
        eventController = new(loadSceneManager, autoUnloadSceneEvents: true);
        // The records of a saved world arrive as soon as the collections start, and are counted at once.
        analyticsCounter = context.InjectDependenciesTo(new AnalyticsCounter(AnalyticsEventType.GP_BLD, [1, 5, 10, 20, 50]));
        tombs = context.InjectDependenciesTo(new Tombs(this));
        objects = context.InjectDependenciesTo(new BoxObjects(BoxTypeValues));
        contents = context.InjectDependenciesTo(new BoxContents(this, box => Raise(new(box, GetBox(box), BoxAction.Changed))));
        RoomPropertiesMultySync<BoxInstance>.Start(out boxSync, context, this, RoomPropPrefix.Box, BoxPreferenceKey, BoxCloudKey);
        contents.Begin();
        slowUpdateProc = new(tombs.HideOld, 1);
        openBoxes = new(Engine.Rooms);
        openBoxes.Start();
    }

    public void AddListener<TA>(Action<OnBoxEventParameters> action, EventContextType eventContextType) where TA : OnBoxEvent =>
        eventController!.AddListener<TA>(action, eventContextType);

    public void RemoveListener<TR>(Action<OnBoxEventParameters> action, EventContextType eventContextType) where TR : OnBoxEvent =>
        eventController?.RemoveListener<TR>(action, eventContextType);

    public bool IsBoxBuilding(string name) => boxBuildingNames.ContainsKey(name);

    public bool IsPlayerChest(string name) => boxBuildingNames.GetValueOrDefault(name) == BoxType.Chest;

    public long TombLiveTimeMilliSec() => TombLifetime;

    public void NewBox(string buildingBoxName, Vector3 position, Quaternion rotation, Guid ownerId, HandOver? price = null) =>
        NewBox(boxBuildingNames[buildingBoxName], buildingBoxName, position, rotation, ownerId, price);

    public string NewBox(
        BoxType type, string buildingBoxName, Vector3 position, Quaternion rotation, Guid ownerId, HandOver? price = null) =>
        NewBox(type, buildingBoxName, position, rotation, ownerId, price, []);

    public string? NewTomb(InventoryState inventoryState, Vector3 position, Quaternion rotation, Guid ownerId) =>
        tombs.Make(inventoryState, position, rotation, OwnerOrLocalPlayer(ownerId));

    public void BoxInteractClick()
    {
        var here = playerManager.GetLocalPlayerPosition();
        if (All.Where(box => box.IsVisible() && MayOpen(box)).MinBy(box => Vector3.DistanceSquared(box.position, here)) is { } nearest)
            Open(nearest);
    }

    public void BoxInteractClick(string id)
    {
        if (GetBox(id) is { } box && MayOpen(box))
            Open(box);
    }

    public void SummonTomb() => tombs.Summon();

    public void SetMyTombsTimer(long milliSec) => tombs.SetTimer(milliSec);

    public Dictionary<BoxInstance, int> GetMyTombsWithPrices() => tombs.WithPrices();

    public bool IsTombWaiting() => tombs.IsOneWaiting();

    public void Open(BoxInstance box)
    {
        openingBoxId = box.id;
        if (box.type == BoxType.Tomb && inventoryManager.CanTakeTomb(box))
            tombs.Take(box, [.. GetBoxItems(box.id)]);
        else
        {
            if (box.type == BoxType.Tomb && inventoryManager.GetFittingFromTomb(box) is { Length: > 0 } fitting)
                tombs.Take(box, fitting);
            SetCurrentOpenedBox(box);
            boxUIController.Open(box);
        }
        openingBoxId = null;
    }

    public IEnumerable<InventoryItem> GetBoxItems(string boxId) => contents?.Of(boxId) ?? [];

    public IEnumerable<InventoryItem> GetAllItemsBoxById(string id) => GetBoxItems(id);

    public void RemoveItem(string itemId) => contents!.Remove(itemId);

    public void UpdateItem(InventoryItem item) => contents!.Update(item);

    public void UpdateBox(BoxInstance box) => UpdateBoxes([box]);

    public void ConcurrentChange(BoxInstance? expected, BoxInstance requested, HandOver? handOver) =>
        boxSync!.ConcurrentChange(expected is null ? [] : [expected], [requested], null, handOver);

    public void RemoveBox(string id, HandOver? parts = null)
    {
        if (GetBox(id) is not { deleted: false } box)
            return;
        // Players take down empty boxes only. Items that another player has put in at the last moment drop to the ground.
        contents!.AskToDrop(box);
        ConcurrentChange(box, new(box) { deleted = true }, parts);
    }

    public bool IsSlotFree(string boxId, int slot) => GetItemBySlot(boxId, slot) is null;

    public InventoryItem? GetItemBySlot(string boxId, int slot) => contents?.At(boxId, slot);

    public void ConcurrentChange(
        InventoryItem[] expectedBoxItemsState, InventoryItem[] requestedBoxItemsState, Action<bool>? responseHandler,
        HandOver? handOver = null) =>
        contents!.ConcurrentChange(expectedBoxItemsState, requestedBoxItemsState, responseHandler, handOver);

    public string? GetOpeningBoxId() => openingBoxId;

    public int GetCurrBoxesCount() => All.Count(box => box is { type: BoxType.Chest, deleted: false });

    public BoxLevelInfo GetBoxLevelInfo(int level) => BoxLevels.Count == 0 ? default : BoxLevels[Math.Clamp(level, 0, BoxLevels.Count - 1)];

    public int GetMaxBoxLevel() => BoxLevels.Count - 1;

    public BoxInstance? GetCurrentOpenedBox() => lastOpenedBoxId is { } id ? GetBox(id) : null;

    public void SetCurrentOpenedBox(BoxInstance box) => lastOpenedBoxId = box.id;

    public bool IsLookedInto(string id) => openBoxes?.Contains(id) == true;

    public IEnumerable<BoxInstance> GetBuiltBoxes() =>
        All.Where(box => !box.deleted && boxBuildingNames.TryGetValue(box.buildingName ?? "", out var type) && type == box.type);

    public BoxInstance? GetBox(string id) => boxSync?.GetCache().GetValueOrDefault(id);

    public void PostConstruct(BoxInstance t)
    {
        t.size = Math.Clamp(t.size, 0, MostSlots);
        objects.Make(t);
        Tell(null, t);
    }

    public void UpdateExists(BoxInstance oldT, BoxInstance newT)
    {
        newT.size = Math.Clamp(newT.size, 0, MostSlots);
        objects.HandOn(oldT, newT);
        if (oldT.level != newT.level)
            preferenceManager.SaveSoon();
        Tell(oldT, newT);
    }

    public void PreDestroy(BoxInstance t)
    {
        objects.Remove(t);
        Tell(t, null);
        if (!Engine.Rooms.IsMaster)
            return;
        // A guest removes his tomb when it looks empty to him. If a full server has hidden the contents from him, share them again. Only a
        // tampered game removes the record of a chest, which may have been enlarged for gems: put it back.
        var hidden = GetBoxItems(t.id).ToArray();
        if (hidden.Length == 0 && t.type != BoxType.Chest)
            return;
        contents!.UpdateAll(hidden);
        UpdateBox(new(t));
    }

    public bool MayChange(RoomPlayer guest, BoxInstance t) => t.type != BoxType.Tomb || Tombs.IsOf(guest, t);

    /// <summary>Refuses to build, upgrade or take down a box that another player has built, upgraded or taken down meanwhile.</summary>
    public bool CheckConcurrentRequest(BoxInstance[]? ts) => Array.TrueForAll(ts ?? [], expected =>
        GetBox(expected.id) is { } held && (held.deleted, held.level) == (expected.deleted, expected.level));

    public void ExecuteConcurrentRequest(BoxInstance[] ts)
    {
        ts = Array.FindAll(ts, IsFair);
        boxSync!.DefaultExecuteRequest(ts);
        // Players take down only boxes that look empty to them: another player has put these items in meanwhile.
        foreach (var box in ts.Where(box => box.deleted))
            contents!.Drop(box);
    }

    internal void UpdateBoxes(IEnumerable<BoxInstance> boxes) =>
        boxSync!.UpdateAll([.. boxes], false);

    /// <summary>Removes the record of a box from the world.</summary>
    internal void Forget(BoxInstance box) => boxSync!.Remove(box.id, false);

    protected override void OnUpdate() => openBoxes?.Tell(boxUIController.IsActive() ? lastOpenedBoxId : null);

    protected override void OnPhysicsStep() => slowUpdateProc?.ProceedOnFixedUpdate();

    protected override void OnDestroyed()
    {
        openBoxes?.Stop();
        boxSync?.Stop();
        contents?.End();
    }

    /// <summary>
    /// Whether an untampered game can ask for a box, or for a change of it. A smaller box would hide its contents for good. A chest that
    /// nobody can find would fill one of the village's places for chests, and one without the slots of its level could not be enlarged.
    /// </summary>
    private bool IsFair(BoxInstance box)
    {
        var held = GetBox(box.id);
        if (held is not null && (box.type != held.type || box.size < held.size || box.level < held.level))
            return false;
        return box.type == BoxType.Tomb || (box.visible
            && boxBuildingNames.GetValueOrDefault(box.buildingName ?? "") == box.type
            && (box.level == held?.level || box.size >= GetBoxLevelInfo(box.level).SlotsCount));
    }

    /// <param name="refused">Ids of the old chests that other players have reused at the same moment.</param>
    private string NewBox(
        BoxType type, string buildingBoxName, Vector3 position, Quaternion rotation, Guid ownerId, HandOver? price, string[] refused)
    {
        var old = type == BoxType.Chest
            ? All.Where(box => box.type == BoxType.Chest && box.deleted && !refused.Contains(box.id)).MaxBy(box => box.level) : null;
        var made = old is not null ? new BoxInstance(old) { deleted = false } : new() { type = type };
        // A tampered game may have made up the old chest: take over nothing but its level and its slots.
        var slots = GetBoxLevelInfo(made.level).SlotsCount is var count and > 0 ? count : BaseBoxSize;
        (made.buildingName, made.visible, made.size) = (buildingBoxName, true, Math.Max(made.size, slots));
        (made.ownerId, made.position, made.rotation, made.createTime) = (OwnerOrLocalPlayer(ownerId), position, rotation, Now);
        // If another player is faster to reuse the old chest, build this one from another record, for the price that is already paid.
        if (old is not null)
            price?.TakeBack = () =>
                NewBox(type, buildingBoxName, position, rotation, ownerId, new() { given = price.given }, [.. refused, old.id]);
        ConcurrentChange(old, made, price);
        return made.id;
    }

    private Guid OwnerOrLocalPlayer(Guid ownerId) => ownerId == Guid.Empty ? playersIdManager.GetLocalPlayerId() : ownerId;

    private bool MayOpen(BoxInstance box) => box.type != BoxType.Tomb || tombs.IsMine(box);

    private void Tell(BoxInstance? old, BoxInstance? box)
    {
        var action = box is { deleted: false } && old is null or { deleted: true } ? BoxAction.Created
            : old is { deleted: false } && box is null or { deleted: true } ? BoxAction.Deleted
            : BoxAction.Changed;
        if (action == BoxAction.Created && Engine.Rooms.IsMaster && databaseManager.FindInfo<IBuildingInfo>(box?.buildingName) is { } info)
            analyticsCounter.Event(info.GetCode(), 1, EventProcessType.Sum);
        tombs.Mark(old, box);
        Raise(new((box ?? old)!.id, box, action));
    }

    private void Raise(OnBoxEventParameters told) => eventController!.RaiseEvent<OnBoxEvent>(told);
}
