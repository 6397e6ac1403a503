using Drelan.Kesh.Common.EventController;

namespace Drelan.Kesh.Mission.MobManager;

public enum EventResult
{
    /// <summary>Players have killed all creatures.</summary>
    Success = 0,

    Cancel = 1,
}

/// <summary>Raised on the host when a scripted fight is over.</summary>
public abstract class EventMobEvent : BaseEvent;

/// <param name="eventHash">The key that <see cref="IEventMobManager.StartEventMasterOnly"/> has returned.</param>
public readonly record struct EventMobEventParameters(int eventHash, EventResult Result);
