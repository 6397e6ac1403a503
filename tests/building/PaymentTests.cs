using System.Numerics;
using Drelan.Kesh.Mission.Box;
using Drelan.Kesh.Mission.Building;
using Drelan.Kesh.Mission.Currencies;
using Drelan.Kesh.Mission.Inventory;
using Drelan.Kesh.Tests.Items;
using Drelan.SelectiveStrings;
using static Drelan.Kesh.Tests.Items.ItemsWorld;

namespace Drelan.Kesh.Tests.Building;

/// <summary>Two friends pay for the same thing at the same moment, but only one of them can get it.</summary>
public sealed class PaymentTests : IDisposable
{
    private readonly TestRoom room = TestRoom.Start(players: 2);
    private readonly TestGame[] friends;

    public PaymentTests()
    {
        friends = [room[0], room[1]];
        foreach (var friend in friends)
        {
            friend.OpenItems();
            friend.In(() => Boxes(friend).BoxLevels = [new(0, 12), new(20, 18), new(20, 24)]);
            room.Settle();
        }
    }

    public void Dispose() => room.Dispose();

    [Fact]
    public void Two_players_who_enlarge_a_chest_at_the_same_moment_enlarge_and_pay_once()
    {
        var chest = friends[0].In(() => Boxes(friends[0]).NewBox(BoxType.Chest, BuildingType.Chest, default, Quaternion.Identity, default));
        room.Settle();
        foreach (var friend in friends)
            Assert.True(friend.In(() => Boxes(friend).GetBox(chest)!.Upgrade()));
        room.Settle();
        Assert.All(friends, friend =>
            Assert.Equal((1, 18), friend.In(() => (Boxes(friend).GetBox(chest)!.level, Boxes(friend).GetBox(chest)!.size))));
        Assert.Equal([30, 50], friends.Select(Gems));
    }

    [Fact]
    public void A_player_who_builds_the_same_wall_too_late_keeps_his_wood()
    {
        foreach (var friend in friends)
            friend.In(() =>
            {
                friend.Bean<IInventoryManager>().AddToInventory(Item(Wood), 5, default);
                Assert.NotNull(friend.Bean<IBuildingManager>()
                    .BuildOnWorldPoint(Wall, default, Quaternion.Identity, grounded: true, moved: false, null));
                Assert.Equal(2, friend.Bean<IInventoryManager>().GetItemInventoryCount(Wood));
            });
        room.Settle();
        Assert.All(friends, friend => Assert.Single(friend.Bean<IBuildingManager>().GetBuildingStates()));
        Assert.Equal([2, 5], friends.Select(friend => friend.In(() => friend.Bean<IInventoryManager>().GetItemInventoryCount(Wood))));
    }

    /// <summary>Both games reuse the chest that was taken down last.</summary>
    [Fact]
    public void Two_players_can_build_a_chest_at_the_same_moment()
    {
        var old = friends[0].In(() => Boxes(friends[0]).NewBox(BoxType.Chest, BuildingType.Chest, default, Quaternion.Identity, default));
        room.Settle();
        friends[0].In(() => Boxes(friends[0]).RemoveBox(old));
        room.Settle();
        foreach (var friend in friends)
            friend.In(() => Boxes(friend).NewBox(
                BoxType.Chest, BuildingType.Chest, default, Quaternion.Identity, default, new() { given = { [Wood] = 3 } }));
        room.Settle();
        Assert.All(friends, friend => Assert.Equal(
            (2, 0), friend.In(() => (Boxes(friend).GetCurrBoxesCount(), friend.Bean<IInventoryManager>().GetItemInventoryCount(Wood)))));
    }

    [Fact]
    public void Two_players_who_upgrade_a_building_at_the_same_moment_upgrade_and_pay_once()
    {
        var wall = friends[0].In(() =>
        {
            friends[0].Bean<IBuildingManager>().SetFreeBuild(true);
            return friends[0].Bean<IBuildingManager>()
                .BuildOnWorldPoint(Wall, default, Quaternion.Identity, grounded: true, moved: false, null)!;
        });
        room.Settle();
        foreach (var friend in friends)
            friend.In(() =>
            {
                friend.Bean<ICurrenciesManager>().WithdrawCurrency(CurrencyType.Gems, 20);
                friend.Bean<IBuildingManager>().SetBuildingLevel(wall, 1, new() { given = { [Wood] = 3 }, givenGems = 20 });
            });
        room.Settle();
        Assert.All(friends, friend => Assert.Equal(1, friend.In(() => friend.Bean<IBuildingManager>().GetBuildingLevel(wall))));
        Assert.Equal([30, 50], friends.Select(Gems));
        Assert.Equal([0, 3], friends.Select(friend => friend.In(() => friend.Bean<IInventoryManager>().GetItemInventoryCount(Wood))));
    }

    private static BoxManager Boxes(TestGame game) => (BoxManager)game.Bean<IBoxManager>();

    private static int Gems(TestGame game) => game.In(() => game.Bean<ICurrenciesManager>().GetCurrencyAmount(CurrencyType.Gems));
}
