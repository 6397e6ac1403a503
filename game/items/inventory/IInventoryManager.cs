using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Mission.Box;
using Drelan.Kesh.Mission.Items;
using Drelan.Kesh.Mission.Mannequin;

namespace Drelan.Kesh.Mission.Inventory;

/// <summary>Everything that the local player carries, wears and holds. Item tags must exist in the content.</summary>
public interface IInventoryManager : IPostResolved, IEventController<OnInventoryItemEvent, OnInventoryItemEventParameters>
{
    void SaveInventoryState();

    void SetInventorySize(int size);

    int GetInventorySize();

    bool IsInventoryFull();

    void UseConsumableItem(int slot);

    void UseConsumableItem(ConsumableItemInfo consumableItem);

    /// <summary>
    /// Equips an item, which the caller must have taken from its old place. Displaced items go into the inventory or are dropped.
    /// </summary>
    void EquipItem(IItemInfo item);

    /// <summary>Equips one item of the stack in an inventory slot.</summary>
    /// <param name="tab">The weapon tab to switch to first, where a weapon replaces the old one; null for a free one, if any.</param>
    void EquipFromSlot(int slot, int? tab = null);

    bool IsItemEquipped(string itemName);

    int HowMuchCanAddToInventory(string itemType);

    List<string> GetEquippedItemNames();

    bool IsEquipmentSlotFree(EquipmentSlot slot);

    bool IsSlotFree(int slotID);

    void MoveItem(int slotFrom, int slotTo);

    bool SplitStack(int slot, int newStackAmount);

    /// <summary>Takes an item off without putting it anywhere: the caller has to keep it.</summary>
    void UnequipItem(EquipmentSlot slot);

    /// <summary>Takes an item off and puts it into the inventory. Without room, it is dropped.</summary>
    /// <param name="bagSlot">The preferred slot in the inventory. Another one is used if it has no room.</param>
    void UnequipToInventory(EquipmentSlot slot, int bagSlot = -1);

    /// <summary>Switches to the next weapon tab.</summary>
    void SwitchWeaponTab();

    /// <summary>Switches to a weapon tab, and leaves the weapons of the others where they are.</summary>
    void TakeWeapon(int tab);

    void SetupCurrentWeapon();

    /// <summary>Puts all belongings into a tomb and returns its id; null if no tomb could be made.</summary>
    string? DropTomb();

    int GetCurrentWeaponTab();

    /// <summary>The weapon in a weapon tab, or null.</summary>
    WeaponInfo? GetTabWeapon(int tab);

    InventoryItem? GetSlotItem(int slotID);

    EquipmentItemBase? GetEquippedItem(EquipmentSlot slot);

    void GetPlayerEquippedItems(Guid playerId, out Dictionary<int, string>? itemsNames);

    /// <summary>The lowest free slot, or -1.</summary>
    int GetFreeInventorySlotID();

    void AddToInventoryOrDropAsLoot(IItemInfo item, int amount);

    /// <summary>
    /// Adds items to the inventory and drops what doesn't fit. The given slot is filled first, and the icon flies from the given place.
    /// </summary>
    void AddOrDrop(IItemInfo item, int amount, Vector3 worldPos, int slot = -1);

    /// <summary>Returns a copy of all slots, for trying out changes.</summary>
    ItemSlots PlanSlots();

    InventoryItem? AddToInventory(IItemInfo item, int amount, Vector3 worldPos, bool saveState = true, bool sendEvent = true);

    /// <summary>Adds what fits into the inventory, and returns the added amounts.</summary>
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

    /// <summary>How many of an item all present players have together.</summary>
    int GetItemInventoriesCount(string itemType);

    InventoryItem? GetItem(int slot);

    /// <summary>Replaces the stack in a slot.</summary>
    void SetItem(int slot, InventoryItem item);

    /// <summary>Whether the player has room for everything in the tomb.</summary>
    bool CanTakeTomb(BoxInstance tomb);

    /// <summary>Returns the clothes and weapons in the tomb that need no room in the bag, as their places on the player are free.</summary>
    InventoryItem[] GetFittingFromTomb(BoxInstance tomb);

    /// <summary>
    /// Takes over the contents of a tomb. Weapons go back into their tabs, clothes are worn again, and the rest goes into the inventory or
    /// is dropped.
    /// </summary>
    /// <param name="content">The former contents of the tomb, which belong to the player now.</param>
    void TakeTomb(BoxInstance tomb, IReadOnlyList<InventoryItem> content);

    ToolItemInfo? GetEquippedTool();

    Color GetRarityColor(ItemRarity rarity);

    void SetMannequin(PlayerMannequin mannequin);

    bool CanExpandInventory();

    /// <summary>Position of the inventory button of the HUD, in screen pixels.</summary>
    Vector2 GetScreenButtonPosition();

    int GetMaxStackSize(IItemInfo itemInfo);
}
