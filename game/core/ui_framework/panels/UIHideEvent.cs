using Drelan.Kesh.Common.EventController;

namespace Drelan.Kesh.Global.PanelManager;

/// <summary>Raised when the user interface is hidden, and when it is visible again.</summary>
public abstract class UIHideEvent : BaseEvent;

public readonly record struct UIHideEventParameters(bool IsUIHidden);
