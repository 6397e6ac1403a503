using Drelan.Kesh.Common.Kit;
using Drelan.Kesh.Mission.Building;

namespace Drelan.Kesh.Mission.Quest.Task.task;

/// <summary>Counts the levels of a kind of building that stands already. One that is beyond the task can no longer fulfil it.</summary>
public sealed class BuildUpgradeTaskUnit : UnitAction
{
    public override bool IsNeedAction(Unit unit, Type? eventType) =>
        eventType == typeof(OnBuildEvent) && Is<IBuildingInfo>(unit) && unit.GetValue() >= 2
        && GetHightestBuildLevel(unit.GetName()) is var level && level > 0 && unit.GetValue() >= level;

    public override int Check(TaskUnit task, TaskProgress progress, object? data) => GetHightestBuildLevel(task.Name);

    public override Sprite GetIcon(string name) => Icons.Get(DatabaseManager.GetInfo<IBuildingInfo>(name)!.GetIcon());

    /// <summary>Counts from 1; 0 when there is none.</summary>
    public int GetHightestBuildLevel(string name) => BuildingManager.HighestLevelOf(name) + 1;
}
