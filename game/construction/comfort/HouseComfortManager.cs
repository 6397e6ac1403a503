using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common;
using Drelan.Kesh.Common.EventController;

namespace Drelan.Kesh.Mission.Building;

/// <summary>No place is comfortable yet.</summary>
[Singleton]
public sealed class HouseComfortManager : Component, IHouseComfortManager, IAbsent
{
    public void PostResolved() { }

    public int GetComfortLevelFor(string guid) => 0;

    public int GetComfortLevelInPoint(Vector3 position) => 0;

    public int GetComfortLevelNearLocalPlayer() => 0;

    public void AddListener<TA>(Action<OnComfortEventParameters> action, EventContextType eventContextType) where TA : OnComfortEvent { }

    public void RemoveListener<TR>(Action<OnComfortEventParameters> action, EventContextType eventContextType) where TR : OnComfortEvent { }
}
