using Drelan.Kesh.Global.PanelManager.UI;

namespace Drelan.Kesh.Global.InApps;

public interface IInAppStoreView : IView
{
    void RefreshStore();

    InAppStoreTab GetCurrentTab();

    void OpenOnTab(InAppStoreTab tab);

    /// <summary>Closes the shop and shows the game's screen again.</summary>
    void CloseButtonClicked();
}
