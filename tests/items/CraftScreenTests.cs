using Drelan.Kesh.Common.Kit;
using Drelan.Kesh.Global.Localization;
using Drelan.Kesh.Mission.Box;
using Drelan.Kesh.Mission.CommonGameUI.Announcements;
using Drelan.Kesh.Mission.Craft;
using Drelan.Kesh.Mission.Currencies;
using Drelan.Kesh.Mission.Inventory;
using Drelan.Kesh.Mission.NPC;
using Drelan.SelectiveStrings;
using NSubstitute;
using static Drelan.Kesh.Tests.Items.ItemsWorld;

namespace Drelan.Kesh.Tests.Items;

/// <summary>Tests the screens for crafting by hand, at workbenches and at fires.</summary>
public sealed class CraftScreenTests : ItemScreens
{
    [Fact]
    public void One_press_crafts_one_item()
    {
        Game.Bean<ILocalizationManager>().Translate("").ReturnsForAnyArgs(text => text.Arg<string>());
        Game.In(() =>
        {
            Game.Bean<ICraftManager>().UnlockScheme(MakeHat);
            Game.Bean<ICraftUIController>().OpenCloseCraft(null);
        });
        Game.Step();
        var view = Game.Bean<CraftView>();
        Click(Middle(view.CraftButton));
        Tap(Key.Enter);
        // The player stays on the screen until the item is made.
        Tap(Key.I);
        Game.Step(100);
        Assert.Equal((4, 9), (Inventory.GetItemInventoryCount(Hat), Inventory.GetItemInventoryCount(Wood)));

        // The player may have used or lost the item before he opens the screen again.
        Assert.NotEmpty(view.Made.Text);
        for (var i = 0; i < 2; i++)
            Game.In(() => Game.Bean<ICraftUIController>().OpenCloseCraft(null));
        Assert.True(view.IsActive());
        Assert.Empty(view.Made.Text);

        Game.In(() => Inventory.AddToInventory(Item(Wood), Inventory.HowMuchCanAddToInventory(Wood), default));
        Assert.False(view.CraftButton.SceneObject.Active, "There is no room for another item.");
    }

    /// <summary>There is no cook. So a fire makes one dish at a time, and the player can reduce the amount of a batch.</summary>
    [Fact]
    public void A_new_amount_applies_to_the_batch_for_which_it_was_chosen()
    {
        var (benches, view, popup) = (Game.Bean<IWorkbenchCraftManager>(), Game.Bean<WorkbenchCraftView>(), Game.Bean<StackSplitPopup>());
        WorkbenchInstance Place() => benches.GetWorkbenchInstances()[0];
        Game.Bean<INPCManager>().IsAnySpecialistAtWork(SpecialistNPCType.Cook).Returns(false);
        Game.In(() =>
        {
            Inventory.AddToInventoryOrDropAsLoot(Item(Apple), 30);
            benches.NewWorkbench(Fire, default, default);
            foreach (var amount in new[] { 1, 2, 3 })
                benches.AddCraftToQueue(Place(), CookDish, amount);
            benches.UseWorkbench(Place());
            Assert.Equal([false, true, true], view.Queue.Take(3).Select(row => row.AmountButton.SceneObject.Active));
            Assert.Equal(1, view.Amount.Max);
            view.Queue[1].AmountButton.Click();
            Assert.Equal((2, 2), (popup.Slider.Value, popup.Slider.Max));
            popup.Slider.Value = 1;
            benches.RemoveCraftFromQueue(Place(), 0);
            popup.Apply();
            Assert.Equal([1, 3], Place().craftQueue.Select(batch => batch.amount));
        });

        Game.Step(20);
        Game.In(view.Queue[1].AmountButton.Click);
        Assert.True(popup.IsActive());
        Game.In(() => benches.RemoveWorkbench(Place().guid));
        Game.Step();
        Assert.False(view.IsActive(), "The screen of a removed fire is still open.");
        Assert.False(popup.IsActive(), "The question for an amount stays without the screen of its fire.");
    }

    /// <summary>The bag has ten slots, each of which holds three dishes.</summary>
    [Fact]
    public void A_batch_is_never_larger_than_what_fits_into_an_empty_bag()
    {
        var (benches, view) = (Game.Bean<IWorkbenchCraftManager>(), Game.Bean<WorkbenchCraftView>());
        Game.In(() =>
        {
            Inventory.AddToInventoryOrDropAsLoot(Item(Apple), 62);
            benches.NewWorkbench(Fire, default, default);
            benches.UseWorkbench(benches.GetWorkbenchInstances()[0]);
            view.OnSchemeSelected(CookDish);
        });
        Assert.Equal((32, 30), (Game.Bean<ICraftManager>().GetAvailableCraftAmount(CookDish), view.Amount.Max));
    }

    [Fact]
    public void Each_visit_to_a_workbench_begins_with_a_batch_of_one()
    {
        var (benches, view) = (Game.Bean<IWorkbenchCraftManager>(), Game.Bean<WorkbenchCraftView>());
        Game.In(() =>
        {
            Inventory.AddToInventoryOrDropAsLoot(Item(Apple), 30);
            benches.NewWorkbench(Fire, default, default);
            benches.UseWorkbench(benches.GetWorkbenchInstances()[0]);
            view.OnSchemeSelected(CookDish);
            view.Amount.Value = 4;
            Game.Bean<ICraftUIController>().Close();
            benches.UseWorkbench(benches.GetWorkbenchInstances()[0]);
        });
        Assert.Equal((true, 1), (view.IsActive(), view.Amount.Value));
    }

    /// <summary>After a batch is cancelled, the next one moves under the pointer.</summary>
    [Fact]
    public void A_double_click_in_the_queue_applies_to_one_batch()
    {
        var (benches, row) = (Game.Bean<IWorkbenchCraftManager>(), Game.Bean<WorkbenchCraftView>().Queue[0]);
        int[] Batches() => [.. benches.GetWorkbenchInstances()[0].craftQueue.Select(batch => batch.amount)];
        Game.In(() =>
        {
            Inventory.AddToInventoryOrDropAsLoot(Item(Apple), 30);
            benches.NewWorkbench(Fire, default, default);
            foreach (var amount in new[] { 1, 2, 3 })
                benches.AddCraftToQueue(benches.GetWorkbenchInstances()[0], CookDish, amount);
            benches.UseWorkbench(benches.GetWorkbenchInstances()[0]);
            row.CancelButton.Click();
            row.CancelButton.Click();
        });
        Assert.Equal([2, 3], Batches());
        // Three clicks a second are no double clicks.
        Game.Step(16);
        Game.In(row.CancelButton.Click);
        Assert.Equal([3], Batches());

        // Each item that is made at once costs gems.
        Game.Step(20);
        Game.In(() =>
        {
            row.CancelButton.Click();
            Game.Bean<ICraftManager>().UnlockScheme(CookDish);
            var view = Game.Bean<WorkbenchCraftView>();
            view.OnSchemeSelected(CookDish);
            view.InstantButton.Click();
            view.InstantButton.Click();
        });
        Assert.Equal([1], Batches());
    }

    [Fact]
    public void A_double_click_on_the_button_for_a_batch_adds_no_single_item()
    {
        var (benches, view) = (Game.Bean<IWorkbenchCraftManager>(), Game.Bean<WorkbenchCraftView>());
        Game.Bean<INPCManager>().IsAnySpecialistAtWork(SpecialistNPCType.Cook).Returns(true);
        Game.In(() =>
        {
            Inventory.AddToInventoryOrDropAsLoot(Item(Apple), 30);
            Game.Bean<ICraftManager>().UnlockScheme(CookDish);
            benches.NewWorkbench(CookOven, default, default);
            benches.UseWorkbench(benches.GetWorkbenchInstances()[0]);
            view.OnSchemeSelected(CookDish);
            view.Amount.Value = 3;
            view.CraftButton.Click();
            view.CraftButton.Click();
            Assert.Equal(3, Assert.Single(benches.GetWorkbenchInstances()[0].craftQueue).amount);
        });
    }

    [Fact]
    public void The_question_for_an_amount_counts_components_that_arrive_meanwhile()
    {
        var (benches, view, popup) = (Game.Bean<IWorkbenchCraftManager>(), Game.Bean<WorkbenchCraftView>(), Game.Bean<StackSplitPopup>());
        Game.Bean<INPCManager>().IsAnySpecialistAtWork(SpecialistNPCType.Cook).Returns(true);
        Game.In(() =>
        {
            Inventory.AddToInventoryOrDropAsLoot(Item(Apple), 4);
            benches.NewWorkbench(CookOven, default, default);
            benches.AddCraftToQueue(benches.GetWorkbenchInstances()[0], CookDish, 1);
            benches.UseWorkbench(benches.GetWorkbenchInstances()[0]);
            view.Queue[0].AmountButton.Click();
            Assert.Equal(3, popup.Slider.Max);
            Inventory.AddToInventoryOrDropAsLoot(Item(Apple), 10);
        });
        Game.Step();
        Assert.Equal(8, popup.Slider.Max);
    }

    [Fact]
    public void The_open_screen_of_the_cooks_oven_names_her_box_as_soon_as_a_friend_has_built_it()
    {
        var (benches, view) = (Game.Bean<IWorkbenchCraftManager>(), Game.Bean<WorkbenchCraftView>());
        Game.In(() =>
        {
            benches.NewWorkbench(CookOven, default, default);
            benches.UseWorkbench(benches.GetWorkbenchInstances()[0]);
            Game.Bean<IBoxManager>().NewBox(BuildingType.BoxCook, default, default, default);
        });
        Game.Step(2);
        Assert.True(view.Into.SceneObject.Active && view.Into.Text.Length > 0);
    }

    [Fact]
    public void A_player_who_takes_a_batch_too_early_or_by_a_double_click_pays_no_gems_and_changes_no_amount()
    {
        var (benches, row, popup) = (
            Game.Bean<IWorkbenchCraftManager>(), Game.Bean<WorkbenchCraftView>().Queue[0], Game.Bean<StackSplitPopup>());
        Game.In(() =>
        {
            Inventory.AddToInventoryOrDropAsLoot(Item(Apple), 30);
            benches.NewWorkbench(Fire, default, default);
            foreach (var amount in new[] { 9, 2 })
                benches.AddCraftToQueue(benches.GetWorkbenchInstances()[0], CookDish, amount);
            benches.UseWorkbench(benches.GetWorkbenchInstances()[0]);
        });
        Game.Step(20);
        Assert.True(row.InstantButton.Interactable);
        Click(Middle(row.ClaimButton));
        Assert.False(benches.GetWorkbenchInstances()[0].craftQueue[0].completed);

        Game.In(() =>
        {
            popup.Close();
            row.InstantButton.Click();
        });
        Game.Step(20);
        Click(Middle(row.ClaimButton));
        Click(Middle(row.ClaimButton));
        Assert.Equal(2, Assert.Single(benches.GetWorkbenchInstances()[0].craftQueue).amount);
        Assert.False(popup.IsActive());
    }

    /// <summary>Six dishes take two slots.</summary>
    [Theory]
    [InlineData(0, "InventoryFull")]
    [InlineData(1, "GRAVE NO ROOM")]
    public void A_player_who_lacks_room_for_a_batch_reads_that_his_bag_is_full_only_if_it_is(int freeSlots, string told)
    {
        Game.Bean<ILocalizationManager>().Translate("").ReturnsForAnyArgs(text => text.Arg<string>());
        var (benches, row) = (Game.Bean<IWorkbenchCraftManager>(), Game.Bean<WorkbenchCraftView>().Queue[0]);
        Game.In(() =>
        {
            Inventory.AddToInventoryOrDropAsLoot(Item(Apple), 12);
            benches.NewWorkbench(Fire, default, default);
            benches.AddCraftToQueue(benches.GetWorkbenchInstances()[0], CookDish, 6);
            benches.UseWorkbench(benches.GetWorkbenchInstances()[0]);
            row.InstantButton.Click();
            foreach (var slot in Enumerable.Range(0, Inventory.GetInventorySize()).Where(Inventory.IsSlotFree).Skip(freeSlots).ToArray())
                Inventory.SetItem(slot, new() { itemId = Hat, slot = slot });
            row.ClaimButton.Click();
        });
        Game.Bean<IAnnouncementsManager>().Received(1).ShowAnnouncement(told, Theme.LightRed);
    }

    [Fact]
    public void Only_players_with_enough_gems_can_press_the_button_that_finishes_a_batch()
    {
        var (benches, wallet) = (Game.Bean<IWorkbenchCraftManager>(), Game.Bean<ICurrenciesManager>());
        var button = Game.Bean<WorkbenchCraftView>().Queue[0].InstantButton;
        Game.In(() =>
        {
            Inventory.AddToInventoryOrDropAsLoot(Item(Apple), 30);
            benches.NewWorkbench(Fire, default, default);
            benches.AddCraftToQueue(benches.GetWorkbenchInstances()[0], CookDish, 9);
            benches.UseWorkbench(benches.GetWorkbenchInstances()[0]);
        });
        Game.Step();
        Assert.True(button.Interactable);
        Game.In(() => wallet.WithdrawCurrency(CurrencyType.Gems, wallet.GetCurrencyAmount(CurrencyType.Gems)));
        Game.Step();
        Assert.False(button.Interactable);
        Assert.Equal("0", Game.Bean<WorkbenchCraftView>().Gems.Text);
    }

    [Fact]
    public void The_screen_of_a_fire_shows_a_dish_from_its_start_until_it_has_burnt()
    {
        var (benches, row) = (Game.Bean<IWorkbenchCraftManager>(), Game.Bean<WorkbenchCraftView>().Queue[0]);
        WorkbenchInstance Place() => benches.GetWorkbenchInstances()[0];
        Game.Bean<ILocalizationManager>().Translate("").ReturnsForAnyArgs(text => text.Arg<string>());
        Game.In(() =>
        {
            Inventory.AddToInventoryOrDropAsLoot(Item(Apple), 2);
            benches.NewWorkbench(Fire, default, default);
            benches.UseWorkbench(Place());
            benches.AddCraftToQueue(Place(), CookDish, 1);
            Assert.Equal(0, row.Progress.Value);
        });
        Game.Until(() => Place().IsSlotCompleted(0));
        Assert.Equal("Dish", row.Name.Text);
        Game.Until(() => Place().craftQueue[0].IsCombusted());
        Assert.Equal("Charcoal", row.Name.Text);
    }

    [Fact]
    public void Tab_leads_to_the_buttons_in_the_queue_of_a_workbench_and_passes_over_its_pictures()
    {
        var (benches, row) = (Game.Bean<IWorkbenchCraftManager>(), Game.Bean<WorkbenchCraftView>().Queue[0]);
        Game.In(() =>
        {
            Inventory.AddToInventoryOrDropAsLoot(Item(Apple), 2);
            benches.NewWorkbench(Fire, default, default);
            benches.AddCraftToQueue(benches.GetWorkbenchInstances()[0], CookDish, 1);
            benches.UseWorkbench(benches.GetWorkbenchInstances()[0]);
        });
        Game.Until(() => row.ClaimButton.SceneObject.Active);
        Hand.Press(Key.LeftShift);
        Tap(Key.Tab);
        Assert.Same(row.ClaimButton, Game.Engine.Module<UserInterface>().KeyStop);
    }

    /// <summary>The button to take the dish disappears with the first press, and the fire is free again.</summary>
    [Fact]
    public void Enter_pressed_twice_on_a_finished_dish_takes_it_and_cooks_no_other()
    {
        var (benches, row) = (Game.Bean<IWorkbenchCraftManager>(), Game.Bean<WorkbenchCraftView>().Queue[0]);
        WorkbenchInstance Place() => benches.GetWorkbenchInstances()[0];
        Game.Bean<INPCManager>().IsAnySpecialistAtWork(SpecialistNPCType.Cook).Returns(false);
        Game.In(() =>
        {
            Inventory.AddToInventoryOrDropAsLoot(Item(Apple), 30);
            Game.Bean<ICraftManager>().UnlockScheme(CookDish);
            benches.NewWorkbench(Fire, default, default);
            benches.AddCraftToQueue(Place(), CookDish, 1);
            benches.UseWorkbench(Place());
        });
        Game.Until(() => row.ClaimButton.SceneObject.Active);
        GoTo(row.ClaimButton);
        Tap(Key.Enter);
        Game.Step(5);
        Tap(Key.Enter);
        Game.Step(2);
        Assert.Empty(Place().craftQueue);
        Game.Step(20);
        Tap(Key.Enter);
        Assert.Single(Place().craftQueue);
    }

    [Theory]
    [InlineData(30, false)]
    [InlineData(31, true)]
    public void Long_descriptions_are_cut(int length, bool isCut) =>
        Assert.Equal(isCut ? new string('x', 25) + "..." : new string('x', length), RecipeCard.Short(new('x', length)));
}
