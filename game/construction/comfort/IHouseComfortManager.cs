using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Mission.Building;

/// <summary>How comfortable buildings make the places around them.</summary>
public interface IHouseComfortManager : IPostResolved, IBean, IEventController<OnComfortEvent, OnComfortEventParameters>
{
    /// <summary>The comfort at a building that gives comfort itself, including its own; 0 for any other building.</summary>
    int GetComfortLevelFor(string guid);

    int GetComfortLevelInPoint(Vector3 position);

    int GetComfortLevelNearLocalPlayer();
}
