using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Input.AdditionalComponents;
using Drelan.Kesh.Common.PanelManager.UI;

namespace Drelan.Kesh.Global.PanelManager.UI;

/// <summary>
/// Base of all views. Subclasses that override <see cref="Open"/>, <see cref="Close"/> or <see cref="PostResolved"/> have to call
/// the base method first. If their start hook uses services, they need their own <see cref="PostResolveDependencyAttribute"/>.
/// </summary>
[PostResolveDependency]
public abstract class BaseView : Component, IView, IPostResolved
{
    [Inject] protected readonly IPanelManager PanelManager = null!;

    private IReadOnlyList<IFocusHandler> focusHandlers = [];
    private IReadOnlyList<InputCaller> inputCallers = [];

    protected bool IsOpened { get; set; }

    /// <summary>Whether the view receives keys: it is open, and no other view lies above it.</summary>
    protected bool HasKeys => IsOpened && PanelManager.GetOpenedViewByImportance() == (IView)this;

    /// <summary>Finds the focus handlers and on-screen controls of the view. Those that are added later are ignored.</summary>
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
        // If the view was open already, the panel manager has just closed it and so reset the flag.
        IsOpened = true;
        // A view without buttons, such as a tip, can't be answered by mistake.
        if (SceneObject.GetBelow<Widget>(inactiveToo: true) is not null)
            Engine.Module<UserInterface>().NoteOpening();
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
