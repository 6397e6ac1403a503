using Drelan.Kesh.Global.PanelManager.UI;

namespace Drelan.Kesh.Global.InApps;

public enum InAppStoreTab
{
    Customization = 5,
    Graves = 6,
}

/// <summary>The shop, where gems are spent.</summary>
public interface IInAppStoreUIController : IUIController
{
    /// <summary>Opens it on looks and emotes.</summary>
    void OpenStore();

    void OpenStoreOnTab(InAppStoreTab tab);

    /// <summary>The one that was last open; 0 before the first time.</summary>
    InAppStoreTab GetCurrentTab();

    /// <summary>Shows everything anew, if it is open.</summary>
    void RefreshStore();

    List<IAPProduct> GetAllProducts();
}
