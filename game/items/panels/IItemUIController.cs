using System.Numerics;
using Drelan.Kesh.Mission.Items;

namespace Drelan.Kesh.Mission.Inventory;

/// <summary>The owner of a grid of items. The cells report to it what the player does.</summary>
public interface IItemUIController
{
    /// <summary>Called when a dragged item was dropped. Returns whether it has found a place.</summary>
    bool OnInventoryDragEnd();

    void SelectItem(int slotIdx);

    void DeselectAll();

    void SetDraggingSlot(ItemUISlot slot, Transform itemTransform);

    /// <summary>Position of the dragged item, in screen pixels.</summary>
    Vector2 GetDraggingItemPosition();

    InventoryItem? GetSelectedItem();

    IItemInfo? GetSelectedItemInfo();

    /// <summary>Whether the player can throw items away.</summary>
    bool IsCanDrop();

    /// <summary>Index of the selected slot, or -1.</summary>
    int GetSelectedSlot();

    void SplitSelectedItem(int newStackAmount);

    void PointerUp();
}
