using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.EventController;

namespace Drelan.Kesh.Mission.Building;

/// <summary>All that is built in the world.</summary>
public interface IBuildingManager : IBean, IEventController<OnBuildEvent, OnBuildEventParameters>
{
    IReadOnlyCollection<BuildingInstance> GetBuildingStates();

    BuildingInstance? GetBuildingById(string guid);

    /// <summary>How much of a resource stands in buildings.</summary>
    int GetResourceUsedAmount(string resourceType);

    /// <summary>How much of it the village may build with.</summary>
    int GetResourceLimit(string resourceType);
}
