using Drelan.Kesh.Common.EventController;

namespace Drelan.Kesh.Global.CanvasManager;

public abstract class PauseEvent : BaseEvent;

public abstract class PauseActivateEvent : PauseEvent;

/// <summary>Raised when the view of the scene was opened.</summary>
public abstract class PauseDeactivateEvent : PauseEvent;

public readonly record struct PauseEventParametrs;
