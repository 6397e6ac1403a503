using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Global.Clock;
using Drelan.Kesh.Global.Network;
using Drelan.Kesh.Mission.Currencies;
using Drelan.Kesh.Mission.Inventory;
using Drelan.Kesh.Mission.Items;
using Drelan.Kesh.Mission.RoomPropertiesManager;

namespace Drelan.Kesh.Mission.Box;

/// <summary>A chest, a neighbour's box or a tomb, as all players of the room see it. It is changed on copies.</summary>
[NetworkType(254)]
public sealed class BoxInstance : IHaveId<string>, ISyncEntity
{
    public string id;

    /// <summary>Tag of the building; a tomb has none.</summary>
    public string? buildingName;

    /// <summary>Of a tomb: whose it is, and which. What stands in braces is a text key.</summary>
    public string? title;

    public Guid ownerId;
    public BoxType type;

    /// <summary>Of a tomb: its mark on the map.</summary>
    public Guid markId;

    /// <summary>When it was made or, for a tomb, last brought back; milliseconds of the server's time.</summary>
    public long createTime;

    public bool visible;

    /// <summary>It was taken down.</summary>
    public bool deleted;

    public int level;
    public Vector3 position;
    public Quaternion rotation = Quaternion.Identity;

    /// <summary>Number of slots.</summary>
    public int size;

    /// <summary>In a tomb: for each weapon tab, the id of the item that was its weapon.</summary>
    public List<string?>? savedWeapons;

    public int currentWeaponIndex;

    /// <summary>What shows it here.</summary>
    [NonSerialized] public SceneObject? gameObject;

    public BoxInstance() : this(Guid.NewGuid().ToString())
    {
    }

    public BoxInstance(string id) => this.id = id;

    /// <summary>A copy to be changed, which nothing shows yet.</summary>
    public BoxInstance(BoxInstance other)
    {
        (id, buildingName, title, ownerId, type, markId) =
            (other.id, other.buildingName, other.title, other.ownerId, other.type, other.markId);
        (createTime, visible, deleted, level) = (other.createTime, other.visible, other.deleted, other.level);
        (position, rotation, size) = (other.position, other.rotation, other.size);
        (savedWeapons, currentWeaponIndex) = (other.savedWeapons, other.currentWeaponIndex);
    }

    /// <summary>Asked for anew each time: what is saved outlives the scene, and must not keep it.</summary>
    private static IBoxManager Boxes => Bean<IBoxManager>();

    public string GetId() => id;

    public void SetId(string id) => this.id = id;

    public bool IsVoid() => type == BoxType.None;

    public bool IsPrefSave() => true;

    public bool IsVisible() => visible && !deleted;

    public bool IsOpening() => Boxes.GetOpeningBoxId() == id;

    /// <summary>Milliseconds until a tomb is hidden; 0 for everything else.</summary>
    public long TimeLeft() => type == BoxType.Tomb && Bean<ITimeManager>().GetServerTime(out var now)
        ? Math.Max(0, Boxes.TombLiveTimeMilliSec() + createTime - now) : 0;

    public InventoryItem? GetItemBySlot(int slot) => Boxes.GetItemBySlot(id, slot);

    public bool IsSlotFree(int slotID) => Boxes.IsSlotFree(id, slotID);

    public bool HasRoom() => Boxes.GetBoxItems(id).Count() < size;

    public int GetItemStackCount(int slot) => GetItemBySlot(slot)?.stackSize ?? 0;

    public IItemInfo? GetSlotItemInfo(int slot) =>
        GetItemBySlot(slot) is { } item ? Bean<IDatabaseManager>().GetInfo<IItemInfo>(item.itemId) : null;

    /// <summary>There is a larger kind of chest.</summary>
    public bool UpgradeAvailable() => type == BoxType.Chest && level < Boxes.GetMaxBoxLevel();

    /// <summary>The player has the gems for it, too.</summary>
    public bool CanBeUpgraded() => UpgradeAvailable()
        && Bean<ICurrenciesManager>().GetCurrencyAmount(CurrencyType.Gems) >= Boxes.GetBoxLevelInfo(level + 1).UpgradeCostHard;

    /// <summary>Makes a chest larger, for gems.</summary>
    public bool Upgrade()
    {
        var next = Boxes.GetBoxLevelInfo(level + 1);
        if (!CanBeUpgraded() || !Bean<ICurrenciesManager>().WithdrawCurrency(CurrencyType.Gems, next.UpgradeCostHard))
            return false;
        Boxes.ConcurrentChange(this, new(this) { level = level + 1, size = next.SlotsCount }, new() { givenGems = next.UpgradeCostHard });
        return true;
    }

    /// <summary>Puts a stack into the lowest free slot. A full box asks for nothing, and never answers.</summary>
    public void AddItem(InventoryItem item, Action<bool>? responseHandler)
    {
        var taken = Boxes.GetBoxItems(id).Select(held => held.slot).ToHashSet();
        var slot = Enumerable.Range(0, size).FirstOrDefault(slot => !taken.Contains(slot), -1);
        if (slot >= 0)
            Boxes.ConcurrentChange(
                [new("") { stackSize = 0, boxId = id, slot = slot }],
                [new() { itemId = item.itemId, stackSize = item.stackSize, boxId = id, slot = slot }], responseHandler);
    }

    /// <summary>Puts one stack after another into the box, until there is no more room.</summary>
    public void AddItems(List<InventoryItem> items)
    {
        if (items.Count > 0)
            AddItem(items[0], added => ItemAddResponseHandler(added, items));
    }

    /// <summary>Goes on with the next stack once the first of them is in the box.</summary>
    public void ItemAddResponseHandler(bool success, List<InventoryItem> nextItems)
    {
        if (success)
            AddItems(nextItems[1..]);
    }

    /// <summary>Without asking the host.</summary>
    /// <param name="amount">0 takes the whole stack.</param>
    public void RemoveItem(int slot, int amount)
    {
        if (GetItemBySlot(slot) is not { } item)
            return;
        var left = amount == 0 ? 0 : item.stackSize - amount;
        if (left > 0)
            Boxes.UpdateItem(new(item) { stackSize = left });
        else
            Boxes.RemoveItem(item.id);
    }

    private static T Bean<T>() where T : class => SceneContext.Instance.GetBean<T>();
}
