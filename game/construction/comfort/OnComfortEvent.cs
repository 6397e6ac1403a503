using Drelan.Kesh.Common.EventController;

namespace Drelan.Kesh.Mission.Building;

/// <summary>A building that gives comfort was put up or has gone.</summary>
public abstract class OnComfortEvent : BaseEvent;

/// <param name="BuildingName">Tag of its kind.</param>
/// <param name="ComfortChange">Its bonus; below 0 when it has gone.</param>
public readonly record struct OnComfortEventParameters(string BuildingGuid, string BuildingName, int ComfortChange);
