using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Input.AdditionalComponents;
using Drelan.Kesh.Common.PanelManager.UI;

namespace Drelan.Kesh.Global.PanelManager.UI;

/// <summary>
/// What all views share. One that overrides <see cref="Open"/>, <see cref="Close"/> or <see cref="PostResolved"/> calls the
/// base first; one that calls services in its start hook names them in a list of its own.
/// </summary>
[PostResolveDependency]
public abstract class BaseView : Component, IView, IPostResolved
{
    [Inject] protected readonly IPanelManager PanelManager = null!;

    private IReadOnlyList<IFocusHandler> focusHandlers = [];
    private IReadOnlyList<InputCaller> inputCallers = [];

    protected bool IsOpened { get; set; }

    /// <summary>Keys mean this view: it is open, and none lies above it.</summary>
    protected bool HasKeys => IsOpened && PanelManager.GetOpenedViewByImportance() == (IView)this;

    /// <summary>Finds the focus handlers and on-screen controls in it. Those added later are not known.</summary>
    public virtual void PostResolved()
    {
        focusHandlers = SceneObject.AllBelow<IFocusHandler>(inactiveToo: true);
        inputCallers = SceneObject.AllBelow<InputCaller>(inactiveToo: true);
    }

    public abstract IUIController? GetCurrentController();

    public abstract ViewType GetViewType();

    public virtual bool IsOverlapFocus() => true;

    public virtual void Open()
    {
        IsOpened = true;
        PanelManager.OpenPanel(this);
        // Whoever is opened again is closed first, by its place's own rule.
        IsOpened = true;
        GetCurrentController()?.OnOpen();
    }

    public virtual void Close()
    {
        if (!this.IsAlive())
            return;
        IsOpened = false;
        PanelManager.ClosePanel(this);
        GetCurrentController()?.OnClose();
    }

    public virtual void OnFocus()
    {
        GetCurrentController()?.OnFocus();
        foreach (var handler in focusHandlers)
            handler.OnFocus();
    }

    public virtual void OnFocusLost()
    {
        GetCurrentController()?.OnFocusLost();
        foreach (var handler in focusHandlers)
            handler.OnFocusLost();
    }

    public SceneObject GetSceneObject() => SceneObject;

    public new bool IsActive() => IsOpened;

    public void ResetInputCallers()
    {
        foreach (var caller in inputCallers)
            caller.ResetToDefaultState();
    }
}
