using Drelan.Bindwell.Core;
using Drelan.Kesh.Common;

namespace Drelan.Kesh.Mission.Building;

/// <summary>Nothing is built yet.</summary>
[Singleton]
public sealed class BuildingManager : Component, IBuildingManager, IAbsent
{
    public int GetResourceUsedAmount(string resourceType) => 0;

    public int GetResourceLimit(string resourceType) => 0;
}
