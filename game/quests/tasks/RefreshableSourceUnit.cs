using Drelan.Kesh.Mission.Sources;

namespace Drelan.Kesh.Mission.Quest.Task.task;

/// <summary>Counts the trees and bushes that the local player harvests.</summary>
public sealed class RefreshableSourceUnit : UnitAction
{
    public override bool IsNeedAction(Unit unit, Type? eventType) => Is<RefreshableSourceInfo>(unit);

    public override int Check(TaskUnit task, TaskProgress progress, object? data) =>
        data is OnRefreshableSourcesEventParameters taken && taken.SourceInfo.GetName() == task.Name ? progress.have + 1 : progress.have;
}
