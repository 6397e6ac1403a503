using Drelan.Kesh.Common.EventController;

namespace Drelan.Kesh.Mission.MobManager;

public enum EventResult
{
    /// <summary>Players have beaten them all.</summary>
    Success = 0,

    Cancel = 1,
}

/// <summary>Told on the host when a scripted fight is over.</summary>
public abstract class EventMobEvent : BaseEvent;

/// <param name="eventHash">What <see cref="IEventMobManager.StartEventMasterOnly"/> gave back.</param>
public readonly record struct EventMobEventParameters(int eventHash, EventResult Result);
