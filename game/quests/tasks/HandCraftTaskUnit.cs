/*
 * Recounts the item in the inventories at inventory events and keeps the old progress at others.
 */
using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Mission.Craft;
using Drelan.Kesh.Mission.Inventory;

namespace Drelan.Kesh.Mission.Quest.Task.task;

/// <summary>Counts items that can be crafted by hand.</summary>
public sealed class HandCraftTaskUnit : UnitAction
{
    public override bool IsNeedAction(Unit unit, Type? eventType)
    {
        // One recipe without a workbench is enough. A recipe that FindInfo doesn't know gives
        // null, which is not equal to false, so it is passed over.
        if (CraftManager.CraftedBySchemes(unit.GetName()) is { } schemes)
            foreach (var scheme in schemes)
                if (DatabaseManager.FindInfo<ICraftScheme>(scheme)?.IsWorkbenchCraft() == false)
                    return true;
        return false;
    }

    public override int Check(TaskUnit task, TaskProgress progress, object? data) =>
        data is OnInventoryItemEventParameters ? InventoryManager.GetItemInventoriesCount(task.Name) : progress.have;
}
