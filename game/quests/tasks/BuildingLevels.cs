using Drelan.Kesh.Mission.Building;

namespace Drelan.Kesh.Mission.Quest.Task.task;

internal static class BuildingLevels
{
    /// <summary>The highest level among the placed buildings of that kind, from 0; -1 when there is none.</summary>
    public static int HighestLevelOf(this IBuildingManager buildings, string name)
    {
        var highest = -1;
        foreach (var building in buildings.GetBuildingByName(name))
            highest = Math.Max(highest, building.state.level);
        return highest;
    }
}
