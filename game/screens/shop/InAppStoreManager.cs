/*
 * Takes gems for looks, emotes and tombs, and keeps a saved list of the tombs that are already
 * paid for. GetGraves builds offers from the box manager, that list, the room in the bag and the
 * gems. BuyGrave looks a tomb up in a fresh set of these offers, takes the payment once and asks
 * the box manager to open it. When the box is deleted, OnBox drops its id from the list.
 * PostResolved has to run first, as it loads the list and starts listening.
 */
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Global.Analytics;
using Drelan.Kesh.Global.Preferences;
using Drelan.Kesh.Mission.Box;
using Drelan.Kesh.Mission.CommonGameUI.RewardScreen;
using Drelan.Kesh.Mission.Currencies;
using Drelan.Kesh.Mission.Inventory;
using Drelan.Kesh.Mission.PlayerManager;

namespace Drelan.Kesh.Global.InApps;

[Singleton]
[PostResolveDependency(typeof(IPreferenceManager), typeof(IBoxManager))]
public sealed class InAppStoreManager : Component, IInAppStoreManager, IPostResolved
{
    private const string PaidTombsKey = "PaidTombs";

    [Inject] private readonly IPlayerManager playerManager = null!;
    [Inject] private readonly ICurrenciesManager currenciesManager = null!;
    [Inject] private readonly IRewardScreenUIController rewardScreen = null!;
    [Inject] private readonly IAnalyticsManager analyticsManager = null!;
    [Inject] private readonly IBoxManager boxManager = null!;
    [Inject] private readonly IInventoryManager inventoryManager = null!;
    [Inject] private readonly IPreferenceManager preferenceManager = null!;

    /// <summary>
    /// Ids of the tombs that are paid for. If the host leaves before he has handed one over, it waits for the player and costs nothing
    /// more.
    /// </summary>
    private List<string> paidTombs = [];

    public void PostResolved()
    {
        // The empty list is the default for a player who has nothing saved under this key.
        paidTombs = preferenceManager.LoadValue(PaidTombsKey, paidTombs);
        boxManager.AddListener<OnBoxEvent>(OnBox, EventContextType.Scene);
    }

    public bool Buy(IAPProduct product)
    {
        var look = product.GetRewardID();
        // A product without a positive price is refused. Exactly enough gems will do: 50 gems buy
        // a product that costs 50, 49 don't.
        if (playerManager.IsCustomizationUnlocked(look) || product.HardCost <= 0 || Gems() < product.HardCost)
            return false;
        // The payment saves everything at once, so that a crash can't leave one change without the other.
        playerManager.UnlockCustomization(look);
        currenciesManager.WithdrawCurrency(CurrencyType.Gems, product.HardCost);
        GetProductRewards(product, showRewardsScreen: true);
        return true;
    }

    public void GetProductRewards(IAPProduct product, bool showRewardsScreen)
    {
        if (showRewardsScreen)
            rewardScreen.ShowRewardsFromProduct(product);
        if (product.ProductType is IAPProductType.Customization_FaceVegetation or IAPProductType.Customization_Hair)
            playerManager.UnlockCustomization(product.GetRewardID());
        if (product.AnalyticsEventType != AnalyticsEventType.Disabled)
            analyticsManager.SendEvent(product.AnalyticsEventType, product.AnalyticsCode);
    }

    /// <summary>
    /// Tombs without contents are left out. A paid tomb is offered at 0, so the number of gems
    /// can't make it too dear, and BuyGrave accepts only 0 as its price.
    /// </summary>
    public IReadOnlyList<GraveOffer> GetGraves() =>
    [
        .. from tomb in boxManager.GetMyTombsWithPrices()
           where boxManager.GetBoxItems(tomb.Key.id).Any()
           orderby tomb.Key.createTime
           select Offer(tomb.Key, paidTombs.Contains(tomb.Key.id) ? 0 : tomb.Value),
    ];

    public bool BuyGrave(string tombId, int price)
    {
        var offer = GetGraves().FirstOrDefault(grave => grave.Tomb.id == tombId);
        // For an unknown id, FirstOrDefault gives a default offer. Its state is ForSale, the first
        // value of the enum, so only the missing tomb shows that nothing was found.
        if (offer is not { Tomb: { } tomb, State: GraveState.ForSale } || offer.Price != price || tomb.IsOpening())
            return false;
        // A tomb that is already in the list skips the payment. The id is recorded before the
        // withdrawal, because the payment saves both changes together, as in Buy.
        if (!paidTombs.Contains(tombId))
        {
            paidTombs.Add(tombId);
            preferenceManager.SaveValue(PaidTombsKey, paidTombs);
            currenciesManager.WithdrawCurrency(CurrencyType.Gems, price);
            analyticsManager.SendEvent(AnalyticsEventType.BuyDeadBody);
        }
        // The id stays in the list until the box is deleted, so an opening that doesn't finish can
        // be asked for again at no cost.
        boxManager.Open(tomb);
        return true;
    }

    /// <summary>
    /// A lack of room is tested first, so it is reported even if the gems are too few as well.
    /// </summary>
    private GraveOffer Offer(BoxInstance tomb, int price) => new(tomb, price,
        !inventoryManager.CanTakeTomb(tomb) ? GraveState.NoRoom : Gems() < price ? GraveState.TooDear : GraveState.ForSale);

    private void OnBox(OnBoxEventParameters change)
    {
        // Remove is false for a tomb that wasn't paid for, so other deletions save nothing.
        if (change.Action == BoxAction.Deleted && paidTombs.Remove(change.Id))
            preferenceManager.SaveValue(PaidTombsKey, paidTombs);
    }

    private int Gems() => currenciesManager.GetCurrencyAmount(CurrencyType.Gems);
}
