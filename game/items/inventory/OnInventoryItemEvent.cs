using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Mission.Items;

namespace Drelan.Kesh.Mission.Inventory;

public enum InventoryAction
{
    ItemAdded = 0,
    ItemRemoved = 1,
    ItemEquipped = 2,
    ItemUnequipped = 3,
    ItemUsed = 4,
    ItemMoved = 5,
    Expanded = 6,

    /// <summary>The inventory of any player of the room has arrived or changed, including the local player's.</summary>
    OtherPlayerInventoryUpdate = 7,
}

/// <summary>Raised for every change of an inventory.</summary>
public abstract class OnInventoryItemEvent : BaseEvent;

/// <param name="Inventory">For updates from the room: the current inventory.</param>
public readonly record struct OnInventoryItemEventParameters(
    IItemInfo? Item, int Amount, int SlotIndex, InventoryAction Action, InventoryState? Inventory = null);
