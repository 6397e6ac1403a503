using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Global.PanelManager.UI;
using Drelan.Kesh.Mission.Box;
using Drelan.Kesh.Mission.CommonGameUI;
using Drelan.Kesh.Mission.Currencies;
using Drelan.Kesh.Mission.Gallery;

namespace Drelan.Kesh.Global.InApps;

/// <summary>The screen of the shop. It has two shelves, one for looks and emotes and one for tombs. Only one of them is visible.</summary>
[Singleton]
[PostResolveDependency(typeof(ICurrenciesManager), typeof(IBoxManager))]
public sealed class InAppStoreView : GalleryView, IInAppStoreView
{
    [Inject] private readonly SceneContext context = null!;
    [Inject] private readonly IInAppStoreUIController controller = null!;
    [Inject] private readonly ICommonGameUIController game = null!;
    [Inject] private readonly ICurrenciesManager currenciesManager = null!;
    [Inject] private readonly IBoxManager boxManager = null!;

    private InAppStoreTab currentTab;

    /// <summary>
    /// Whether the shelf has to be filled again. When a tomb is taken, many things change at once, but the shelf is filled only once.
    /// </summary>
    private bool isStale;

    public ShopCustomizationController Customization { get; set; } = null!;

    public ShopGravesController Graves { get; set; } = null!;

    public override IUIController GetCurrentController() => controller;

    public override void PostResolved()
    {
        base.PostResolved();
        context.InjectDependenciesTo(Graves.Gallery);
        context.InjectDependenciesTo(Graves.Gallery.Turning);
        context.InjectDependenciesTo(Customization);
        context.InjectDependenciesTo(Graves);
        // Each shelf has the tabs of both. Its own tab is always selected.
        Customization.Gallery.Tabs[1].Changed = isOn => Leave(isOn, InAppStoreTab.Graves);
        Graves.Gallery.Tabs[0].Changed = isOn => Leave(isOn, InAppStoreTab.Customization);
        currenciesManager.AddListener<OnCurrencyEvent>(_ => isStale = true, EventContextType.Scene);
        boxManager.AddListener<OnBoxEvent>(_ => isStale |= currentTab == InAppStoreTab.Graves, EventContextType.Scene);
    }

    public void OpenOnTab(InAppStoreTab tab)
    {
        game.CloseAllScreens();
        Open();
        SetStoreTab(tab);
    }

    public InAppStoreTab GetCurrentTab() => currentTab;

    public void RefreshStore()
    {
        if (IsOpened)
            SetStoreTab(currentTab);
    }

    public void CloseButtonClicked()
    {
        Close();
        game.Open();
    }

    public override void BackButtonClicked(bool isSceneContext) => CloseButtonClicked();

    protected override void OnUpdate()
    {
        if (HasKeys)
            (currentTab == InAppStoreTab.Graves ? Graves.Gallery : Gallery).HandleKeys();
        if (isStale)
            RefreshStore();
    }

    private void SetStoreTab(InAppStoreTab tab)
    {
        (currentTab, isStale) = (tab, false);
        var isOfGraves = tab == InAppStoreTab.Graves;
        (Customization.Gallery.Tabs[0].IsOn, Graves.Gallery.Tabs[1].IsOn) = (true, true);
        Customization.Gallery.SceneObject.SetActive(!isOfGraves);
        Graves.Gallery.SceneObject.SetActive(isOfGraves);
        if (isOfGraves)
            Graves.Show();
        else
            Customization.Show();
    }

    private void Leave(bool isOn, InAppStoreTab tab)
    {
        if (isOn)
            SetStoreTab(tab);
    }
}
