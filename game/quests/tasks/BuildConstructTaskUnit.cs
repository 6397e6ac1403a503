/*
 * Measures a building task by the highest level placed now: 0 with none, 1 for a building of level
 * 0.
 */
using Drelan.Kesh.Mission.Building;

namespace Drelan.Kesh.Mission.Quest.Task.task;

/// <summary>Checks whether a building of a kind was put up.</summary>
public sealed class BuildConstructTaskUnit : UnitAction
{
    /// <summary>
    /// Tasks for level 2 or more are handled here only until one stands; then BuildUpgradeTaskUnit
    /// takes them.
    /// </summary>
    public override bool IsNeedAction(Unit unit, Type? eventType) =>
        eventType == typeof(OnBuildEvent) && Is<IBuildingInfo>(unit)
        && (unit.GetValue() == 1 || BuildingManager.HighestLevelOf(unit.GetName()) < 0);

    public override int Check(TaskUnit task, TaskProgress progress, object? data) => BuildingManager.HighestLevelOf(task.Name) + 1;
}
