using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Global.PanelManager.UI;

namespace Drelan.Kesh.Global.PanelManager;

/// <summary>
/// Knows which views of a canvas are open and which of them has the focus. Screens use <see cref="IView.Open"/> and
/// <see cref="IView.Close"/>, which come here.
/// </summary>
public interface IPanelManager : IBean, IEventController<UIHideEvent, UIHideEventParameters>
{
    void OpenPanel(IView view);

    void ClosePanel(IView view);

    IView? GetCurrentOpenedContentView();

    /// <summary>The banner, else the newest pop-up, else the content, else the toolbar.</summary>
    IView? GetOpenedViewByImportance();

    /// <summary>Hides content, toolbar and pop-ups until everybody who hid them has called <see cref="UnhideUI"/> as often.</summary>
    void HideUI(IUIHider hider);

    void UnhideUI(IUIHider hider);

    /// <summary>Closes pop-ups, content and toolbar; a banner stays.</summary>
    void CloseAllPanels();

    void ResetActiveInputCallers();

    bool IsUIHidden();
}
