using Drelan.Kesh.Global.PanelManager.UI;

namespace Drelan.Kesh.Global.PanelManager;

/// <summary>What keyboard and mouse need to know of a canvas.</summary>
internal interface IOpenPanels
{
    /// <summary>Whether it is the newest pop-up or, without any, the content with no toolbar beside it.</summary>
    bool IsAlone(IView view);
}
