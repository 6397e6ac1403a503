using Drelan.Kesh.Global.PanelManager.UI;

namespace Drelan.Kesh.Global.PanelManager;

/// <summary>Tells keyboard and mouse inputs whether a view of the canvas receives them.</summary>
internal interface IOpenPanels
{
    /// <summary>
    /// Whether the view is the newest pop-up that takes the focus. If there is none, whether the view is the content and no toolbar
    /// is open.
    /// </summary>
    bool IsAlone(IView view);
}
