using System.Numerics;
using Drelan.Kesh.Common.Kit;
using Drelan.Kesh.Content.Screens;
using Drelan.Kesh.Global.Localization;
using Drelan.Kesh.Global.Mannequin;
using Drelan.Kesh.Global.PanelManager;
using Drelan.Kesh.Global.YesNoView;
using Drelan.Kesh.Mission.CommonGameUI;
using Drelan.Kesh.Mission.CommonGameUI.Announcements;
using Drelan.Kesh.Mission.Craft;
using Drelan.Kesh.Mission.Currencies;
using Drelan.Kesh.Mission.Inventory;
using Drelan.Kesh.Mission.Items;
using Drelan.Kesh.Mission.Mannequin;
using Drelan.Kesh.Mission.NPC;
using Drelan.SelectiveStrings;
using NSubstitute;
using static Drelan.Kesh.Tests.Items.ItemsWorld;

namespace Drelan.Kesh.Tests.Items;

/// <summary>Tests the real screens for items with a mouse.</summary>
public sealed class ScreenTests : IDisposable
{
    private readonly TestGame game;
    private readonly IInventoryManager inventory;

    public ScreenTests()
    {
        game = new TestGame(prepare: engine => engine.Templates.AddFrom(typeof(BelongingsScreens).Assembly));
        game.OpenItems(beans => beans.With<PanelManager>().With<MannequinManager>().BelongingsControllers(),
            canvas => canvas.BelongingsViews().With<ScreenKeys>(keys => keys.Keys =
                [(Key.I, canvas.Built, () => game.Bean<IInventoryUIController>().OpenCloseInventory())]));
        inventory = game.Bean<IInventoryManager>();
        game.In(() =>
        {
            foreach (var (item, count) in new[] { (Wood, 12), (Hat, 2), (Arrow, 4), (Apple, 3) })
                inventory.AddToInventoryOrDropAsLoot(Item(item), count);
        });
    }

    /// <param name="next">The key for the next cell. In Urdu, the bag is mirrored.</param>
    /// <param name="back">The key for the cell before.</param>
    [Theory]
    [InlineData("en", Key.Right, Key.Left)]
    [InlineData("ur", Key.Left, Key.Right)]
    public void Items_in_the_bag_are_moved_equipped_dropped_and_split_by_mouse_and_keys(string language, Key next, Key back)
    {
        game.In(() => game.Engine.Module<UserInterface>().Fonts.Language = language);
        var bag = game.Bean<IInventoryUIController>();
        game.In(bag.OpenCloseInventory);
        game.Step();

        Click(At(bag, 1));
        game.Step(60);
        Assert.False(game.Bean<ItemInfoView>().IsActive(), "A short press has opened the description.");
        Click(At(bag, 1));
        Click(At(bag, 1));
        Assert.Equal((Hat, 1), (game.In(() => inventory.GetEquippedItem(EquipmentSlot.Hat))?.GetName(), inventory.GetItemStackCount(1)));

        Drag(At(bag, 0), At(bag, 7));
        Assert.Equal((0, 12), (inventory.GetItemStackCount(0), inventory.GetItemStackCount(7)));

        // A finger drops the item where it lets go, wherever the mouse pointer is.
        Hand.MoveTo(At(bag, 8));
        Hand.Touch(1, At(bag, 2));
        game.Step();
        Hand.Touch(1, new(50, 50));
        game.Step();
        Hand.Touch(1, new(5, 5));
        game.Step();
        Hand.Lift(1);
        game.Step(2);
        Assert.Equal(0, inventory.GetItemInventoryCount(Arrow));
        Assert.Equal(4, Assert.Single(game.In(() => game.Bean<IWorldInventoryManager>().GetNearLoots())).count);

        Drag(At(bag, 7), new(5, 5), () => game.In(bag.OpenCloseInventory));
        Assert.Equal(12, inventory.GetItemStackCount(7));
        game.In(bag.OpenCloseInventory);
        game.Step();

        Assert.All(bag.GetSlots(), cell => Assert.Equal(WidgetState.Normal, cell.SceneObject.Get<Widget>()!.State));

        // The first key press selects the first item, whatever its direction.
        foreach (var (key, slot) in new[] { (next, 1), (next, 3), (back, 1) })
        {
            Tap(key);
            Assert.Equal(slot, bag.GetSelectedSlot());
        }
        Tap(Key.Down);
        Assert.Equal(7, bag.GetSelectedSlot());
        var popup = game.Bean<StackSplitPopup>();
        game.In(() => popup.Open(bag));
        Assert.Equal(language == "ur", popup.Slider.RectTransform.IsMirrored);
        game.Step(20);
        Tap(Key.Enter);
        Assert.Equal((1, 11), (inventory.GetItemStackCount(0), inventory.GetItemStackCount(7)));

        // The player is asked first. The answer holds for the stack, whatever lies in its slot by then.
        Tap(Key.Delete);
        var yes = (Action)game.Bean<IYesNoView>().ReceivedCalls().Single().GetArguments()[1]!;
        game.In(() =>
        {
            inventory.MoveItem(7, 1);
            yes();
            inventory.MoveItem(1, 7);
        });
        Assert.Equal((1, 11), (inventory.GetItemStackCount(1), inventory.GetItemStackCount(7)));
        game.In(bag.DropSelectedItem);
        Tap(back);
        Assert.Equal(3, bag.GetSelectedSlot());
    }

    [Fact]
    public void Arrow_keys_lead_from_one_worn_item_to_the_next_once_Tab_has_led_there()
    {
        game.In(game.Bean<IInventoryUIController>().OpenCloseInventory);
        game.Step();
        Tap(Key.Tab);
        Tap(Key.Down);
        Assert.Same(
            game.Bean<InventoryView>().EquipmentSlots[1].SceneObject, game.Engine.Module<UserInterface>().KeyStop?.SceneObject);
    }

    [Fact]
    public void Enter_selects_the_item_that_Tab_has_led_to_and_then_puts_it_on_or_takes_it_off()
    {
        var bag = game.Bean<IInventoryUIController>();
        game.In(bag.OpenCloseInventory);
        game.Step();
        foreach (var (cell, worn) in new (Component, string?)[]
            { (bag.GetSlots()[1], Hat), (game.Bean<InventoryView>().EquipmentSlots[0], null) })
        {
            GoTo(cell);
            for (var presses = 0; presses < 2; presses++)
            {
                Tap(Key.Enter);
                // A quicker second press would count as a double click.
                game.Step(30);
            }
            Assert.Equal(worn, game.In(() => inventory.GetEquippedItem(EquipmentSlot.Hat))?.GetName());
        }
    }

    /// <summary>The inventories of friends may change at any moment.</summary>
    [Fact]
    public void A_drag_goes_on_when_an_inventory_changes()
    {
        var bag = game.Bean<IInventoryUIController>();
        game.In(bag.OpenCloseInventory);
        game.Step();
        Drag(At(bag, 0), At(bag, 7), () =>
        {
            game.In(inventory.SaveInventoryState);
            Assert.NotEqual(At(bag, 0), Middle(bag.GetSlots()[0].Handle!));
        });
        Assert.Equal(12, inventory.GetItemStackCount(7));
    }

    [Fact]
    public void Details_that_open_while_an_item_is_held_close_when_it_is_dragged()
    {
        var (bag, details) = (game.Bean<IInventoryUIController>(), game.Bean<ItemInfoView>());
        game.In(bag.OpenCloseInventory);
        game.Step();
        Hand.MoveTo(At(bag, 0));
        Hand.Press(MouseButton.Left);
        game.Step(60);
        Assert.True(details.IsActive());
        Hand.MoveTo(At(bag, 7));
        game.Step();
        Assert.False(details.IsActive());
        Hand.Release(MouseButton.Left);
        game.Step();
        Assert.Equal(12, inventory.GetItemStackCount(7));
    }

    [Fact]
    public void The_card_of_a_worn_item_stays_when_an_inventory_changes()
    {
        var (bag, view) = (game.Bean<IInventoryUIController>(), game.Bean<InventoryView>());
        game.In(bag.OpenCloseInventory);
        game.Step();
        Click(Middle(view.EquipmentSlots.First(slot => slot.SlotType == EquipmentSlot.Boots)));
        game.In(inventory.SaveInventoryState);
        Assert.True(view.Card.SceneObject.Active);
        game.In(bag.UseSelectedItem);
        Assert.False(view.Card.SceneObject.Active);
    }

    [Fact]
    public void A_weapon_can_be_dragged_to_a_weapon_slot_and_leaves_no_highlight()
    {
        var bag = game.Bean<IInventoryUIController>();
        game.In(() => inventory.AddToInventoryOrDropAsLoot(Item(Axe), 1));
        game.In(bag.OpenCloseInventory);
        game.Step();
        Click(At(bag, 0));
        Drag(At(bag, 4), Middle(game.Bean<InventoryView>().WeaponTabs[2].Button));
        Assert.Equal((Axe, 0), (game.In(() => inventory.GetTabWeapon(2))?.GetName(), inventory.GetItemInventoryCount(Axe)));
        Assert.DoesNotContain(bag.GetSlots(), slot => slot.SceneObject.Get<SlotWidget>()!.State != WidgetState.Normal);
    }

    [Fact]
    public void The_figure_beside_the_bag_turns_on_after_a_swing_but_not_after_a_rest()
    {
        game.In(game.Bean<IInventoryUIController>().OpenCloseInventory);
        game.Step();
        var turning = game.Bean<InventoryView>().Turning;
        var figure = (Mannequin)turning.Model!;
        Assert.True(TurnsOn(rest: 0));
        Assert.False(TurnsOn(rest: 50));

        bool TurnsOn(int rest)
        {
            Hand.MoveTo(Middle(turning));
            Hand.Press(MouseButton.Left);
            for (var i = 0; i < 8; i++)
            {
                game.Step();
                Hand.MoveBy(new(8, 0));
            }
            game.Step(1 + rest);
            Hand.Release(MouseButton.Left);
            game.Step();
            var before = figure.MannequinTransform!.Rotation;
            game.Step(10);
            return Maths.Angle(before, figure.MannequinTransform.Rotation) > 5;
        }
    }

    [Fact]
    public void Loot_is_dragged_into_the_bag_or_taken_with_one_click()
    {
        var (panel, ground) = (game.Bean<ILootUIController>(), game.Bean<IWorldInventoryManager>());
        game.In(() =>
        {
            ground.Add(Item(Wood), 15, default, default);
            ground.Add(Item(Axe), 1, default, default);
            panel.Open(ground.GetNearLoots());
        });
        game.Step();
        var view = game.Bean<LootView>();
        var wood = view.Ground.Cells.First(cell => cell.Item?.GetName() == Wood);
        Drag(Middle(wood), Middle(view.Bag.Cells[0]));
        Assert.Equal(20, inventory.GetItemStackCount(0));
        Assert.Equal(7, game.In(ground.GetNearLoots).Single(stack => stack.itemName == Wood).count);

        // Another player was faster, but the screen does not know it yet.
        game.In(() =>
        {
            var gone = view.Ground.Cells[0];
            gone.SetData("gone", Item(Axe), 1, 1, panel, Color.White, isBoxItem: true);
            panel.SetDraggingSlot(gone, gone.Transform);
            panel.OnInventoryDragEnd();
        });
        Assert.Equal(2, inventory.GetItemStackCount(1));

        game.In(panel.TakeEverything);
        Assert.Equal((27, 1), (inventory.GetItemInventoryCount(Wood), inventory.GetItemInventoryCount(Axe)));
        Assert.False(panel.IsActive());
    }

    /// <summary>If the arrow key moved through the bag, Enter would drop something instead of picking up what the player sees.</summary>
    [Fact]
    public void Keys_alone_take_one_stack_of_the_loot()
    {
        var (panel, ground) = (game.Bean<ILootUIController>(), game.Bean<IWorldInventoryManager>());
        game.In(() =>
        {
            ground.Add(Item(Wood), 15, default, default);
            ground.Add(Item(Axe), 1, default, default);
            panel.Open(ground.GetNearLoots());
        });
        game.Step();
        var first = game.Bean<LootView>().Ground.Cells[0].Id;
        Tap(Key.Tab);
        Tap(Key.Right);
        Tap(Key.Enter);
        game.Step(2);
        Assert.Equal([first], game.In(ground.GetNearLoots).Select(stack => stack.id));
    }

    /// <summary>Another stack may be selected in the bag. The player would lose that one.</summary>
    [Fact]
    public void Delete_is_about_the_stack_that_Tab_has_led_to()
    {
        var (panel, ground, question) = (game.Bean<LootUIController>(), game.Bean<IWorldInventoryManager>(), game.Bean<IYesNoView>());
        game.In(() =>
        {
            ground.Add(Item(Wood), 15, default, default);
            panel.Open(ground.GetNearLoots());
        });
        game.Step();
        Tap(Key.Right);
        Tap(Key.Tab);
        Tap(Key.Delete);
        Assert.Empty(question.ReceivedCalls());
        GoTo(game.Bean<LootView>().Bag.Cells[1]);
        Tap(Key.Delete);
        Assert.Equal((1, 1), (panel.GetSelectedSlot(), question.ReceivedCalls().Count()));
    }

    [Fact]
    public void A_player_with_a_full_bag_is_told_that_he_can_take_nothing()
    {
        var (panel, ground) = (game.Bean<ILootUIController>(), game.Bean<IWorldInventoryManager>());
        game.In(() =>
        {
            inventory.AddToInventory(Item(Wood), inventory.HowMuchCanAddToInventory(Wood), default);
            ground.Add(Item(Axe), 1, default, default);
            panel.Open(ground.GetNearLoots());
            panel.TakeEverything();
        });
        game.Bean<IAnnouncementsManager>().ReceivedWithAnyArgs(1).ShowAnnouncement("", default(Color));
    }

    [Fact]
    public void One_press_crafts_one_item()
    {
        game.Bean<ILocalizationManager>().Translate("").ReturnsForAnyArgs(text => text.Arg<string>());
        game.In(() =>
        {
            game.Bean<ICraftManager>().UnlockScheme(MakeHat);
            game.Bean<ICraftUIController>().OpenCloseCraft(null);
        });
        game.Step();
        var view = game.Bean<CraftView>();
        Click(Middle(view.CraftButton));
        Tap(Key.Enter);
        // The player stays on the screen until the item is made.
        Tap(Key.I);
        game.Step(100);
        Assert.Equal((4, 9), (inventory.GetItemInventoryCount(Hat), inventory.GetItemInventoryCount(Wood)));

        // The player may have used or lost the item before he opens the screen again.
        Assert.NotEmpty(view.Made.Text);
        for (var i = 0; i < 2; i++)
            game.In(() => game.Bean<ICraftUIController>().OpenCloseCraft(null));
        Assert.True(view.IsActive());
        Assert.Empty(view.Made.Text);

        game.In(() => inventory.AddToInventory(Item(Wood), inventory.HowMuchCanAddToInventory(Wood), default));
        Assert.False(view.CraftButton.SceneObject.Active, "There is no room for another item.");
    }

    /// <summary>There is no cook. So a fire makes one dish at a time, and the player can reduce the amount of a batch.</summary>
    [Fact]
    public void A_new_amount_applies_to_the_batch_for_which_it_was_chosen()
    {
        var (benches, view, popup) = (game.Bean<IWorkbenchCraftManager>(), game.Bean<WorkbenchCraftView>(), game.Bean<StackSplitPopup>());
        WorkbenchInstance Place() => benches.GetWorkbenchInstances()[0];
        game.Bean<INPCManager>().IsAnySpecialistAtWork(SpecialistNPCType.Cook).Returns(false);
        game.In(() =>
        {
            inventory.AddToInventoryOrDropAsLoot(Item(Apple), 30);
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

        game.Step(20);
        game.In(view.Queue[1].AmountButton.Click);
        Assert.True(popup.IsActive());
        game.In(() => benches.RemoveWorkbench(Place().guid));
        game.Step();
        Assert.False(view.IsActive(), "The screen of a removed fire is still open.");
        Assert.False(popup.IsActive(), "The question for an amount stays without the screen of its fire.");
    }

    /// <summary>The bag has ten slots, each of which holds three dishes.</summary>
    [Fact]
    public void A_batch_is_never_larger_than_what_fits_into_an_empty_bag()
    {
        var (benches, view) = (game.Bean<IWorkbenchCraftManager>(), game.Bean<WorkbenchCraftView>());
        game.In(() =>
        {
            inventory.AddToInventoryOrDropAsLoot(Item(Apple), 62);
            benches.NewWorkbench(Fire, default, default);
            benches.UseWorkbench(benches.GetWorkbenchInstances()[0]);
            view.OnSchemeSelected(CookDish);
        });
        Assert.Equal((32, 30), (game.Bean<ICraftManager>().GetAvailableCraftAmount(CookDish), view.Amount.Max));
    }

    /// <summary>After a batch is cancelled, the next one moves under the pointer.</summary>
    [Fact]
    public void A_double_click_in_the_queue_applies_to_one_batch()
    {
        var (benches, row) = (game.Bean<IWorkbenchCraftManager>(), game.Bean<WorkbenchCraftView>().Queue[0]);
        int[] Batches() => [.. benches.GetWorkbenchInstances()[0].craftQueue.Select(batch => batch.amount)];
        game.In(() =>
        {
            inventory.AddToInventoryOrDropAsLoot(Item(Apple), 30);
            benches.NewWorkbench(Fire, default, default);
            foreach (var amount in new[] { 1, 2, 3 })
                benches.AddCraftToQueue(benches.GetWorkbenchInstances()[0], CookDish, amount);
            benches.UseWorkbench(benches.GetWorkbenchInstances()[0]);
            row.CancelButton.Click();
            row.CancelButton.Click();
        });
        Assert.Equal([2, 3], Batches());
        // Three clicks a second are no double clicks.
        game.Step(16);
        game.In(row.CancelButton.Click);
        Assert.Equal([3], Batches());

        // Each item that is made at once costs gems.
        game.Step(20);
        game.In(() =>
        {
            row.CancelButton.Click();
            game.Bean<ICraftManager>().UnlockScheme(CookDish);
            var view = game.Bean<WorkbenchCraftView>();
            view.OnSchemeSelected(CookDish);
            view.InstantButton.Click();
            view.InstantButton.Click();
        });
        Assert.Equal([1], Batches());
    }

    [Fact]
    public void A_double_click_on_the_button_for_a_batch_adds_no_single_item()
    {
        var (benches, view) = (game.Bean<IWorkbenchCraftManager>(), game.Bean<WorkbenchCraftView>());
        game.Bean<INPCManager>().IsAnySpecialistAtWork(SpecialistNPCType.Cook).Returns(true);
        game.In(() =>
        {
            inventory.AddToInventoryOrDropAsLoot(Item(Apple), 30);
            game.Bean<ICraftManager>().UnlockScheme(CookDish);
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
    public void A_player_who_takes_a_batch_too_early_or_by_a_double_click_pays_no_gems_and_changes_no_amount()
    {
        var (benches, row, popup) = (
            game.Bean<IWorkbenchCraftManager>(), game.Bean<WorkbenchCraftView>().Queue[0], game.Bean<StackSplitPopup>());
        game.In(() =>
        {
            inventory.AddToInventoryOrDropAsLoot(Item(Apple), 30);
            benches.NewWorkbench(Fire, default, default);
            foreach (var amount in new[] { 9, 2 })
                benches.AddCraftToQueue(benches.GetWorkbenchInstances()[0], CookDish, amount);
            benches.UseWorkbench(benches.GetWorkbenchInstances()[0]);
        });
        game.Step(20);
        Assert.True(row.InstantButton.Interactable);
        Click(Middle(row.ClaimButton));
        Assert.False(benches.GetWorkbenchInstances()[0].craftQueue[0].completed);

        game.In(() =>
        {
            popup.Close();
            row.InstantButton.Click();
        });
        game.Step(20);
        Click(Middle(row.ClaimButton));
        Click(Middle(row.ClaimButton));
        Assert.Equal(2, Assert.Single(benches.GetWorkbenchInstances()[0].craftQueue).amount);
        Assert.False(popup.IsActive());
    }

    [Fact]
    public void Only_players_with_enough_gems_can_press_the_button_that_finishes_a_batch()
    {
        var (benches, wallet) = (game.Bean<IWorkbenchCraftManager>(), game.Bean<ICurrenciesManager>());
        var button = game.Bean<WorkbenchCraftView>().Queue[0].InstantButton;
        game.In(() =>
        {
            inventory.AddToInventoryOrDropAsLoot(Item(Apple), 30);
            benches.NewWorkbench(Fire, default, default);
            benches.AddCraftToQueue(benches.GetWorkbenchInstances()[0], CookDish, 9);
            benches.UseWorkbench(benches.GetWorkbenchInstances()[0]);
        });
        game.Step();
        Assert.True(button.Interactable);
        game.In(() => wallet.WithdrawCurrency(CurrencyType.Gems, wallet.GetCurrencyAmount(CurrencyType.Gems)));
        game.Step();
        Assert.False(button.Interactable);
        Assert.Equal("0", game.Bean<WorkbenchCraftView>().Gems.Text);
    }

    [Fact]
    public void The_screen_of_a_fire_shows_what_a_burnt_dish_has_become()
    {
        var (benches, row) = (game.Bean<IWorkbenchCraftManager>(), game.Bean<WorkbenchCraftView>().Queue[0]);
        WorkbenchInstance Place() => benches.GetWorkbenchInstances()[0];
        game.Bean<ILocalizationManager>().Translate("").ReturnsForAnyArgs(text => text.Arg<string>());
        game.In(() =>
        {
            inventory.AddToInventoryOrDropAsLoot(Item(Apple), 2);
            benches.NewWorkbench(Fire, default, default);
            benches.AddCraftToQueue(Place(), CookDish, 1);
            benches.UseWorkbench(Place());
        });
        game.Until(() => Place().IsSlotCompleted(0));
        Assert.Equal("Dish", row.Name.Text);
        game.Until(() => Place().craftQueue[0].IsCombusted());
        Assert.Equal("Charcoal", row.Name.Text);
    }

    [Fact]
    public void Tab_leads_to_the_buttons_in_the_queue_of_a_workbench_and_passes_over_its_pictures()
    {
        var (benches, row) = (game.Bean<IWorkbenchCraftManager>(), game.Bean<WorkbenchCraftView>().Queue[0]);
        game.In(() =>
        {
            inventory.AddToInventoryOrDropAsLoot(Item(Apple), 2);
            benches.NewWorkbench(Fire, default, default);
            benches.AddCraftToQueue(benches.GetWorkbenchInstances()[0], CookDish, 1);
            benches.UseWorkbench(benches.GetWorkbenchInstances()[0]);
        });
        game.Until(() => row.ClaimButton.SceneObject.Active);
        Hand.Press(Key.LeftShift);
        Tap(Key.Tab);
        Assert.Same(row.ClaimButton, game.Engine.Module<UserInterface>().KeyStop);
    }

    [Theory]
    [InlineData(30, false)]
    [InlineData(31, true)]
    public void Long_descriptions_are_cut(int length, bool isCut) =>
        Assert.Equal(isCut ? new string('x', 25) + "..." : new string('x', length), RecipeCard.Short(new('x', length)));

    public void Dispose() => game.Dispose();

    private InputScript Hand => game.Engine.Module<InputDevices>().Script;

    private static Vector2 At(IInventoryUIController bag, int slot) => Middle(bag.GetSlots()[slot]);

    private static Vector2 Middle(Component element) => element.Rect().ScreenRect.Centre;

    private void Click(Vector2 place)
    {
        Hand.Click(place);
        game.Step(3);
    }

    /// <summary>Presses Tab until it has led to a cell.</summary>
    private void GoTo(Component cell) => game.Until(() =>
    {
        Tap(Key.Tab);
        return game.Engine.Module<UserInterface>().KeyStop?.SceneObject == cell.SceneObject;
    });

    private void Tap(Key key)
    {
        Hand.Tap(key);
        game.Step(2);
    }

    /// <param name="before">What the player does before he releases the mouse button.</param>
    private void Drag(Vector2 from, Vector2 to, Action? before = null)
    {
        Hand.MoveTo(from);
        Hand.Press(MouseButton.Left);
        game.Step();
        for (var i = 1; i <= 4; i++)
        {
            Hand.MoveTo(Vector2.Lerp(from, to, i / 4f));
            game.Step();
        }
        before?.Invoke();
        Hand.Release(MouseButton.Left);
        game.Step(2);
    }
}
