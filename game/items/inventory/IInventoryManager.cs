using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Mission.Box;
using Drelan.Kesh.Mission.Items;
using Drelan.Kesh.Mission.Mannequin;

namespace Drelan.Kesh.Mission.Inventory;

/// <summary>What the local player carries, wears and holds. A tag that names no item is a fault of the caller.</summary>
public interface IInventoryManager : IPostResolved, IEventController<OnInventoryItemEvent, OnInventoryItemEventParameters>
{
    void SaveInventoryState();

    void SetInventorySize(int size);

    int GetInventorySize();

    bool IsInventoryFull();

    void UseConsumableItem(int slot);

    void UseConsumableItem(ConsumableItemInfo consumableItem);

    /// <summary>Puts something on that the caller had. What has to make room goes into the inventory, or on the ground.</summary>
    void EquipItem(IItemInfo item);

    /// <summary>Puts on one of what the slot holds.</summary>
    void EquipFromSlot(int slot);

    bool IsItemEquipped(string itemName);

    int HowMuchCanAddToInventory(string itemType);

    List<string> GetEquippedItemNames();

    bool IsEquipmentSlotFree(EquipmentSlot slot);

    bool IsSlotFree(int slotID);

    void MoveItem(int slotFrom, int slotTo);

    bool SplitStack(int slot, int newStackAmount);

    /// <summary>Takes it off; it is the caller's then.</summary>
    void UnequipItem(EquipmentSlot slot);

    /// <summary>Takes it off and carries it; without room, it lies on the ground.</summary>
    void UnequipToInventory(EquipmentSlot slot);

    void SwitchWeaponTab();

    void SetupCurrentWeapon();

    /// <summary>Leaves everything in a tomb and returns its id, or null where there are no tombs.</summary>
    string? DropTomb();

    int GetCurrentWeaponTab();

    /// <summary>The weapon kept in that tab.</summary>
    WeaponInfo? GetTabWeapon(int tab);

    InventoryItem? GetSlotItem(int slotID);

    EquipmentItemBase? GetEquippedItem(EquipmentSlot slot);

    void GetPlayerEquippedItems(Guid playerId, out Dictionary<int, string>? itemsNames);

    /// <summary>The lowest free slot, or -1.</summary>
    int GetFreeInventorySlotID();

    void AddToInventoryOrDropAsLoot(IItemInfo item, int amount);

    /// <summary>The same, with a place where its icon starts to fly, and a slot to be filled first.</summary>
    void AddOrDrop(IItemInfo item, int amount, Vector3 worldPos, int slot = -1);

    /// <summary>A copy of all slots, to find out what would fit.</summary>
    ItemSlots PlanSlots();

    InventoryItem? AddToInventory(IItemInfo item, int amount, Vector3 worldPos, bool saveState = true, bool sendEvent = true);

    /// <summary>Adds what fits, and returns it.</summary>
    Dictionary<IItemInfo, int> TryAddToInventory(Dictionary<IItemInfo, int> items, Vector3 worldPos);

    bool IsCanAddToInventory(string itemType, int amount);

    InventoryItem? AddToInventory(string itemType, int amount, Vector3 worldPos, bool saveState = true, bool sendEvent = true);

    /// <param name="amount">0 removes the whole stack.</param>
    void RemoveInventoryItem(int slot, int amount);

    void RemoveInventoryItem(IItemInfo item, int amount);

    void RemoveInventoryItem(string itemType, int amount);

    void RemoveRandomFoodOfType(string foodType);

    void DropInventoryItem(int slot);

    int GetItemStackCount(int slot);

    int GetItemInventoryCount(IItemInfo item);

    bool HasAnyFood(List<string> foodTypes, out string? availableFoodType);

    int GetItemInventoryCount(string itemType);

    /// <summary>How many all players present carry together.</summary>
    int GetItemInventoriesCount(string itemType);

    InventoryItem? GetItem(int slot);

    /// <summary>Replaces whatever the slot holds.</summary>
    void SetItem(int slot, InventoryItem item);

    /// <summary>Everything in the tomb would find its place.</summary>
    bool CanTakeTomb(BoxInstance tomb);

    /// <summary>Weapons go back into their tabs, clothes are worn again, the rest is carried; what does not fit lies on the ground.</summary>
    /// <param name="content">What was in it, which is the player's now.</param>
    void TakeTomb(BoxInstance tomb, IReadOnlyList<InventoryItem> content);

    ToolItemInfo? GetEquippedTool();

    Color GetRarityColor(ItemRarity rarity);

    void SetMannequin(PlayerMannequin mannequin);

    bool CanExpandInventory();

    /// <summary>Where the HUD's inventory button is, in screen pixels.</summary>
    Vector2 GetScreenButtonPosition();

    int GetMaxStackSize(IItemInfo itemInfo);
}
