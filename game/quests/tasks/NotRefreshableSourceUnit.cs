/*
 * Raises the progress by 1 for each source event that bears the task's name; unlike the inventory
 * tasks, it has no stored amount to recount from.
 */
using Drelan.Kesh.Mission.Sources;

namespace Drelan.Kesh.Mission.Quest.Task.task;

/// <summary>Counts the rocks that the local player breaks.</summary>
public sealed class NotRefreshableSourceUnit : UnitAction
{
    public override bool IsNeedAction(Unit unit, Type? eventType) => Is<NotRefreshableSourceInfo>(unit);

    /// <summary>
    /// Null data, as from neighbour events, leaves the progress unchanged.
    /// </summary>
    public override int Check(TaskUnit task, TaskProgress progress, object? data) =>
        data is OnNotRefreshableSourcesEventParameters taken && taken.SourceInfo.GetName() == task.Name ? progress.have + 1 : progress.have;
}
