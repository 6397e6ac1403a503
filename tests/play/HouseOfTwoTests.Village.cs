using System.Numerics;
using Drelan.Kesh.Content.Building;
using Drelan.Kesh.Mission.Building;
using Drelan.Kesh.Mission.Currencies;
using Drelan.Kesh.Mission.UiBoundaryPillar;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Tests.Play;

public sealed partial class HouseOfTwoTests
{
    [Fact]
    public void A_player_sees_the_new_price_and_limits_if_a_friend_enlarges_the_village_first()
    {
        for (var fires = 0; fires < 15; fires++)
            Put(host, BuildingType.Bonfire, new(12, -FloorPlan.Step, 0));
        var post = OpenVillage();
        room.Step(5);
        // A sign at the stones: there are as many as the village can have.
        Assert.Single(guest.Words(), "!");
        Assert.DoesNotContain("Amber", guest.Words());
        host.Game.In(() => Buildings(host).SetBuildingLevel(post.AnchoredBuilding!.Guid, 1));
        room.Until(() => post.CurrentLevel == 1, what: "The village is larger");
        Assert.Contains("Amber", guest.Words());
        Assert.DoesNotContain("!", guest.Words());
        // The player wanted to click before his friend did, and can't have read the new price yet.
        guest.Click("Enlarge");
        Assert.Equal(1, post.CurrentLevel);
    }

    /// <summary>A distant host confirms late what a guest has taken out of a chest.</summary>
    [Fact]
    public void The_village_can_be_enlarged_once_the_items_for_it_arrive()
    {
        room.Step(20);
        guest.Game.In(Buildings(guest).GetBoundaryPosts()[0].OpenBoundaryPillarView);
        new VillageActions(guest).Have(VillageLevels.All[0].Price);
        Assert.True(guest.Game.Bean<BoundaryPillarView>().UpgradeButton.Interactable);
    }

    /// <summary>Campfires, chests and other buildings have records of different kinds.</summary>
    [Fact]
    public void The_open_build_menu_and_village_screen_count_what_a_friend_builds()
    {
        room.Step(20);
        guest.Tap(Key.B);
        AssertCounts(BuildingType.MysticPillar, ResourceType.Stone, 6);
        AssertCounts(BuildingType.Bonfire, ResourceType.Stone, 8);
        guest.Game.In(Buildings(guest).GetBoundaryPosts()[0].OpenBoundaryPillarView);
        AssertCounts(BuildingType.Bonfire, ResourceType.Stone, 10);
        AssertCounts(BuildingType.Chest, ResourceType.Plank, 12);

        void AssertCounts(string building, string part, float x)
        {
            Put(host, building, new(x, -FloorPlan.Step, 0));
            room.Step(20);
            var (used, most) = guest.Game.In(
                () => (Buildings(guest).GetResourceUsedAmount(part), Buildings(guest).GetResourceLimit(part)));
            Assert.Contains($"{used}/{most}", guest.Words().Select(words => words.Replace(" ", "", StringComparison.Ordinal)));
        }
    }

    [Fact]
    public void A_double_click_enlarges_the_village_once()
    {
        var post = OpenVillage();
        guest.Click("Enlarge", "Enlarge");
        Assert.Equal(1, post.CurrentLevel);
    }

    [Fact]
    public void A_player_who_moves_the_post_stops_if_a_friend_removes_it()
    {
        var screen = guest.Game.Bean<IBuildApplyView>();
        guest.Game.In(Buildings(guest).GetBoundaryPosts()[0].Move);
        room.Step(10);
        Assert.True(screen.IsActive());
        host.Game.In(Buildings(host).RemoveAllBuilding);
        room.Step(10);
        Assert.False(screen.IsActive());
    }

    [Fact]
    public void A_guest_builds_up_to_the_limit_of_the_village_and_goes_on_once_a_friend_has_enlarged_it()
    {
        for (var fires = 0; fires < 12; fires++)
            Put(host, BuildingType.Bonfire, new(12, -FloorPlan.Step, 0));
        new VillageActions(guest).Have((ResourceType.Stone, 12), (ResourceType.Stick, 18));
        guest.Game.In(() => guest.Game.Bean<IBuildApplyUIController>()
            .OpenCloseBuildApplyToolbar(BuildingType.Bonfire, moveBoundaryPost: false));
        PutUpFire(0);
        Assert.Equal(58, Stones());
        PutUpFire(4);
        Assert.Equal(58, Stones());
        host.Game.In(() => Buildings(host).SetBuildingLevel(Buildings(host).GetBuildingByName(BuildingType.BoundaryPost)[0].state.guid, 1));
        room.Step(10);
        Assert.DoesNotContain(guest.Words(), words => words.StartsWith("The village has used up its share.", StringComparison.Ordinal));
        PutUpFire(4);
        Assert.Equal(62, Stones());

        void PutUpFire(float x)
        {
            guest.LookAt(place + new Vector3(x, -FloorPlan.Step, 0));
            guest.PutUp();
            room.Step(20);
        }

        int Stones() => host.Game.In(() => Buildings(host).GetResourceUsedAmount(ResourceType.Stone));
    }

    /// <summary>Opens the guest's screen of the village, and gives him all that the next two levels cost.</summary>
    private BoundaryPostTrigger OpenVillage()
    {
        var post = guest.Game.In(() => Buildings(guest).GetBoundaryPosts()[0]);
        new VillageActions(guest).Have(VillageLevels.All[0].Price.Concat(VillageLevels.All[1].Price)
            .GroupBy(part => part.Item, (item, parts) => (item, parts.Sum(part => part.Amount))));
        guest.Game.In(() =>
        {
            guest.Game.Bean<ICurrenciesManager>().AddCurrencyAmount(CurrencyType.Gems, 100);
            post.OpenBoundaryPillarView();
        });
        return post;
    }
}
