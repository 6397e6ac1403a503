/*
 * Passes the calls for the shop on to its view, which holds the open tab, and reads the products
 * from the database, so that it needs no state of its own.
 */
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Global.PanelManager.UI;

namespace Drelan.Kesh.Global.InApps;

[Singleton]
public sealed class InAppStoreUIController : BaseUIController, IInAppStoreUIController
{
    [Inject] private readonly IInAppStoreView view = null!;
    [Inject] private readonly IDatabaseManager databaseManager = null!;

    public void OpenStore() => OpenStoreOnTab(InAppStoreTab.Customization);

    public void OpenStoreOnTab(InAppStoreTab tab) => view.OpenOnTab(tab);

    public InAppStoreTab GetCurrentTab() => view.GetCurrentTab();

    public void RefreshStore() => view.RefreshStore();

    public List<IAPProduct> GetAllProducts() => databaseManager.GetAllInfoByType<IAPProduct>();
}
