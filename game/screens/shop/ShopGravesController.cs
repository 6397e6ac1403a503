/*
 * Lists the player's tombs, shows what lies in the chosen one and lets him buy it back. Show takes
 * fresh offers from the store manager and restores the choice in the gallery, whose Changed
 * callback runs ShowGrave for the contents and the button. Buy sends the price on display back to
 * the store manager, so that a changed price fails instead of being charged, and then fills the
 * shelf again. PostInject has to connect these handlers first.
 */
using System.Globalization;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Common.Kit;
using Drelan.Kesh.Global.Localization;
using Drelan.Kesh.Mission.Box;
using Drelan.Kesh.Mission.CommonGameUI.Announcements;
using Drelan.Kesh.Mission.Currencies;
using Drelan.Kesh.Mission.Gallery;
using Drelan.Kesh.Mission.Inventory;
using Drelan.Kesh.Mission.Items;
using Drelan.Kesh.Mission.Mannequin;

namespace Drelan.Kesh.Global.InApps;

/// <summary>The shelf with the player's own tombs. Each of them shows him as he looked when he died.</summary>
public sealed class ShopGravesController : IPostInject
{
    /// <summary>Smallest number of cells for the contents of a tomb. They fill two rows.</summary>
    private const int FewestCells = 10;

    [Inject] private readonly IInAppStoreManager storeManager = null!;
    [Inject] private readonly IBoxManager boxManager = null!;
    [Inject] private readonly IInventoryManager inventoryManager = null!;
    [Inject] private readonly ICurrenciesManager currenciesManager = null!;
    [Inject] private readonly IDatabaseManager databaseManager = null!;
    [Inject] private readonly ILocalizationManager localizationManager = null!;
    [Inject] private readonly IAnnouncementsManager announcementsManager = null!;

    /// <summary>
    /// The offers as of the last Show. Their prices and states can be out of date by the time of a
    /// click, so BuyGrave checks them again.
    /// </summary>
    private IReadOnlyList<GraveOffer> graves = [];

    public Gallery Gallery { get; set; } = null!;

    public Button BuyButton { get; set; } = null!;

    /// <summary>The contents of the chosen tomb.</summary>
    public ItemGrid Things { get; set; } = null!;

    /// <summary>
    /// GraveOffer is a struct, so a search without a result gives a default offer and not null.
    /// Callers therefore test its Tomb.
    /// </summary>
    private GraveOffer Current => graves.FirstOrDefault(grave => grave.Tomb.id == Gallery.Chosen?.Id);

    public void PostInject()
    {
        Gallery.Changed = _ => ShowGrave();
        BuyButton.Clicked = Buy;
    }

    /// <summary>Fills the shelf. The chosen tomb stays the same.</summary>
    public void Show()
    {
        // Read before the gallery is filled. If this tomb is gone afterwards, the first of the
        // list stays chosen, and the button is told that it now stands for another tomb.
        var chosen = Gallery.Chosen?.Id;
        graves = storeManager.GetGraves();
        Gallery.Show([.. graves.Select(Exhibit)], localizationManager.Translate("NO GRAVES"));
        if (graves.Count > 0)
            Gallery.Choose(graves[0].Tomb.id);
        if (chosen is not null)
            Gallery.Choose(chosen);
        // After a tomb was bought, the price of the next one stands on the same button.
        if (chosen is not null && Gallery.Chosen?.Id != chosen)
            BuyButton.NoteChange();
    }

    /// <summary>
    /// The figure wears only those things from the tomb that are marked as equipped; the rest
    /// appears just in the cells.
    /// </summary>
    private Exhibit Exhibit(GraveOffer grave) => new(grave.Tomb.id, grave.Tomb.TitleIn(localizationManager))
    {
        Badge = "cut-diamond:gem", BadgeText = grave.Price.ToString(CultureInfo.InvariantCulture),
        Model = new PlayerPortraitModel(
            [.. boxManager.GetBoxItems(grave.Tomb.id).Where(item => item.equipped).Select(item => item.itemId)], CameraPointType.Main)
        {
            KeepsHat = true,
        },
    };

    private void ShowGrave()
    {
        if (Current is not { Tomb: { } tomb } grave)
            return;
        InventoryItem[] content = [.. boxManager.GetBoxItems(tomb.id).OrderBy(item => item.slot)];
        // Three things get 10 cells, of which 7 stay empty; 14 things get 14 cells.
        var cells = Things.Resize(Math.Max(content.Length, FewestCells));
        // Things are packed one after another in the order of their slots, so gaps between slots
        // don't show. A thing without an entry in the database leaves its cell empty.
        for (var i = 0; i < cells.Count; i++)
            if (i < content.Length && databaseManager.GetInfo<IItemInfo>(content[i].itemId) is { } item)
                cells[i].SetData(item, content[i].stackSize, inventoryManager.GetRarityColor(item.GetRarity()));
            else
                cells[i].SetEmpty(-1, null);
        // The player may have looked through a longer list before.
        Things.SceneObject.GetAbove<ScrollView>()?.Offset = default;
        // A paid tomb costs 0, so nothing is missing, and the button can be pressed even without
        // gems.
        localizationManager.ShowPrice(
            BuyButton, "GRAVE BUY", grave.Price, grave.Price - currenciesManager.GetCurrencyAmount(CurrencyType.Gems));
        // Has to come after ShowPrice, which sets the same text and state and would otherwise
        // enable the button for a player who has the gems but no room.
        if (grave.State != GraveState.NoRoom)
            return;
        (BuyButton.Interactable, BuyButton.Caption()!.Text) = (false, localizationManager.Translate("GRAVE NO ROOM"));
    }

    private void Buy()
    {
        if (Current is not { Tomb: { } tomb } grave)
            return;
        // The box is looked up only after a failed purchase. The message is for a tomb that no
        // longer exists; after a changed price or a full bag, the refilled shelf shows the reason
        // itself.
        if (!storeManager.BuyGrave(tomb.id, grave.Price) && boxManager.GetBox(tomb.id) is null)
            announcementsManager.TellInTurn(localizationManager.Translate("GRAVE GONE"));
        Show();
    }
}
