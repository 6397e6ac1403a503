using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Mission.Box;
using Drelan.Kesh.Mission.Craft;
using Drelan.Kesh.Mission.Items;

namespace Drelan.Kesh.Mission.Building;

/// <summary>
/// How much of each resource the buildings contain. Always counted from the standing buildings, so that it can't get out of step.
/// </summary>
/// <param name="infos">All kinds of buildings.</param>
internal sealed class VillageResources(IReadOnlyDictionary<string, IBuildingInfo> infos) : ISubBean
{
    [Inject] private readonly IDatabaseManager databaseManager = null!;
    [Inject] private readonly IBoxManager boxManager = null!;
    [Inject] private readonly IWorkbenchCraftManager workbenchCraftManager = null!;

    private readonly Dictionary<string, int> kinds = [];

    public void Add(string building) => kinds[building] = kinds.GetValueOrDefault(building) + 1;

    public void Remove(string building) => kinds[building] = Math.Max(0, kinds.GetValueOrDefault(building) - 1);

    public int UsedOf(string resource)
    {
        var used = boxManager.GetBuiltBoxes().Sum(box => Need(box.buildingName!, resource));
        foreach (var (building, count) in kinds)
            if (count > 0)
                used += count * Need(building, resource);
        foreach (var workbench in workbenchCraftManager.GetWorkbenchInstances())
            used += Need(workbench.buildingName, resource);
        return used;
    }

    public IReadOnlyList<BuildingResourceInfo> All() =>
        [.. databaseManager.GetAllInfoByType<ResourceItemInfo>().Select(item =>
            new BuildingResourceInfo(item.GetName(), UsedOf(item.GetName())))];

    /// <summary>Whether one more building of this kind would exceed a limit.</summary>
    public bool WouldExceed(IBuildingInfo building, IReadOnlyList<ResourceLimitData> limits)
    {
        foreach (var (item, needed) in building.GetNeededResources())
            foreach (var (limited, most) in limits)
                if (limited.GetName() == item.GetName() && UsedOf(item.GetName()) + needed > most)
                    return true;
        return false;
    }

    private int Need(string building, string resource)
    {
        if (infos.TryGetValue(building, out var info))
            foreach (var (item, needed) in info.GetNeededResources())
                if (item.GetName() == resource)
                    return needed;
        return 0;
    }
}
