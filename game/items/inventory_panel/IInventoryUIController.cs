using Drelan.Kesh.Global.PanelManager.UI;
using Drelan.Kesh.Mission.Items;

namespace Drelan.Kesh.Mission.Inventory;

/// <summary>The inventory screen, with everything that the player carries and wears.</summary>
public interface IInventoryUIController : IUIController, IItemUIController
{
    void UseItem(ConsumableItemInfo consumableItemInfo);

    void UnequipItem(EquipmentUISlot equipmentSlot);

    /// <summary>Shows the details of the item in an equipment slot.</summary>
    void SelectEquipment(EquipmentUISlot equipmentSlot);

    /// <summary>Opens the inventory screen and closes all others, or goes back to the game.</summary>
    void OpenCloseInventory();

    void Close();

    /// <summary>Eats, uses or equips the selected item.</summary>
    void UseSelectedItem();

    void DropSelectedItem();

    void SetDraggingEquipment(EquipmentUISlot slot, Transform itemTransform);

    /// <summary>Called when a worn item that was dragged was dropped. Returns whether it has found a place.</summary>
    bool OnEquipmentDragEnd();

    void SwitchWeapon();

    void OpenItemInfo();

    bool CanExpandInventory();

    /// <summary>Returns the selected cell and the tag of its item; null and an empty string if nothing is selected.</summary>
    ItemUISlot? GetSlotItemName(out string itemId);

    IReadOnlyList<ItemUISlot> GetSlots();

    bool IsActive();
}
