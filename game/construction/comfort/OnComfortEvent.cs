using Drelan.Kesh.Common.EventController;

namespace Drelan.Kesh.Mission.Building;

/// <summary>Raised when a building that gives comfort was put up or has gone.</summary>
public abstract class OnComfortEvent : BaseEvent;

/// <param name="BuildingName">Tag of the kind of building.</param>
/// <param name="ComfortChange">Comfort bonus of the building; below 0 when it has gone.</param>
public readonly record struct OnComfortEventParameters(string BuildingGuid, string BuildingName, int ComfortChange);
