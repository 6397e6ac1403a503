using Drelan.Kesh.Mission.CommonGameUI.Announcements;
using Drelan.Kesh.Mission.Inventory;
using NSubstitute;
using static Drelan.Kesh.Tests.Items.ItemsWorld;

namespace Drelan.Kesh.Tests.Items;

/// <summary>Tests the screen for loot.</summary>
public sealed class LootScreenTests : ItemScreens
{
    [Fact]
    public void Loot_is_dragged_into_the_bag_or_taken_with_one_click()
    {
        var (panel, ground) = (Game.Bean<ILootUIController>(), Game.Bean<IWorldInventoryManager>());
        ShowLoot((Wood, 15), (Axe, 1));
        var view = Game.Bean<LootView>();
        var wood = view.Ground.Cells.First(cell => cell.Item?.GetName() == Wood);
        Drag(Middle(wood), Middle(view.Bag.Cells[0]));
        Assert.Equal(20, Inventory.GetItemStackCount(0));
        Assert.Equal(7, Game.In(ground.GetNearLoots).Single(stack => stack.itemName == Wood).count);

        // Another player was faster, but the screen does not know it yet.
        Game.In(() =>
        {
            var gone = view.Ground.Cells[0];
            gone.SetData("gone", Item(Axe), 1, 1, panel, Color.White, isBoxItem: true);
            panel.SetDraggingSlot(gone, gone.Transform);
            panel.OnInventoryDragEnd();
        });
        Assert.Equal(2, Inventory.GetItemStackCount(1));

        Game.In(panel.TakeEverything);
        Assert.Equal((27, 1), (Inventory.GetItemInventoryCount(Wood), Inventory.GetItemInventoryCount(Axe)));
        Assert.False(panel.IsActive());
    }

    [Fact]
    public void Loot_is_shown_from_the_first_stack_on_after_a_look_at_the_last_ones()
    {
        var (panel, ground, view) = (Game.Bean<ILootUIController>(), Game.Bean<IWorldInventoryManager>(), Game.Bean<LootView>());
        ShowLoot([.. Enumerable.Repeat((Axe, 1), 40)]);
        var list = view.Ground.SceneObject.GetAbove<ScrollView>()!;
        Game.In(() => list.Offset = list.MaxOffset);
        Assert.NotEqual(default, list.Offset);
        Game.In(() =>
        {
            view.Close();
            panel.Open(ground.GetNearLoots());
        });
        Assert.Equal(default, list.Offset);
    }

    [Fact]
    public void A_player_who_drags_loot_gets_that_stack_also_if_a_friend_takes_another_one_meanwhile()
    {
        var (ground, view) = (Game.Bean<IWorldInventoryManager>(), Game.Bean<LootView>());
        ShowLoot((Axe, 1), (Sword, 1), (Spear, 1));
        var wanted = view.Ground.Cells[1].Item!.GetName();
        Drag(Middle(view.Ground.Cells[1]), Middle(view.Bag.Cells[7]), () => Game.In(() => ground.Remove(view.Ground.Cells[0].Id, 1)));
        Assert.Equal(wanted, Inventory.GetSlotItem(7)?.itemId);
    }

    [Fact]
    public void Two_quick_double_clicks_take_two_stacks_of_the_loot()
    {
        var ground = Game.Bean<IWorldInventoryManager>();
        ShowLoot((Axe, 1), (Axe, 1), (Axe, 1));
        var first = Middle(Game.Bean<LootView>().Ground.Cells[0]);
        for (var clicks = 0; clicks < 4; clicks++)
            Click(first);
        Assert.Single(Game.In(ground.GetNearLoots));
    }

    /// <summary>If the arrow key moved through the bag, Enter would drop something instead of picking up what the player sees.</summary>
    [Fact]
    public void Keys_alone_take_one_stack_of_the_loot()
    {
        var ground = Game.Bean<IWorldInventoryManager>();
        ShowLoot((Wood, 15), (Axe, 1));
        var first = Game.Bean<LootView>().Ground.Cells[0].Id;
        Tap(Key.Tab);
        Tap(Key.Right);
        Tap(Key.Enter);
        Game.Step(2);
        Assert.Equal([first], Game.In(ground.GetNearLoots).Select(stack => stack.id));
    }

    /// <summary>The stack disappears with the first press. The arrow keys and Enter are about the bag again.</summary>
    [Fact]
    public void Enter_pressed_twice_on_the_last_stack_of_loot_uses_nothing_in_the_bag()
    {
        var (panel, ground) = (Game.Bean<LootUIController>(), Game.Bean<IWorldInventoryManager>());
        ShowLoot((Axe, 1), (Axe, 1));
        Tap(Key.Right);
        Tap(Key.Right);
        Assert.Equal(Hat, panel.GetSelectedItem()?.itemId);
        GoTo(Game.Bean<LootView>().Ground.Cells[1]);
        Tap(Key.Enter);
        Game.Step(5);
        Tap(Key.Enter);
        Game.Step(2);
        Assert.Equal((1, 2), (Game.In(ground.GetNearLoots).Count, Inventory.GetItemInventoryCount(Hat)));
    }

    [Fact]
    public void A_player_with_a_full_bag_is_told_that_he_can_take_nothing()
    {
        Game.In(() => Inventory.AddToInventory(Item(Wood), Inventory.HowMuchCanAddToInventory(Wood), default));
        ShowLoot((Axe, 1));
        Game.In(Game.Bean<ILootUIController>().TakeEverything);
        Game.Bean<IAnnouncementsManager>().ReceivedWithAnyArgs(1).ShowAnnouncement("", default(Color));
    }

    /// <summary>Puts stacks on the ground, and opens the screen that shows them.</summary>
    private void ShowLoot(params (string Item, int Count)[] stacks)
    {
        var ground = Game.Bean<IWorldInventoryManager>();
        Game.In(() =>
        {
            foreach (var (item, count) in stacks)
                ground.Add(Item(item), count, default, default);
            Game.Bean<ILootUIController>().Open(ground.GetNearLoots());
        });
        Game.Step();
    }
}
