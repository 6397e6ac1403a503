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

    /// <summary>The room reports somebody's inventory, also this player's own.</summary>
    OtherPlayerInventoryUpdate = 7,
}

/// <summary>Told of every change of an inventory.</summary>
public abstract class OnInventoryItemEvent : BaseEvent;

/// <param name="Inventory">For reports of the room: the inventory as it is now.</param>
public readonly record struct OnInventoryItemEventParameters(
    IItemInfo? Item, int Amount, int SlotIndex, InventoryAction Action, InventoryState? Inventory = null);
