using Drelan.Kesh.Common.EventController;

namespace Drelan.Kesh.Global.Loading;

/// <summary>The loading screen has opened, or has closed.</summary>
public abstract class LoadingEvent : BaseEvent;

public readonly record struct LoadingEventParameters(bool HasLoading);
