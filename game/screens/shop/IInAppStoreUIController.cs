using Drelan.Kesh.Global.PanelManager.UI;

namespace Drelan.Kesh.Global.InApps;

public enum InAppStoreTab
{
    Customization = 5,
    Graves = 6,
}

/// <summary>Controls the shop, in which the player spends his gems.</summary>
public interface IInAppStoreUIController : IUIController
{
    /// <summary>Opens the shop with the looks and emotes.</summary>
    void OpenStore();

    void OpenStoreOnTab(InAppStoreTab tab);

    /// <summary>The tab that was last open, or 0 before the first time.</summary>
    InAppStoreTab GetCurrentTab();

    /// <summary>Updates everything in the shop, if it is open.</summary>
    void RefreshStore();

    List<IAPProduct> GetAllProducts();
}
