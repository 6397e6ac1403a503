using Drelan.Kesh.Mission.Quest.Task;

namespace Drelan.Kesh.Mission.Quest;

/// <summary>Counts the tasks of quests anew.</summary>
internal sealed class TaskCounter(IReadOnlyList<UnitAction> checkers)
{
    /// <summary>Counts every task that the event concerns.</summary>
    /// <param name="isChanged">Some task has another count than before.</param>
    /// <returns>All tasks are done. A task that nothing counts never is.</returns>
    public bool IsProgressComplete(Quest quest, Type? eventType, object? data, out bool isChanged)
    {
        isChanged = false;
        var isComplete = true;
        foreach (var task in quest.GetInfo()!.Tasks)
            isComplete &= IsComplete(quest, task, eventType, data, ref isChanged);
        return isComplete;
    }

    /// <summary>When several checkers take a task, all have to agree, and the last one's count stays.</summary>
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
            isChanged |= have != old.have;
            isComplete &= have >= task.Value;
            isTaken = true;
        }
        return isTaken && isComplete;
    }
}
