using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Mission.Building;

/// <summary>How comfortable buildings make the places around them.</summary>
public interface IHouseComfortManager : IPostResolved, IBean, IEventController<OnComfortEvent, OnComfortEventParameters>
{
    /// <summary>What a building that gives comfort enjoys itself; 0 for any other.</summary>
    int GetComfortLevelFor(string guid);

    int GetComfortLevelInPoint(Vector3 position);

    int GetComfortLevelNearLocalPlayer();
}
