
namespace Drelan.Kesh.Mission.Inventory;

/// <summary>The picture in a cell, which can be carried over the screen. It always comes home: the cells show what has changed.</summary>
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
            OnDragEndCallback = () => equipment.Controller?.OnInventoryDragEnd() ?? false;
        }
    }

    /// <summary>The pointer leaves the cell together with it, which nobody else tells the cell.</summary>
    public override void OnBeginDrag(Pointer pointer)
    {
        base.OnBeginDrag(pointer);
        cell?.OnPointerExit(pointer);
    }

    /// <summary>Takes the release that its cell waits for, to look pressed no longer and to know a click from a long press.</summary>
    public override void OnPointerUp(Pointer pointer)
    {
        base.OnPointerUp(pointer);
        cell?.OnPointerUp(pointer);
        FindAbove<ItemUISlot>()?.OnPointerUp(pointer);
    }

    private T? FindAbove<T>() where T : Component => SceneObject.GetAbove<T>();
}
