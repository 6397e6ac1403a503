using System.Numerics;
using Drelan.Kesh.Common.EventController;

namespace Drelan.Kesh.Mission.Building;

public enum BuildAction
{
    Created = 0,

    /// <summary>
    /// The building was taken down. The player who does it gets this event twice: at once, and again when the host has confirmed it.
    /// </summary>
    Destroyed = 1,

    Changed = 2,
    Loaded = 3,
}

/// <summary>Raised on every client when a placed building is created, changed or destroyed.</summary>
public abstract class OnBuildEvent : BaseEvent;

public readonly record struct OnBuildEventParameters(string Guid, string BuildingName, Vector3 Position, BuildAction Action);
