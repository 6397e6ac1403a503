using Drelan.Kesh.Common.Kit;
using Drelan.Kesh.Mission.Building;

namespace Drelan.Kesh.Mission.Quest.Task.task;

/// <summary>
/// Checks the level of an existing building. If it is above the level that the task asks for, the task can no longer be completed.
/// </summary>
public sealed class BuildUpgradeTaskUnit : UnitAction
{
    public override bool IsNeedAction(Unit unit, Type? eventType) =>
        eventType == typeof(OnBuildEvent) && Is<IBuildingInfo>(unit) && unit.GetValue() >= 2
        && GetHightestBuildLevel(unit.GetName()) is var level && level > 0 && unit.GetValue() >= level;

    public override int Check(TaskUnit task, TaskProgress progress, object? data) => GetHightestBuildLevel(task.Name);

    public override Sprite GetIcon(string name) => Icons.Get(DatabaseManager.GetInfo<IBuildingInfo>(name)!.GetIcon());

    /// <summary>Highest level of the buildings of a kind, starting with 1; 0 if there are none.</summary>
    public int GetHightestBuildLevel(string name) => BuildingManager.HighestLevelOf(name) + 1;
}
