using Drelan.Kesh.Mission.Building;

namespace Drelan.Kesh.Mission.Quest.Task.task;

internal static class BuildingLevels
{
    /// <summary>Highest level of the placed buildings of a kind, starting with 0; -1 if there are none.</summary>
    public static int HighestLevelOf(this IBuildingManager buildings, string name)
    {
        var highest = -1;
        foreach (var building in buildings.GetBuildingByName(name))
            highest = Math.Max(highest, building.state.level);
        return highest;
    }
}
