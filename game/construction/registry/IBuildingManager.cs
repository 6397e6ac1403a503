using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Mission.Building;

/// <summary>All that is built in the world.</summary>
public interface IBuildingManager : IBean
{
    /// <summary>How much of a resource stands in buildings.</summary>
    int GetResourceUsedAmount(string resourceType);

    /// <summary>How much of it the village may build with.</summary>
    int GetResourceLimit(string resourceType);
}
