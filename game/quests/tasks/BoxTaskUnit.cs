using Drelan.Kesh.Mission.Box;

namespace Drelan.Kesh.Mission.Quest.Task.task;

/// <summary>
/// Checks for a box that has at least the level that the task asks for: friends may have made it larger before the quest began. Must be the
/// only task of its quest. Tasks can ask for level 1 only: the count is never higher, so higher levels are never reached, and a task for
/// level 0 is done at the first event of any box.
/// </summary>
public sealed class BoxTaskUnit : UnitAction
{
    public override bool IsNeedAction(Unit unit, Type? eventType) => eventType == typeof(OnBoxEvent);

    public override int Check(TaskUnit task, TaskProgress progress, object? data)
    {
        if (data is not OnBoxEventParameters told)
            return progress.have;
        return told.Box is { } box && box.buildingName == task.Name && box.level >= task.Value ? 1 : 0;
    }
}
