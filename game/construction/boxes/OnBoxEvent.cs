using Drelan.Kesh.Common.EventController;

namespace Drelan.Kesh.Mission.Box;

public enum BoxAction
{
    Changed = 0,
    Deleted = 1,
    Created = 2,
}

/// <summary>Told on every client when a box, or what it holds, has changed.</summary>
public abstract class OnBoxEvent : BaseEvent;

/// <param name="Box">Null when it is gone, or has yet to arrive.</param>
public readonly record struct OnBoxEventParameters(string Id, BoxInstance? Box, BoxAction Action);
