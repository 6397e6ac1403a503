using System.Numerics;
using Drelan.Kesh.Content.Building;
using Drelan.Kesh.Global.Clock;
using Drelan.Kesh.Global.InApps;
using Drelan.Kesh.Mission.Box;
using Drelan.Kesh.Mission.Building;
using Drelan.Kesh.Mission.Buildings;
using Drelan.Kesh.Mission.CommonGameUI;
using Drelan.Kesh.Mission.CommonGameUI.UIBlackout;
using Drelan.Kesh.Mission.Craft;
using Drelan.Kesh.Mission.Currencies;
using Drelan.Kesh.Mission.Effects;
using Drelan.Kesh.Mission.Map;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.SelectiveStrings;
using NSubstitute;

namespace Drelan.Kesh.Tests.Play;

/// <summary>What a home is good for, played with only the screen, the keys and the mouse.</summary>
public sealed class HomeLifeTests : IDisposable
{
    private readonly string saves = Directory.CreateTempSubdirectory("kesh").FullName;
    private readonly SoloPlayer player;

    public HomeLifeTests() => player = new SoloPlayer(new() { SaveFolder = saves });

    public void Dispose()
    {
        player.Dispose();
        Directory.Delete(saves, recursive: true);
    }

    [Fact]
    public void A_dead_player_recovers_his_items_stores_them_and_keeps_them_overnight()
    {
        player.PlayAlone();
        var (bed, chest) = BuildHome();
        player.Game.In(() => player.Bag.AddToInventory(ResourceType.Amber, 7, default));
        var grave = player.Position;
        player.Game.In(() => player.Bag.DropInventoryItem(0));
        player.Step(5);
        Assert.Contains("Take Wooden club", player.Words());

        Die();
        // Nobody could pick up the parts of a house that a spirit takes down.
        player.Tap(Key.B);
        Assert.Contains("You walk among the spirits", player.Words());
        player.Game.In(player.Game.Bean<IBuildingUIController>().OpenClearBuildView);
        Assert.False(player.Game.In(player.Game.Bean<IBuildApplyUIController>().IsViewActive));
        player.Tap(Key.B);
        // Spirits stand on their tomb, but only the living can open it.
        Offer("Whoever falls leaves a tomb with everything they carried. Go back for it.");
        Assert.DoesNotContain("Open the tomb", player.Words());
        Assert.DoesNotContain("Take Wooden club", player.Words());
        // A bandage doesn't heal a spirit, and must not be lost.
        player.Game.In(() => player.Bag.AddToInventory(ConsumableType.Bandage, 1, default));
        player.Tap(Key.I);
        player.Find("ItemCell(Clone)", "Bandage");
        player.Tap(Key.Enter);
        Assert.Equal(1, player.Count(ConsumableType.Bandage));
        player.Tap(Key.I);
        // Spirits can't take buildings down either: the menu stays open.
        player.Tap(Key.B);
        player.Click("Take something down");
        Assert.Contains("Take something down", player.Words());
        player.Tap(Key.B);
        ComeBack();
        player.RunTo(grave);
        Assert.Equal(0, player.Count(ResourceType.Amber));
        Choose("Open the tomb");
        Assert.Equal(7, player.Count(ResourceType.Amber));
        Assert.DoesNotContain(player.Game.Bean<IMapManager>().GetShownMarks(), mark => mark.markType == MarkType.Tomb);

        player.RunTo(chest);
        Choose("Open the chest");
        // A double click moves the bandage to the other side, and never uses it up.
        var view = player.Game.Bean<BoxView>();
        foreach (var (grid, count) in new[] { (view.Bag, 0), (view.Box, 1) })
        {
            var cell = player.Game.In(() => grid.Cells.First(cell => cell.Item?.GetName() == ConsumableType.Bandage).SceneObject);
            player.Click(cell);
            player.Click(cell);
            Assert.Equal(count, player.Count(ConsumableType.Bandage));
            // The bag has nothing of what is in the chest.
            Assert.False(player.Game.In(() => view.AddSimilarButton.Interactable));
        }
        player.Click("Put in everything");
        Assert.Equal(0, player.Count(ResourceType.Amber));
        player.Game.In(() => player.Bag.AddToInventory(ConsumableType.Bandage, 1, default));
        player.Click("Put in more of the same");
        Assert.Equal(0, player.Count(ConsumableType.Bandage));
        // When all places are taken, more bandages still fit onto the others.
        player.Game.In(() =>
            player.Bag.AddToInventory(WeaponType.StoneKnife, view.Box.Cells.Count(cell => cell.Item is null), default));
        player.Click("Put in everything");
        Assert.Equal(0, player.Count(WeaponType.StoneKnife));
        Assert.DoesNotContain("Nothing more fits in. It has tried.", player.Words());
        // The second click comes before the player can have read the price of the next size.
        var gems = Gems();
        player.Click("Larger, for free", "Make it larger");
        Assert.Equal(VillageLevels.Chests[1].Gems, gems - Gems());
        player.Step(20);
        player.Click("Make it larger");
        // After a look at the last slots, the next one into a chest starts at the first slot.
        var list = player.Game.In(() => view.Box.SceneObject.GetAbove<ScrollView>()!);
        player.Game.In(() => list.Offset = list.MaxOffset);
        Assert.NotEqual(default, list.Offset);
        player.Tap(Key.Escape);
        Choose("Open the chest");
        Assert.Equal(default, list.Offset);
        player.Tap(Key.Escape);

        player.RunTo(bed);
        player.Game.In(() => player.Game.Bean<IWeatherManager>().SkipTimeTo(23));
        Choose("Sleep (comfort 1)");
        var sleep = player.Game.Bean<ISleepManager>();
        Assert.True(sleep.IsLocalPlayerSleeping());
        player.Tap(Key.Enter);
        Assert.False(sleep.IsLocalPlayerSleeping());
        Choose("Sleep (comfort 1)");
        // It is still night when the player wakes up, and the sleeping screen must not show a sun.
        var sky = player.Game.In(() =>
            player.Game.Engine.Scenes.Active.Roots.Select(root => root.GetBelow<SleepingSky>()).First(found => found is not null)!);
        player.Game.Until(() => sleep.GetSleepProgress() > 0.9f, 15, "The night is nearly over");
        Assert.Equal((0, 1), (sky.Sun.Color.A, sky.Moon.Color.A));
        player.Game.Until(() => !sleep.IsLocalPlayerSleeping(), 15, "The player wakes up");
        player.Game.In(() => player.Game.Bean<IWeatherManager>().SkipTimeTo(9));
        Assert.True(player.Game.In(() => player.Game.Bean<IEffectsManager>().IsEffectActive("Effects/Mixed/Rested1")));

        // A player who falls far from home wakes up there.
        player.Game.In(() => player.Game.Bean<IPlayerManager>().TeleportPlayer(bed - new Vector3(0, 0, 25)));
        player.Game.Step(25);
        Die();
        ComeBack();
        Assert.True(Vector3.Distance(bed, player.Position) < 2, $"The player is at {player.Position}, far from his bed at {bed}.");

        player.Leave();
        player.PlayAlone();
        player.RunTo(chest);
        Choose("Open the chest");
        player.Game.In(() =>
            player.Bag.AddToInventory(WeaponType.StoneAxe, player.Bag.HowMuchCanAddToInventory(WeaponType.StoneAxe), default));
        player.Tap(Key.F);
        Assert.Contains("Your bag is full.", player.Words());
        player.Game.In(() => player.Bag.RemoveInventoryItem(WeaponType.StoneAxe, 0));
        player.Tap(Key.F);
        Assert.Equal(7, player.Count(ResourceType.Amber));
        Assert.False(player.Game.In(() => player.Game.Bean<BoxView>().TakeAllButton.Interactable));
    }

    /// <summary>The second thing that the player comes to has the key F, which also empties a chest.</summary>
    /// <param name="isSlow">Whether the frame rate is so low that a key goes down and up in the same frame.</param>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_double_press_opens_a_chest_and_does_not_empty_it(bool isSlow)
    {
        player.PlayAlone();
        var boxes = player.Game.Bean<IBoxManager>();
        PutBeforePlayer(BuildingType.Bonfire, BuildingType.Chest);
        player.Game.In(() => boxes.UpdateItem(
            new() { boxId = boxes.GetBuiltBoxes().Single().id, itemId = ResourceType.Amber, stackSize = 7 }));
        player.Step(50);
        Press();
        Press();
        Assert.Contains("Chest", player.Words());
        Assert.Equal(0, player.Count(ResourceType.Amber));
        player.Step(20);
        Press();
        Assert.Equal(7, player.Count(ResourceType.Amber));

        void Press()
        {
            player.Hand.Press(Key.F);
            player.Step(isSlow ? 0 : 2);
            player.Hand.Release(Key.F);
            player.Step(3);
        }
    }

    [Theory]
    [InlineData(BuildingType.Chest)]
    [InlineData(BuildingType.Bonfire)]
    public void Each_key_is_shown_at_the_chest_or_fire_that_it_opens(string building)
    {
        player.PlayAlone();
        PutBeforePlayer(building, building);
        player.Step(50);
        var (boxes, fires) = (player.Game.Bean<IBoxManager>(), player.Game.Bean<IWorkbenchCraftManager>());
        var cooking = player.Game.Bean<ICraftUIController>();
        var menu = player.Game.Bean<ICommonGameView>().GetInteractMenuController();
        foreach (var (i, key) in new[] { Key.E, Key.F }.Index())
        {
            var shown = player.Game.In(() => menu.GetPlace(i));
            player.Tap(key);
            Assert.Equal(boxes.GetCurrentOpenedBox()?.position ?? fires.GetWorkbenchInstance(cooking.GetWorkbenchGuid()!)!.position, shown);
            player.Tap(Key.Escape);
            player.Step(20);
        }
    }

    [Fact]
    public void Both_keys_of_a_bed_are_shown_at_it()
    {
        player.PlayAlone();
        PutBeforePlayer(BuildingType.CampingBed, BuildingType.CampingBed);
        player.Step(50);
        var menu = player.Game.Bean<ICommonGameView>().GetInteractMenuController();
        var caps = player.Game.In(() =>
            player.Game.Engine.Scenes.Active.Roots.Select(root => root.GetBelow<OfferCaps>()).First(found => found is not null)!.Caps);
        Assert.Equal(4, caps.Where(cap => cap.ActiveSelf).Select(cap => MathF.Round(cap.Transform.Position.X)).Distinct().Count());
        var shown = player.Game.In(() => (Other: menu.GetPlace(0)!.Value, Own: menu.GetPlace(2)!.Value));
        player.Tap(Key.R);
        Assert.True(Vector3.Distance(player.Position, shown.Own) < Vector3.Distance(player.Position, shown.Other));
    }

    [Fact]
    public void The_sleep_screen_shows_the_night_in_its_first_picture()
    {
        player.PlayAlone();
        var bed = Substitute.For<IBed>();
        bed.SleepPivot.Returns((player.Position, Quaternion.Identity));
        player.Game.In(() => player.Game.Bean<IWeatherManager>().SkipTimeTo(23));
        player.Step(5);
        // The picture is drawn before the screen's first update.
        player.Game.In(() => player.Game.Bean<ISleepManager>().StartSleeping(bed, goToNav: false));
        var screen = (SleepView)player.Game.Bean<ISleepView>();
        Assert.Equal((0, 0), (screen.SleepBar.Value, screen.Sky.Day.Color.A));
    }

    [Fact]
    public void A_stack_is_taken_out_of_a_chest_by_keys_alone()
    {
        player.PlayAlone();
        var (_, chest) = BuildHome();
        var boxes = player.Game.Bean<IBoxManager>();
        player.Game.In(() => boxes.UpdateItem(
            new() { boxId = boxes.GetBuiltBoxes().Single().id, itemId = ResourceType.Amber, stackSize = 7 }));
        player.RunTo(chest);
        Choose("Open the chest");
        player.Tap(Key.Tab);
        player.Tap(Key.Enter);
        Assert.Equal(7, player.Count(ResourceType.Amber));
    }

    /// <summary>Enter also presses the button that was selected with the arrow keys. The question then lies above it.</summary>
    [Fact]
    public void Enter_answers_a_question_only_after_the_player_has_seen_it()
    {
        player.PlayAlone();
        player.Tap(Key.Escape);
        var ui = player.Game.Engine.Module<UserInterface>();
        player.Game.Until(() =>
        {
            player.Hand.Tap(Key.Down);
            player.Step(2);
            return ui.KeyStop?.SceneObject.Name == "LEAVE GAME";
        });
        for (var presses = 0; presses < 3; presses++)
        {
            player.Hand.Tap(Key.Enter);
            player.Step(6);
        }
        player.Step(20);
        Assert.Contains("Yes", player.Words());
        player.Tap(Key.Escape);
        player.Step(20);
        Assert.Equal("LEAVE GAME", ui.KeyStop?.SceneObject.Name);
        player.Tap(Key.Enter);
        player.Step(20);
        player.Tap(Key.Enter);
        player.Game.Until(() => player.IsIn("MenuScene"), what: "The menu opens");
    }

    /// <summary>
    /// After the first tomb is bought, the price of the second one stands on the same button. Enter opens the shop from the menu, and buys
    /// in it.
    /// </summary>
    [Fact]
    public void A_double_click_buys_one_tomb_back_and_opening_the_shop_none()
    {
        player.PlayAlone();
        player.Game.In(() =>
        {
            player.Game.Bean<ICurrenciesManager>().AddCurrencyAmount(CurrencyType.Gems, 500);
            for (var tombs = 0; tombs < 2; tombs++)
            {
                player.Bag.AddToInventory(ResourceType.Amber, 3, default);
                player.Bag.DropTomb();
            }
        });
        var shop = player.Game.Bean<InAppStoreView>();
        player.Game.In(() => shop.OpenOnTab(InAppStoreTab.Graves));
        player.Tap(Key.Enter);
        Assert.Equal(2, player.Game.In(player.Game.Bean<IInAppStoreManager>().GetGraves).Count);
        player.Click(shop.Graves.BuyButton.SceneObject);
        player.Click(shop.Graves.BuyButton.SceneObject);
        Assert.Single(player.Game.In(player.Game.Bean<IInAppStoreManager>().GetGraves));
        player.Step(20);
        player.Click(shop.Graves.BuyButton.SceneObject);
        Assert.Empty(player.Game.In(player.Game.Bean<IInAppStoreManager>().GetGraves));
    }

    /// <summary>Villagers ask for comfort, and a second piece of the same furniture beside them brings none.</summary>
    [Fact]
    public void A_plan_says_how_much_comfort_it_brings_and_that_it_counts_once()
    {
        player.PlayAlone();
        player.Tap(Key.B);
        player.Click("Camp bed");
        Assert.EndsWith("\nComfort: +1 (several together count as one)", player.Words().Single(words => words.Contains("Comfort")));
    }

    /// <summary>A tomb that has disappeared costs gems, which come only from quests. The player may have none left.</summary>
    [Fact]
    public void A_player_still_finds_his_tomb_if_he_has_not_played_for_half_a_year()
    {
        player.PlayAlone();
        var boxes = player.Game.Bean<IBoxManager>();
        var tomb = player.Game.In(() => boxes.GetBox(player.Bag.DropTomb()!)!);
        player.Game.In(() =>
            boxes.UpdateBox(new(tomb) { createTime = tomb.createTime - (long)TimeSpan.FromDays(180).TotalMilliseconds }));
        player.Step(100);
        Assert.True(player.Game.In(boxes.IsTombWaiting));
    }

    private int Gems() => player.Game.In(() => player.Game.Bean<ICurrenciesManager>().GetCurrencyAmount(CurrencyType.Gems));

    private void Die()
    {
        player.Game.In(() => player.Avatar!.ApplyDamage(new() { DamageAmount = 1000 }));
        player.Game.Until(() => player.Avatar!.IsSpirit(), what: "The dead player becomes a spirit");
        player.Game.Until(() => !player.Game.Bean<IBlackoutPanelView>().IsActive(), what: "The spirit sees the world");
    }

    private void ComeBack()
    {
        Choose("Come back to life");
        player.Game.Until(() => !player.Avatar!.IsSpirit(), what: "The spirit comes back to life");
    }

    /// <summary>Clicks an option by its words, as its key depends on what else is near.</summary>
    private void Choose(string words)
    {
        player.HoldAlt(true);
        player.Click(words);
        player.HoldAlt(false);
    }

    private void Offer(string words) => player.Game.Until(() => player.Words().Contains(words), what: words);

    /// <summary>Founds a village, and puts two things side by side before the player, within his reach.</summary>
    private void PutBeforePlayer(string left, string right)
    {
        var buildings = player.Game.Bean<IBuildingManager>();
        var place = player.Position + new Vector3(0, 0, 1.2f);
        player.Game.In(() => buildings.SetFreeBuild(true));
        Put(BuildingType.BoundaryPost, 6);
        player.Game.Until(buildings.PlayerChestCanBeBuilt, what: "The village allows chests");
        Put(left, -0.6f);
        Put(right, 0.6f);

        void Put(string building, float aside) => player.Game.In(() => buildings.BuildOnWorldPoint(
            building, place + new Vector3(aside, 0, 0), Quaternion.Identity, grounded: true, moved: false, null));
    }

    /// <summary>Builds a hut with its furniture, a few steps away.</summary>
    private (Vector3 Bed, Vector3 Chest) BuildHome()
    {
        var buildings = player.Game.Bean<IBuildingManager>();
        var origin = player.Position + new Vector3(0, FloorPlan.Step, 4);
        var (bed, chest) = (origin + new Vector3(0.2f, 0, 2.2f), origin + new Vector3(2.6f, 0, 2.6f));
        player.Game.In(() => buildings.SetFreeBuild(true));
        Put(BuildingType.BoundaryPost, origin - new Vector3(3, FloorPlan.Step, 0));
        foreach (var part in HouseDrawings.Hut.Parts)
            Put(part.Piece.Tag, origin + part.Place, part.Yaw, part.Place.Y == 0);
        player.Game.Until(buildings.PlayerChestCanBeBuilt, what: "The village allows chests");
        Put(BuildingType.StrawBed, bed);
        Put(BuildingType.Chest, chest, 180);
        return (bed, chest);

        void Put(string building, Vector3 place, float yaw = 0, bool grounded = false) =>
            player.Game.In(() => buildings.BuildOnWorldPoint(building, place, Maths.Yaw(yaw), grounded, false, null));
    }
}
