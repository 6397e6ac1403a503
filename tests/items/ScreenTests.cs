using Drelan.Kesh.Common.Kit;
using Drelan.Kesh.Global.PanelManager;
using Drelan.Kesh.Global.YesNoView;
using Drelan.Kesh.Mission.Inventory;
using Drelan.Kesh.Mission.Items;
using Drelan.Kesh.Mission.Mannequin;
using NSubstitute;
using static Drelan.Kesh.Tests.Items.ItemsWorld;

namespace Drelan.Kesh.Tests.Items;

/// <summary>Tests the screen for the bag.</summary>
public sealed class ScreenTests : ItemScreens
{
    /// <param name="next">The key for the next cell. In Urdu, the bag is mirrored.</param>
    /// <param name="back">The key for the cell before.</param>
    [Theory]
    [InlineData("en", Key.Right, Key.Left)]
    [InlineData("ur", Key.Left, Key.Right)]
    public void Items_in_the_bag_are_moved_equipped_dropped_and_split_by_mouse_and_keys(string language, Key next, Key back)
    {
        Game.In(() => Game.Engine.Module<UserInterface>().Fonts.Language = language);
        var bag = Game.Bean<IInventoryUIController>();
        Game.In(bag.OpenCloseInventory);
        Game.Step();

        Click(At(bag, 1));
        Game.Step(60);
        Assert.False(Game.Bean<ItemInfoView>().IsActive(), "A short press has opened the description.");
        Click(At(bag, 1));
        Click(At(bag, 1));
        Assert.Equal((Hat, 1), (Game.In(() => Inventory.GetEquippedItem(EquipmentSlot.Hat))?.GetName(), Inventory.GetItemStackCount(1)));

        Drag(At(bag, 0), At(bag, 7));
        Assert.Equal((0, 12), (Inventory.GetItemStackCount(0), Inventory.GetItemStackCount(7)));

        // A finger drops the item where it lets go, wherever the mouse pointer is.
        Hand.MoveTo(At(bag, 8));
        Hand.Touch(1, At(bag, 2));
        Game.Step();
        Hand.Touch(1, new(50, 50));
        Game.Step();
        Hand.Touch(1, new(5, 5));
        Game.Step();
        Hand.Lift(1);
        Game.Step(2);
        Assert.Equal(0, Inventory.GetItemInventoryCount(Arrow));
        Assert.Equal(4, Assert.Single(Game.In(() => Game.Bean<IWorldInventoryManager>().GetNearLoots())).count);

        Drag(At(bag, 7), new(5, 5), () => Game.In(bag.OpenCloseInventory));
        Assert.Equal(12, Inventory.GetItemStackCount(7));
        Game.In(bag.OpenCloseInventory);
        Game.Step();

        Assert.All(bag.GetSlots(), cell => Assert.Equal(WidgetState.Normal, cell.SceneObject.Get<Widget>()!.State));

        // The first key press selects the first item, whatever its direction.
        foreach (var (key, slot) in new[] { (next, 1), (next, 3), (back, 1) })
        {
            Tap(key);
            Assert.Equal(slot, bag.GetSelectedSlot());
        }
        Tap(Key.Down);
        Assert.Equal(7, bag.GetSelectedSlot());
        var popup = Game.Bean<StackSplitPopup>();
        Game.In(() => popup.Open(bag));
        Assert.Equal(language == "ur", popup.Slider.RectTransform.IsMirrored);
        Game.Step(20);
        Tap(Key.Enter);
        Assert.Equal((1, 11), (Inventory.GetItemStackCount(0), Inventory.GetItemStackCount(7)));

        // The player is asked first. The answer holds for the stack, whatever lies in its slot by then.
        Tap(Key.Delete);
        var yes = (Action)Game.Bean<IYesNoView>().ReceivedCalls().Single().GetArguments()[1]!;
        Game.In(() =>
        {
            Inventory.MoveItem(7, 1);
            yes();
            Inventory.MoveItem(1, 7);
        });
        Assert.Equal((1, 11), (Inventory.GetItemStackCount(1), Inventory.GetItemStackCount(7)));
        Game.In(bag.DropSelectedItem);
        Tap(back);
        Assert.Equal(3, bag.GetSelectedSlot());
    }

    [Fact]
    public void Arrow_keys_lead_from_one_worn_item_to_the_next_once_Tab_has_led_there()
    {
        Game.In(Game.Bean<IInventoryUIController>().OpenCloseInventory);
        Game.Step();
        Tap(Key.Tab);
        Tap(Key.Down);
        Assert.Same(
            Game.Bean<InventoryView>().EquipmentSlots[1].SceneObject, Game.Engine.Module<UserInterface>().KeyStop?.SceneObject);
    }

    [Fact]
    public void Enter_selects_the_item_that_Tab_has_led_to_and_then_puts_it_on_or_takes_it_off()
    {
        var bag = Game.Bean<IInventoryUIController>();
        Game.In(bag.OpenCloseInventory);
        Game.Step();
        foreach (var (cell, worn) in new (Component, string?)[]
            { (bag.GetSlots()[1], Hat), (Game.Bean<InventoryView>().EquipmentSlots[0], null) })
        {
            GoTo(cell);
            for (var presses = 0; presses < 2; presses++)
            {
                Tap(Key.Enter);
                // A quicker second press would count as a double click.
                Game.Step(30);
            }
            Assert.Equal(worn, Game.In(() => Inventory.GetEquippedItem(EquipmentSlot.Hat))?.GetName());
        }
    }

    /// <summary>The inventories of friends may change at any moment.</summary>
    [Fact]
    public void A_drag_goes_on_when_an_inventory_changes()
    {
        var bag = Game.Bean<IInventoryUIController>();
        Game.In(bag.OpenCloseInventory);
        Game.Step();
        Drag(At(bag, 0), At(bag, 7), () =>
        {
            Game.In(Inventory.SaveInventoryState);
            Assert.NotEqual(At(bag, 0), Middle(bag.GetSlots()[0].Handle!));
        });
        Assert.Equal(12, Inventory.GetItemStackCount(7));
    }

    /// <summary>The player may press the key of the map, for instance.</summary>
    [Fact]
    public void A_drag_ends_when_another_screen_opens_above()
    {
        var bag = Game.Bean<IInventoryUIController>();
        Game.In(bag.OpenCloseInventory);
        Game.Step();
        Drag(At(bag, 0), new(5, 5), () => Game.In(() => Game.Bean<StackSplitPopup>().Open(bag)));
        Assert.Equal(12, Inventory.GetItemStackCount(0));
    }

    [Fact]
    public void A_stack_that_is_dragged_when_a_cut_scene_begins_stays_in_the_bag()
    {
        var bag = Game.Bean<IInventoryUIController>();
        Game.In(bag.OpenCloseInventory);
        Game.Step();
        Drag(At(bag, 0), At(bag, 7), () => Game.In(() => Game.Bean<IPanelManager>().HideUI(Substitute.For<IUIHider>())));
        Assert.Equal(12, Inventory.GetItemInventoryCount(Wood));
    }

    [Fact]
    public void Details_that_open_while_an_item_is_held_close_when_it_is_dragged()
    {
        var (bag, details) = (Game.Bean<IInventoryUIController>(), Game.Bean<ItemInfoView>());
        Game.In(bag.OpenCloseInventory);
        Game.Step();
        Hand.MoveTo(At(bag, 0));
        Hand.Press(MouseButton.Left);
        Game.Step(60);
        Assert.True(details.IsActive());
        Hand.MoveTo(At(bag, 7));
        Game.Step();
        Assert.False(details.IsActive());
        Hand.Release(MouseButton.Left);
        Game.Step();
        Assert.Equal(12, Inventory.GetItemStackCount(7));
    }

    [Fact]
    public void The_card_of_a_worn_item_stays_when_an_inventory_changes()
    {
        var (bag, view) = (Game.Bean<IInventoryUIController>(), Game.Bean<InventoryView>());
        Game.In(bag.OpenCloseInventory);
        Game.Step();
        Click(Middle(view.EquipmentSlots.First(slot => slot.SlotType == EquipmentSlot.Boots)));
        Game.In(Inventory.SaveInventoryState);
        Assert.True(view.Card.SceneObject.Active);
        Game.In(bag.UseSelectedItem);
        Assert.False(view.Card.SceneObject.Active);
    }

    [Fact]
    public void A_weapon_can_be_dragged_to_a_weapon_slot_and_leaves_no_highlight()
    {
        var bag = Game.Bean<IInventoryUIController>();
        Game.In(() => Inventory.AddToInventoryOrDropAsLoot(Item(Axe), 1));
        Game.In(bag.OpenCloseInventory);
        Game.Step();
        Click(At(bag, 0));
        Drag(At(bag, 4), Middle(Game.Bean<InventoryView>().WeaponTabs[2].Button));
        Assert.Equal((Axe, 0), (Game.In(() => Inventory.GetTabWeapon(2))?.GetName(), Inventory.GetItemInventoryCount(Axe)));
        Assert.DoesNotContain(bag.GetSlots(), slot => slot.SceneObject.Get<SlotWidget>()!.State != WidgetState.Normal);

        // A shield has no slot there: the player holds it beside the weapon that he has in his hand.
        Game.In(() => Inventory.AddToInventory(Item(Shield), 1, default));
        Drag(At(bag, 4), Middle(Game.Bean<InventoryView>().WeaponTabs[0].Button));
        Assert.Equal((Axe, Shield), Game.In(() =>
            (Inventory.GetEquippedItem(EquipmentSlot.RightHand)?.GetName(), Inventory.GetEquippedItem(EquipmentSlot.LeftHand)?.GetName())));
    }

    [Theory]
    [InlineData(0, Spear)]
    [InlineData(1, Axe)]
    public void A_weapon_that_is_dragged_onto_another_one_takes_its_place_also_if_the_bag_is_full(int tab, string old)
    {
        var bag = Game.Bean<IInventoryUIController>();
        Game.In(() =>
        {
            foreach (var weapon in new[] { Spear, Axe })
                Inventory.EquipFromSlot(Inventory.AddToInventory(Item(weapon), 1, default)!.slot);
            Inventory.AddToInventory(Item(Sword), 1, default);
            Inventory.AddToInventory(Item(Wood), Inventory.HowMuchCanAddToInventory(Wood), default);
            bag.OpenCloseInventory();
        });
        Game.Step();
        Drag(At(bag, 4), Middle(Game.Bean<InventoryView>().WeaponTabs[tab].Button));
        Assert.Equal((Sword, null), Game.In(() => (Inventory.GetTabWeapon(tab)?.GetName(), Inventory.GetTabWeapon(2)?.GetName())));
        Assert.Equal(old, Inventory.GetSlotItem(4)?.itemId);
    }

    [Fact]
    public void A_worn_item_that_is_dragged_into_the_bag_lies_where_it_was_dropped()
    {
        var bag = Game.Bean<IInventoryUIController>();
        Game.In(bag.OpenCloseInventory);
        Game.Step();
        var boots = Game.Bean<InventoryView>().EquipmentSlots.First(slot => slot.SlotType == EquipmentSlot.Boots);
        var worn = boots.Item!.GetName();
        Drag(Middle(boots), At(bag, 7));
        Assert.Equal(worn, Inventory.GetSlotItem(7)?.itemId);
    }

    [Fact]
    public void A_double_click_on_Eat_eats_one_helping()
    {
        var bag = Game.Bean<IInventoryUIController>();
        Game.In(bag.OpenCloseInventory);
        Game.Step();
        Click(At(bag, 3));
        foreach (var left in new[] { 2, 1 })
        {
            Game.Step(30);
            Click(Middle(Game.Bean<InventoryView>().ApplyButton));
            Click(Middle(Game.Bean<InventoryView>().ApplyButton));
            Assert.Equal(left, Inventory.GetItemInventoryCount(Apple));
        }
    }

    [Fact]
    public void The_figure_beside_the_bag_turns_on_after_a_swing_but_not_after_a_rest()
    {
        Game.In(Game.Bean<IInventoryUIController>().OpenCloseInventory);
        Game.Step();
        var turning = Game.Bean<InventoryView>().Turning;
        var figure = (Mannequin)turning.Model!;
        Assert.True(TurnsOn(rest: 0));
        Assert.False(TurnsOn(rest: 50));

        bool TurnsOn(int rest)
        {
            Hand.MoveTo(Middle(turning));
            Hand.Press(MouseButton.Left);
            for (var i = 0; i < 8; i++)
            {
                Game.Step();
                Hand.MoveBy(new(8, 0));
            }
            Game.Step(1 + rest);
            Hand.Release(MouseButton.Left);
            Game.Step();
            var before = figure.MannequinTransform!.Rotation;
            Game.Step(10);
            return Maths.Angle(before, figure.MannequinTransform.Rotation) > 5;
        }
    }

    /// <summary>Another stack may be selected in the bag. The player would lose that one.</summary>
    [Fact]
    public void Delete_is_about_the_stack_that_Tab_has_led_to()
    {
        var (panel, ground, question) = (Game.Bean<LootUIController>(), Game.Bean<IWorldInventoryManager>(), Game.Bean<IYesNoView>());
        Game.In(() =>
        {
            ground.Add(Item(Wood), 15, default, default);
            panel.Open(ground.GetNearLoots());
        });
        Game.Step();
        Tap(Key.Right);
        Tap(Key.Tab);
        Tap(Key.Delete);
        Assert.Empty(question.ReceivedCalls());
        GoTo(Game.Bean<LootView>().Bag.Cells[1]);
        Tap(Key.Delete);
        Assert.Equal((1, 1), (panel.GetSelectedSlot(), question.ReceivedCalls().Count()));
    }

    /// <summary>On the buttons for the selected stack, Delete still throws that one away.</summary>
    [Fact]
    public void Delete_leaves_the_bag_alone_once_Tab_has_led_to_what_is_worn()
    {
        var (view, question) = (Game.Bean<InventoryView>(), Game.Bean<IYesNoView>());
        Game.In(Game.Bean<IInventoryUIController>().OpenCloseInventory);
        Game.Step();
        Tap(Key.Right);
        foreach (var worn in new Component[] { view.EquipmentSlots[0], view.WeaponTabs[0].Button })
        {
            GoTo(worn);
            Tap(Key.Delete);
        }
        Assert.Empty(question.ReceivedCalls());
        GoTo(view.DivideButton);
        Tap(Key.Delete);
        Assert.Single(question.ReceivedCalls());
    }

    /// <summary>A friend may take the loot, or the player may walk away from it.</summary>
    [Fact]
    public void The_question_whether_to_throw_a_stack_away_closes_with_its_screen()
    {
        var (panel, ground, question) = (Game.Bean<LootUIController>(), Game.Bean<IWorldInventoryManager>(), Game.Bean<IYesNoView>());
        Game.In(() =>
        {
            ground.Add(Item(Axe), 1, default, default);
            panel.Open(ground.GetNearLoots());
        });
        Game.Step();
        Tap(Key.Right);
        question.IsActive().Returns(true);
        Tap(Key.Delete);
        question.DidNotReceive().Close();
        Game.In(panel.TakeEverything);
        question.Received(1).Close();
        // Another question may be open when the player closes the next screen.
        Game.In(() =>
        {
            Game.Bean<IInventoryUIController>().OpenCloseInventory();
            Game.Bean<IInventoryUIController>().OpenCloseInventory();
        });
        question.Received(1).Close();
    }

    [Theory]
    [InlineData(Key.Left)]
    [InlineData(Key.Right)]
    [InlineData(Key.Down)]
    public void An_arrow_key_selects_the_only_stack_in_the_bag_once_Tab_has_led_to_it(Key key)
    {
        var bag = Game.Bean<IInventoryUIController>();
        Game.In(() =>
        {
            for (var slot = 1; slot < 4; slot++)
                Inventory.DropInventoryItem(slot);
            bag.OpenCloseInventory();
        });
        Game.Step();
        GoTo(bag.GetSlots()[0]);
        Tap(key);
        Assert.Equal(0, bag.GetSelectedSlot());
    }
}
