/*
 * Tracks whether a screen is open. Overrides of OnOpen and OnClose must call the base method to
 * keep IsOpened current.
 */
namespace Drelan.Kesh.Global.PanelManager.UI;

public abstract class BaseUIController : Component, IUIController
{
    protected bool IsOpened { get; set; }

    public virtual void OnOpen() => IsOpened = true;

    public virtual void OnClose() => IsOpened = false;

    public virtual void OnFocus() { }

    public virtual void OnFocusLost() { }
}
