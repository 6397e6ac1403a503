using Drelan.Kesh.Mission.Items;

namespace Drelan.Kesh.Mission.Quest.Task.task;

/// <summary>Counts an item that all players of the room carry together.</summary>
public sealed class InventoryItemUnit : UnitAction
{
    public override bool IsNeedAction(Unit unit, Type? eventType) => Is<IItemInfo>(unit);

    public override int Check(TaskUnit task, TaskProgress progress, object? data) => InventoryManager.GetItemInventoriesCount(task.Name);
}
