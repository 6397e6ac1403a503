using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Global.PanelManager.UI;

/// <summary>The visible part of a screen. It shows values and reports clicks, and leaves all decisions to its controller.</summary>
public interface IView : IBean
{
    /// <summary>Opens the view through its panel manager.</summary>
    void Open();

    void Close();

    void OnFocus();

    void OnFocusLost();

    IUIController? GetCurrentController();

    /// <summary>Returns the object to show and hide with the view, or null if the view is not a component.</summary>
    SceneObject? GetSceneObject();

    ViewType GetViewType();

    /// <summary>Whether a pop-up takes the focus from the views below.</summary>
    bool IsOverlapFocus();

    /// <summary>Whether the view is open, even if the user interface is hidden.</summary>
    bool IsActive();

    /// <summary>Resets the on-screen controls of the view, as if the player had released them.</summary>
    void ResetInputCallers();
}
