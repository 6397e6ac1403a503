/*
 * Answers IView with empty methods, null or false, so callers need no special case. Open does not
 * reach the panel manager, so it gives the view no place and no focus.
 */
using Drelan.Kesh.Common;

namespace Drelan.Kesh.Global.PanelManager.UI;

/// <summary>Stands for a screen that isn't there yet: it never opens.</summary>
public abstract class AbsentView : Component, IView, IAbsent
{
    public void Open() { }

    public void Close() { }

    public void OnFocus() { }

    public void OnFocusLost() { }

    public IUIController? GetCurrentController() => null;

    public SceneObject? GetSceneObject() => null;

    public ViewType GetViewType() => ViewType.PopUp;

    public bool IsOverlapFocus() => false;

    public new bool IsActive() => false;

    public void ResetInputCallers() { }
}
