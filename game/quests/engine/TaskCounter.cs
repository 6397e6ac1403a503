using Drelan.Kesh.Mission.Quest.Task;

namespace Drelan.Kesh.Mission.Quest;

/// <summary>Updates the progress of quest tasks.</summary>
internal sealed class TaskCounter(IReadOnlyList<UnitAction> checkers)
{
    /// <summary>Updates all tasks of a quest that an event concerns.</summary>
    /// <param name="isChanged">Whether the progress of any task has changed, or how many it asks for.</param>
    /// <returns>Whether all tasks are done. A task without a checker is never done.</returns>
    public bool IsProgressComplete(Quest quest, Type? eventType, object? data, out bool isChanged)
    {
        isChanged = false;
        var isComplete = true;
        foreach (var task in quest.GetInfo()!.Tasks)
            isComplete &= IsComplete(quest, task, eventType, data, ref isChanged);
        return isComplete;
    }

    /// <summary>If several checkers handle a task, all of them must report it as done, and the progress of the last one is kept.</summary>
    private bool IsComplete(Quest quest, TaskUnit task, Type? eventType, object? data, ref bool isChanged)
    {
        var (isTaken, isComplete) = (false, true);
        foreach (var checker in checkers)
        {
            if (!checker.IsNeedAction(task, eventType))
                continue;
            var old = quest.progress.GetValueOrDefault(task.Name);
            var have = checker.Check(task, old, data);
            quest.progress[task.Name] = new(task.Name, have, task.Value);
            // A save from an earlier version may ask for another number.
            isChanged |= have != old.have || task.Value != old.need;
            isComplete &= have >= task.Value;
            isTaken = true;
        }
        return isTaken && isComplete;
    }
}
