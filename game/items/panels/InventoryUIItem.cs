
namespace Drelan.Kesh.Mission.Inventory;

/// <summary>
/// The picture of an item in a cell, which can be dragged. It always returns to its cell, as the cells show what has changed.
/// </summary>
public sealed class InventoryUIItem : DraggableItem
{
    private Widget? cell;

    protected override void OnCreated()
    {
        base.OnCreated();
        DontDestroy = true;
        var top = SceneObject;
        while (top.Parent is { } above)
            top = above;
        ParentCanvasTransform = top.Transform;
        cell = FindAbove<Widget>();
        if (FindAbove<ItemUISlot>() is { } slot)
        {
            OnDragBeginCallback = () => slot.Controller?.SetDraggingSlot(slot, Transform);
            OnDragEndCallback = () => slot.Controller?.OnInventoryDragEnd() ?? false;
        }
        else if (FindAbove<EquipmentUISlot>() is { } equipment)
        {
            OnDragBeginCallback = () => equipment.Controller?.SetDraggingEquipment(equipment, Transform);
            OnDragEndCallback = () => equipment.Controller?.OnEquipmentDragEnd() ?? false;
        }
    }

    /// <summary>Tells the cell that the pointer leaves it, as nothing else does so during a drag.</summary>
    public override void OnBeginDrag(Pointer pointer)
    {
        base.OnBeginDrag(pointer);
        cell?.OnPointerExit(pointer);
    }

    /// <summary>Passes the release on to the cell, which needs it to look released and to tell a click from a long press.</summary>
    public override void OnPointerUp(Pointer pointer)
    {
        base.OnPointerUp(pointer);
        cell?.OnPointerUp(pointer);
        FindAbove<ItemUISlot>()?.OnPointerUp(pointer);
    }

    private T? FindAbove<T>() where T : Component => SceneObject.GetAbove<T>();
}
