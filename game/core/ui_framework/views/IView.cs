using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Global.PanelManager.UI;

/// <summary>The visible half of a screen. It shows values and reports clicks; its controller decides.</summary>
public interface IView : IBean
{
    /// <summary>Opens it, by way of its panel manager.</summary>
    void Open();

    void Close();

    void OnFocus();

    void OnFocusLost();

    IUIController? GetCurrentController();

    /// <summary>What is shown and hidden with it; none for a view that is no component.</summary>
    SceneObject? GetSceneObject();

    ViewType GetViewType();

    /// <summary>For a pop-up: whether it takes the focus from what lies below.</summary>
    bool IsOverlapFocus();

    /// <summary>Whether it counts as open.</summary>
    bool IsActive();

    /// <summary>Puts every on-screen control in it at rest.</summary>
    void ResetInputCallers();
}
