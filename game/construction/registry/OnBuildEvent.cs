using System.Numerics;
using Drelan.Kesh.Common.EventController;

namespace Drelan.Kesh.Mission.Building;

public enum BuildAction
{
    Created = 0,

    /// <summary>Raised twice on the client that has taken the building down.</summary>
    Destroyed = 1,
    Changed = 2,
    Loaded = 3,
}

/// <summary>Raised on every client when a placed building is created, changed or destroyed.</summary>
public abstract class OnBuildEvent : BaseEvent;

public readonly record struct OnBuildEventParameters(string Guid, string BuildingName, Vector3 Position, BuildAction Action);
