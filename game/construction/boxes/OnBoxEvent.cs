using Drelan.Kesh.Common.EventController;

namespace Drelan.Kesh.Mission.Box;

public enum BoxAction
{
    Changed = 0,
    Deleted = 1,
    Created = 2,
}

/// <summary>Raised on every client when a box or its contents have changed.</summary>
public abstract class OnBoxEvent : BaseEvent;

/// <param name="Box">Null when the box is gone, or has not arrived yet.</param>
public readonly record struct OnBoxEventParameters(string Id, BoxInstance? Box, BoxAction Action);
