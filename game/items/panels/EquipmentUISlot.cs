using Drelan.Kesh.Common.Kit;
using Drelan.Kesh.Mission.Items;

namespace Drelan.Kesh.Mission.Inventory;

/// <summary>An equipment slot. If empty, it shows a faint picture of what belongs there.</summary>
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

    /// <summary>A click shows the details of the item, a double click takes it off. So does Enter if it has shown them before.</summary>
    public void OnPointerClick(Pointer pointer)
    {
        var isUsedByKeys = Face.IsChosen && Engine.Module<UserInterface>().KeyStop?.SceneObject == SceneObject;
        if (pointer.Clicks == 2 || isUsedByKeys)
            Controller?.UnequipItem(this);
        else if (Item is not null)
            Controller?.SelectEquipment(this);
    }
}

/// <summary>Marks the area around the figure. Items that are dropped there are equipped.</summary>
public sealed class EquipmentUIArea : Component;

/// <summary>Marks the window with the items. Items that are dropped outside fall to the ground.</summary>
public sealed class InventoryFrame : Component;

/// <summary>Marks the area of the item grid, including the gaps between cells.</summary>
public sealed class InventoryContent : Component;

/// <summary>Marks an area where items can be thrown away.</summary>
public sealed class InventoryDropOutArea : Component;
