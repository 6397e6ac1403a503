using Drelan.Kesh.Common.EventController;

namespace Drelan.Kesh.Global.Loading;

/// <summary>Raised when the loading screen has opened or closed.</summary>
public abstract class LoadingEvent : BaseEvent;

public readonly record struct LoadingEventParameters(bool HasLoading);
