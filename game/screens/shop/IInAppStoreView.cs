using Drelan.Kesh.Global.PanelManager.UI;

namespace Drelan.Kesh.Global.InApps;

public interface IInAppStoreView : IView
{
    void RefreshStore();

    InAppStoreTab GetCurrentTab();

    void OpenOnTab(InAppStoreTab tab);

    /// <summary>Goes back to the game.</summary>
    void CloseButtonClicked();
}
