using System.Numerics;
using Drelan.Kesh.Mission.Items;

namespace Drelan.Kesh.Mission.Inventory;

/// <summary>Whoever owns a grid of items: the cells report to it, and it decides.</summary>
public interface IItemUIController
{
    /// <summary>Something was let go. True when it has found a place.</summary>
    bool OnInventoryDragEnd();

    void SelectItem(int slotIdx);

    void DeselectAll();

    void SetDraggingSlot(ItemUISlot slot, Transform itemTransform);

    /// <summary>Where what is being dragged is, in screen pixels.</summary>
    Vector2 GetDraggingItemPosition();

    InventoryItem? GetSelectedItem();

    IItemInfo? GetSelectedItemInfo();

    /// <summary>Things may be thrown away now.</summary>
    bool IsCanDrop();

    /// <summary>Number of the selected slot, or -1.</summary>
    int GetSelectedSlot();

    void SplitSelectedItem(int newStackAmount);

    void PointerUp();
}
