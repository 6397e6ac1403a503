using Drelan.Kesh.Mission.Craft;

namespace Drelan.Kesh.Mission.Quest.Task.task;

/// <summary>Checks for a workbench or cooking place of a kind, when something happens there. Must be the only task of its quest.</summary>
public sealed class WorkbenchCraftUnit : UnitAction
{
    public override bool IsNeedAction(Unit unit, Type? eventType) => eventType == typeof(OnWorkbenchEvent);

    public override int Check(TaskUnit task, TaskProgress progress, object? data) =>
        data is OnWorkbenchEventParameters told
        && WorkbenchCraftManager.GetWorkbenchInstance(told.Guid) is { } bench && bench.buildingName == task.Name ? 1 : 0;
}
