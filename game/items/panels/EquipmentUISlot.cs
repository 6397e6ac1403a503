using Drelan.Kesh.Common.Kit;
using Drelan.Kesh.Mission.Items;

namespace Drelan.Kesh.Mission.Inventory;

/// <summary>A place for something worn or held. Its ghost tells what belongs there.</summary>
public sealed class EquipmentUISlot : Component, IPointerClick
{
    public ItemSlot Face { get; set; } = null!;

    public InventoryUIItem Handle { get; set; } = null!;

    public EquipmentSlot SlotType { get; set; }

    public EquipmentItemBase? Item { get; private set; }

    public IInventoryUIController? Controller { get; set; }

    public EquipmentSlot GetSlotType() => SlotType;

    public EquipmentItemBase? GetItem() => Item;

    public void SetData(EquipmentItemBase? item)
    {
        Item = item;
        Face.Show(item is null ? null : Icons.Get(item.GetIcon()));
        Handle.Enabled = item is not null;
    }

    /// <summary>A click tells about it, a second one in a row takes it off.</summary>
    public void OnPointerClick(Pointer pointer)
    {
        if (pointer.Clicks == 2)
            Controller?.UnequipItem(this);
        else if (Item is not null)
            Controller?.SelectEquipment(this);
    }
}

/// <summary>Marks the area around the figure: what is let go there is put on.</summary>
public sealed class EquipmentUIArea : Component;

/// <summary>Marks the window with the items. Beside it, things fall to the ground.</summary>
public sealed class InventoryFrame : Component;

/// <summary>Marks the area of the grid, also between its cells.</summary>
public sealed class InventoryContent : Component;

/// <summary>Marks a place where things can be thrown away.</summary>
public sealed class InventoryDropOutArea : Component;
