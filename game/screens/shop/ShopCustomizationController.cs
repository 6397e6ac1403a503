/*
 * Fills the shelf with the products of one kind and keeps the note and the two buttons in step
 * with the chosen one. PostInject connects the filters, the gallery and the buttons, so it has to
 * run before the shelf is used. Show reads the products, hands them to the gallery and restores
 * the choice; the gallery reports a choice through Changed, which runs ShowDeeds. Buying is left
 * to the store manager, and wearing a look or playing an emote to the player manager.
 */
using System.Globalization;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Common.Kit;
using Drelan.Kesh.Global.Localization;
using Drelan.Kesh.Mission.Currencies;
using Drelan.Kesh.Mission.Gallery;
using Drelan.Kesh.Mission.Inventory;
using Drelan.Kesh.Mission.PlayerManager;

namespace Drelan.Kesh.Global.InApps;

/// <summary>The shelf with looks and emotes. The player's own figure tries them on.</summary>
public sealed class ShopCustomizationController : IPostInject
{
    /// <summary>The types of products, in the order of the filters above the shelf.</summary>
    private static readonly IAPProductType[] kinds =
        [IAPProductType.Customization_Emotion, IAPProductType.Customization_Hair, IAPProductType.Customization_FaceVegetation];

    [Inject] private readonly IInAppStoreUIController store = null!;
    [Inject] private readonly IInAppStoreManager storeManager = null!;
    [Inject] private readonly IPlayerManager playerManager = null!;
    [Inject] private readonly IInventoryManager inventoryManager = null!;
    [Inject] private readonly ICurrenciesManager currenciesManager = null!;
    [Inject] private readonly IDatabaseManager databaseManager = null!;
    [Inject] private readonly ILocalizationManager localizationManager = null!;
    [Inject] private readonly IInAppStoreView view = null!;

    private IReadOnlyList<IAPProduct> products = [];
    /// <summary>
    /// Index into both kinds and Gallery.Kinds. It starts at 0, so emotes are shown first.
    /// </summary>
    private int kind;

    public Gallery Gallery { get; set; } = null!;

    public Button BuyButton { get; set; } = null!;

    /// <summary>Puts on a look that the player owns, or plays an emote.</summary>
    public Button EquipButton { get; set; } = null!;

    /// <summary>The text above the buttons.</summary>
    public Label Note { get; set; } = null!;

    /// <summary>
    /// Null while nothing is chosen or the choice isn't among the products of this kind. The
    /// callers then do nothing.
    /// </summary>
    private IAPProduct? CurrentProduct => products.FirstOrDefault(product => product.GetName() == Gallery.Chosen?.Id);

    public void PostInject()
    {
        Gallery.Changed = _ => ShowDeeds();
        // The gallery needs at least as many filters as there are kinds, in the same order, since
        // both are read with the same index.
        for (var i = 0; i < kinds.Length; i++)
        {
            // Each handler needs its own copy. They would all share i, which is 3 after the loop
            // and lies past the end of kinds.
            var index = i;
            Gallery.Kinds[i].Changed = isOn =>
            {
                // A filter that is switched off is ignored. The one that is switched on fills the
                // shelf.
                if (!isOn)
                    return;
                kind = index;
                Show();
            };
        }
        BuyButton.Clicked = Buy;
        EquipButton.Clicked = Equip;
    }

    /// <summary>Fills the shelf. The chosen product stays the same.</summary>
    public void Show()
    {
        // Read before the gallery gets its new exhibits, so that the choice can be restored
        // afterwards.
        var chosen = Gallery.Chosen?.Id;
        products = [.. store.GetAllProducts().Where(product => product.ProductType == kinds[kind])];
        var clothes = inventoryManager.GetEquippedItemNames();
        Gallery.Show([.. products.Select(product => Exhibit(product, clothes))]);
        // The first product is the fallback. After a change of filter, the earlier choice isn't on
        // the shelf, and this one stays chosen.
        if (products.Count > 0)
            Gallery.Choose(products[0].GetName());
        if (chosen is not null)
            Gallery.Choose(chosen);
    }

    private Exhibit Exhibit(IAPProduct product, IReadOnlyList<string> clothes)
    {
        var isOwned = playerManager.IsCustomizationUnlocked(product.GetRewardID());
        // The model is null if the reward is neither an emote nor a look. Only then does the
        // exhibit get an icon instead of the figure. The description is empty if there is no
        // translation for the title with _INFO added.
        var (title, model) = ProductTrial.Of(product, databaseManager, clothes);
        return new(product.GetName(), localizationManager.Translate(title), localizationManager.TryTranslate($"{title}_INFO", ""))
        {
            Model = model,
            Icon = model is null ? product.RewardIcon : null,
            Badge = isOwned ? "check-mark:leaf" : "cut-diamond:gem",
            BadgeText = isOwned ? "" : product.HardCost.ToString(CultureInfo.InvariantCulture),
        };
    }

    private void ShowDeeds()
    {
        if (CurrentProduct is not { } product)
            return;
        var isOwned = playerManager.IsCustomizationUnlocked(product.GetRewardID());
        var isEmote = product.ProductType == IAPProductType.Customization_Emotion;
        BuyButton.SceneObject.SetActive(!isOwned);
        EquipButton.SceneObject.SetActive(isOwned);
        // Zero or less means that the player can pay. With a price of 80 and 50 gems, 30 are
        // missing, and the button shows 30 and can't be pressed; with 100 gems, the result is -20,
        // and it shows 80.
        var missing = product.HardCost - currenciesManager.GetCurrencyAmount(CurrencyType.Gems);
        // An owned emote gets a hint. An owned look or a product that the player can pay for needs
        // none, and otherwise the text tells about getting gems.
        Note.Text = isOwned && isEmote ? localizationManager.Translate("EMOTE OWNED")
            : isOwned || missing <= 0 ? ""
            : localizationManager.Translate("SHOP HOW GEMS");
        localizationManager.ShowPrice(BuyButton, "SHOP BUY", product.HardCost, missing);
        // Being worn goes before the kind of product: the button is then disabled, and its text
        // says so.
        var isWorn = playerManager.GetCustomizations().Contains(product.GetRewardID());
        EquipButton.Interactable = !isWorn;
        EquipButton.Caption()!.Text = localizationManager.Translate(
            isWorn ? "LOOK WORN" : isEmote ? "EMOTE SHOW" : "LOOK WEAR");
    }

    private void Buy()
    {
        // The result isn't needed here, as a refusal changes nothing. After a payment, the view
        // refills the shelf on the currency event.
        if (CurrentProduct is { } product)
            storeManager.Buy(product);
    }

    private void Equip()
    {
        if (CurrentProduct is not { } product)
            return;
        // Close the shop first, as it would hide the emote.
        if (product.ProductType == IAPProductType.Customization_Emotion)
            view.CloseButtonClicked();
        playerManager.ApplyCustomization(product.GetRewardID());
        // Shows a look as worn at once. After an emote the shop is closed, and this does nothing.
        store.RefreshStore();
    }
}
