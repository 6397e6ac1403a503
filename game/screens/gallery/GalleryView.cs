using System.Globalization;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.BackButton;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Global.Localization;
using Drelan.Kesh.Global.PanelManager.UI;
using Drelan.Kesh.Mission.Currencies;

namespace Drelan.Kesh.Mission.Gallery;

/// <summary>The base of all screens with a gallery.</summary>
[PostResolveDependency(typeof(ICurrenciesManager))]
public abstract class GalleryView : BaseView, IBackButtonListener
{
    [Inject] protected readonly ILocalizationManager LocalizationManager = null!;
    [Inject] private readonly SceneContext context = null!;
    [Inject] private readonly ICurrenciesManager currenciesManager = null!;

    public Gallery Gallery { get; set; } = null!;

    public Label Gems { get; set; } = null!;

    public override ViewType GetViewType() => ViewType.Content;

    public override void PostResolved()
    {
        base.PostResolved();
        context.InjectDependenciesTo(Gallery);
        context.InjectDependenciesTo(Gallery.Turning);
        currenciesManager.AddListener<OnCurrencyEvent>(_ => ShowGems(), EventContextType.Scene);
    }

    public override void Open()
    {
        base.Open();
        ShowGems();
    }

    public abstract void BackButtonClicked(bool isSceneContext);

    protected override void OnUpdate()
    {
        if (HasKeys)
            Gallery.HandleKeys();
    }

    private void ShowGems() => Gems.Text = currenciesManager.GetCurrencyAmount(CurrencyType.Gems).ToString(CultureInfo.InvariantCulture);
}
