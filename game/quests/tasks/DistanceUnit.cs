using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Mission.Quest.Task.task;

/// <param name="distance">Metres since the last event.</param>
public readonly record struct PlayerDistanceEvenParameters(int distance);

/// <summary>Counts the metres that the local player walks.</summary>
public sealed class DistanceUnit : UnitAction
{
    public override bool IsNeedAction(Unit unit, Type? eventType) => unit.GetName() == SelectiveStringTagsContainer.QuestDistanceTasks;

    public override int Check(TaskUnit task, TaskProgress progress, object? data) =>
        data is PlayerDistanceEvenParameters walked ? progress.have + walked.distance : progress.have;
}
