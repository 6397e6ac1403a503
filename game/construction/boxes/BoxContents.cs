using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Mission.Inventory;
using Drelan.Kesh.Mission.Items;
using Drelan.Kesh.Mission.RoomPropertiesManager;

namespace Drelan.Kesh.Mission.Box;

/// <summary>The items in all boxes and tombs.</summary>
/// <param name="changed">Called with the id of the box whenever something in it has changed.</param>
internal sealed class BoxContents(BoxManager boxes, Action<string> changed) : ISubBean, IRoomPropertiesSynchronizer<InventoryItem>
{
    private const string PreferenceKey = "boxes-items-pref";
    private const string CloudKey = "boxes-items-cloud";

    [Inject] private readonly SceneContext context = null!;
    [Inject] private readonly IDatabaseManager databaseManager = null!;
    [Inject] private readonly IWorldInventoryManager worldInventoryManager = null!;

    private RoomPropertiesMultySync<InventoryItem>? sync;

    public void Begin() => RoomPropertiesMultySync<InventoryItem>.Start(
        out sync, context, this, RoomPropPrefix.BoxItem, PreferenceKey, CloudKey);

    public void End() => sync?.Stop();

    /// <summary>The items in a box. Items of unknown kinds stay in the record, but are left out.</summary>
    public IEnumerable<InventoryItem> Of(string boxId) => (sync?.GetCache().Values ?? [])
        .Where(item => item.boxId == boxId && item.stackSize > 0 && databaseManager.IsInfoType(item.itemId, typeof(IItemInfo)));

    public InventoryItem? At(string boxId, int slot) => Of(boxId).FirstOrDefault(item => item.slot == slot);

    public void Remove(string itemId) => sync!.Remove(itemId, false);

    public void Update(InventoryItem item) => sync!.Update(item, false);

    public void UpdateAll(IEnumerable<InventoryItem> items) => sync!.UpdateAll(items, false);

    /// <inheritdoc cref="IBoxManager.ConcurrentChange(InventoryItem[], InventoryItem[], Action{bool}?, HandOver?)"/>
    public void ConcurrentChange(InventoryItem[] expected, InventoryItem[] requested, Action<bool>? responseHandler, HandOver? handOver) =>
        sync!.ConcurrentChange(expected, requested, responseHandler, handOver);

    /// <summary>Asks the host for all items in a box, and lets them drop to the ground beside it.</summary>
    public void AskToDrop(BoxInstance box)
    {
        foreach (var item in Of(box.id).ToArray())
            ConcurrentChange([item], [new(item) { stackSize = 0 }], null, new()
            {
                wanted = Tombs.Sums([item]),
                Receive = () => worldInventoryManager.AddToTerrain(
                    databaseManager.GetInfo<IItemInfo>(item.itemId)!, item.stackSize, box.position, box.rotation),
            });
    }

    /// <summary>
    /// Drops all items in a box to the ground. Called on the host. Does not split their stacks: huge ones from a malicious client would
    /// become too many.
    /// </summary>
    public void Drop(BoxInstance box)
    {
        foreach (var item in Of(box.id).ToArray())
        {
            Remove(item.id);
            worldInventoryManager.ConcurrentChange(
                [], [new() { itemName = item.itemId, count = item.stackSize, position = box.position, rotation = box.rotation }], null);
        }
    }

    public void PostConstruct(InventoryItem t) => changed(t.boxId);

    public void UpdateExists(InventoryItem oldT, InventoryItem newT) => changed(newT.boxId);

    public void PreDestroy(InventoryItem t) => changed(t.boxId);

    public bool MayChange(RoomPlayer guest, InventoryItem t) => boxes.GetBox(t.boxId) is not { } box || boxes.MayChange(guest, box);

    public bool CheckConcurrentRequest(InventoryItem[]? ts) => ts is not null && Array.TrueForAll(ts, IsAsExpected);

    public void ExecuteConcurrentRequest(InventoryItem[] ts) => sync!.DefaultExecuteRequest(ts);

    private bool IsAsExpected(InventoryItem expected)
    {
        if (boxes.GetBox(expected.boxId) is not { deleted: false })
            return false;
        // If there is no stack with this id, the slot must be as expected.
        var held = (expected.IsHaveId() ? sync!.GetCache().GetValueOrDefault(expected.id) : null) ?? At(expected.boxId, expected.slot);
        return held is null ? expected.IsVoid() : held.Equals(expected);
    }
}
