using Drelan.Kesh.Global.PanelManager.UI;
using Drelan.Kesh.Mission.Items;

namespace Drelan.Kesh.Mission.Inventory;

/// <summary>The screen with all that the player carries and wears.</summary>
public interface IInventoryUIController : IUIController, IItemUIController
{
    void UseItem(ConsumableItemInfo consumableItemInfo);

    void UnequipItem(EquipmentUISlot equipmentSlot);

    /// <summary>Tells about what is worn there.</summary>
    void SelectEquipment(EquipmentUISlot equipmentSlot);

    /// <summary>Opens the screen instead of all others, or goes back to the game.</summary>
    void OpenCloseInventory();

    void Close();

    /// <summary>Eats, uses or puts on what is selected.</summary>
    void UseSelectedItem();

    void DropSelectedItem();

    void SetDraggingEquipment(EquipmentUISlot slot, Transform itemTransform);

    void SwitchWeapon();

    void OpenItemInfo();

    bool CanExpandInventory();

    /// <summary>The selected cell, and the tag of what is in it.</summary>
    ItemUISlot? GetSlotItemName(out string itemId);

    IReadOnlyList<ItemUISlot> GetSlots();

    bool IsActive();
}
