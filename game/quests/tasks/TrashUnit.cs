using Drelan.Kesh.Mission.Trash;

namespace Drelan.Kesh.Mission.Quest.Task.task;

/// <summary>Counts things that the local player picks up from the ground.</summary>
public sealed class TrashUnit : UnitAction
{
    public override bool IsNeedAction(Unit unit, Type? eventType) => Is<TrashInfo>(unit);

    public override int Check(TaskUnit task, TaskProgress progress, object? data) =>
        data is OnTrashEventParameters taken && taken.TrashData?.trashInfo.GetName() == task.Name ? progress.have + 1 : progress.have;
}
