using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Global.PanelManager.UI;

namespace Drelan.Kesh.Global.PanelManager;

/// <summary>
/// Keeps track of the open views of a canvas and gives them the focus. To open and close a view, call <see cref="IView.Open"/> and
/// <see cref="IView.Close"/>, which use this manager.
/// </summary>
public interface IPanelManager : IBean, IEventController<UIHideEvent, UIHideEventParameters>
{
    void OpenPanel(IView view);

    void ClosePanel(IView view);

    IView? GetCurrentOpenedContentView();

    /// <summary>Returns the most important open view: the banner, the newest pop-up, the content or the toolbar, in this order.</summary>
    IView? GetOpenedViewByImportance();

    /// <summary>Hides content, toolbar and pop-ups, until each caller has called <see cref="UnhideUI"/> as often as this method.</summary>
    void HideUI(IUIHider hider);

    void UnhideUI(IUIHider hider);

    /// <summary>Closes pop-ups, content and toolbar, but not the banner.</summary>
    void CloseAllPanels();

    void ResetActiveInputCallers();

    bool IsUIHidden();
}
