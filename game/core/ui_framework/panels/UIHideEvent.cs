using Drelan.Kesh.Common.EventController;

namespace Drelan.Kesh.Global.PanelManager;

/// <summary>Told when the first hider hides the interface, and when the last one has shown it again.</summary>
public abstract class UIHideEvent : BaseEvent;

public readonly record struct UIHideEventParameters(bool IsUIHidden);
