using Drelan.Bindwell.Core;
using Drelan.Kesh.Common;
using Drelan.Kesh.Common.EventController;

namespace Drelan.Kesh.Mission.Building;

/// <summary>Nothing is built yet.</summary>
[Singleton]
public sealed class BuildingManager : Component, IBuildingManager, IAbsent
{
    public IReadOnlyCollection<BuildingInstance> GetBuildingStates() => [];

    public BuildingInstance? GetBuildingById(string guid) => null;

    public int GetResourceUsedAmount(string resourceType) => 0;

    public int GetResourceLimit(string resourceType) => 0;

    public void AddListener<TA>(Action<OnBuildEventParameters> action, EventContextType eventContextType) where TA : OnBuildEvent { }

    public void RemoveListener<TR>(Action<OnBuildEventParameters> action, EventContextType eventContextType) where TR : OnBuildEvent { }
}
