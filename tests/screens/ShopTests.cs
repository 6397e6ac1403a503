using Drelan.Kesh.Content.Items;
using Drelan.Kesh.Global.Analytics;
using Drelan.Kesh.Global.InApps;
using Drelan.Kesh.Mission.Box;
using Drelan.Kesh.Mission.CommonGameUI.RewardScreen;
using Drelan.Kesh.Mission.Currencies;
using Drelan.Kesh.Mission.Inventory;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.Kesh.Tests.Items;
using NSubstitute;

namespace Drelan.Kesh.Tests.Screens;

/// <summary>Tests with a player who has 50 gems.</summary>
public sealed class ShopTests : IDisposable
{
    private const int Purse = 50;

    private readonly TestGame game = new TestGame().OpenItems(beans => beans.With<InAppStoreManager>());

    private IInAppStoreManager Shop => game.Bean<IInAppStoreManager>();

    private IInventoryManager Bag => game.Bean<IInventoryManager>();

    private int Gems => game.Bean<ICurrenciesManager>().GetCurrencyAmount(CurrencyType.Gems);

    public void Dispose() => game.Dispose();

    [Theory]
    [InlineData(Purse, false, true)]
    [InlineData(Purse - 1, false, true)]
    [InlineData(Purse + 1, false, false)]
    [InlineData(1, true, false)]
    [InlineData(0, false, false)]
    public void A_look_is_paid_once_and_only_if_the_player_has_enough_gems(int price, bool isOwned, bool isSold) => game.In(() =>
    {
        var player = game.Bean<IPlayerManager>();
        player.IsCustomizationUnlocked("Bow").Returns(isOwned);
        var bow = new IAPProduct("Shop/Bow", IAPProductType.Customization_Emotion)
        {
            SocialAnim = "Bow", HardCost = price, AnalyticsCode = "B", AnalyticsEventType = AnalyticsEventType.BuyCustomization,
        };
        Assert.Equal(isSold, Shop.Buy(bow));
        Assert.Equal(isSold ? Purse - price : Purse, Gems);
        Assert.Equal(isSold, player.ReceivedCalls().Any(call => call.GetMethodInfo().Name == nameof(IPlayerManager.UnlockCustomization)));
        game.Bean<IRewardScreenUIController>().Received(isSold ? 1 : 0).ShowRewardsFromProduct(bow);
        game.Bean<IAnalyticsManager>().Received(isSold ? 1 : 0).SendEvent(AnalyticsEventType.BuyCustomization, "B");
    });

    /// <summary>A piece of wood is worth half a gem.</summary>
    [Theory]
    [InlineData(100, 20, GraveState.ForSale, 50)]
    [InlineData(97, 20, GraveState.ForSale, 49)]
    [InlineData(101, 20, GraveState.TooDear, 51)]
    [InlineData(100, 4, GraveState.NoRoom, 50)]
    public void The_price_of_a_tomb_depends_on_its_items(int wood, int slots, GraveState state, int price) => game.In(() =>
    {
        var tomb = Die(wood);
        Bag.SetInventorySize(slots);
        var offer = Assert.Single(Shop.GetGraves());
        Assert.Equal((tomb, price, state), (offer.Tomb.id, offer.Price, offer.State));

        var isSold = state == GraveState.ForSale;
        Assert.False(Shop.BuyGrave(tomb, price - 1));
        Assert.Equal(isSold, Shop.BuyGrave(tomb, price));
        Assert.Equal((isSold ? Purse - price : Purse, isSold ? wood : 0), (Gems, Bag.GetItemInventoryCount(ItemsWorld.Wood)));
        Assert.Equal(isSold ? 0 : 1, Shop.GetGraves().Count);
        Assert.False(Shop.BuyGrave(tomb, isSold ? price : 0));
    });

    [Fact]
    public void A_paid_tomb_that_did_not_arrive_costs_nothing_more()
    {
        using var room = TestRoom.Start(players: 2);
        var (host, guest) = (room[0].OpenItems(), room[1].OpenItems(beans => beans.With<InAppStoreManager>()));
        room.Settle();
        var (shop, bag, wallet) = (guest.Bean<IInAppStoreManager>(), guest.Bean<IInventoryManager>(), guest.Bean<ICurrenciesManager>());
        guest.In(() => bag.AddToInventory(ItemsWorld.Wood, 20, default));
        var tomb = guest.In(bag.DropTomb)!;
        room.Settle();

        Assert.True(guest.In(() => shop.BuyGrave(tomb, 10)));
        // The host has not answered yet.
        Assert.Equal((tomb, 0), guest.In(() => shop.GetGraves().Select(grave => (grave.Tomb.id, grave.Price)).Single()));
        Assert.False(guest.In(() => shop.BuyGrave(tomb, 10)));
        Assert.True(guest.In(() => shop.BuyGrave(tomb, 0)));
        room.Settle();
        Assert.Equal((40, 20), guest.In(() => (wallet.GetCurrencyAmount(CurrencyType.Gems), bag.GetItemInventoryCount(ItemsWorld.Wood))));
        Assert.Empty(guest.In(shop.GetGraves));
        Assert.Null(host.Bean<IBoxManager>().GetBox(tomb));
    }

    [Fact]
    public void Every_product_has_a_price_and_quests_earn_about_half_of_the_total()
    {
        Assert.All(ShopProducts.All, product => Assert.InRange(product.HardCost, 1, 50));
        Assert.InRange(150f / ShopProducts.All.Sum(product => product.HardCost), 0.35f, 0.65f);
    }

    private string Die(int wood)
    {
        Bag.SetInventorySize(30);
        Bag.AddToInventory(ItemsWorld.Wood, wood, default);
        return Bag.DropTomb()!;
    }
}
