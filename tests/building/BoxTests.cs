using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Global.Clock;
using Drelan.Kesh.Mission.Box;
using Drelan.Kesh.Mission.Inventory;
using Drelan.Kesh.Mission.Items;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.Kesh.Tests.Items;
using Drelan.SelectiveStrings;
using NSubstitute;
using static Drelan.Kesh.Tests.Items.ItemsWorld;

namespace Drelan.Kesh.Tests.Building;

public sealed class BoxTests : IDisposable
{
    private readonly TestGame game = new TestGame().OpenItems();
    private long now = 1_000_000;

    public BoxTests() => game.Bean<ITimeManager>().GetServerTime(out Arg.Any<long>()).Returns(call =>
    {
        call[0] = now;
        return true;
    });

    private BoxManager Boxes => (BoxManager)game.Bean<IBoxManager>();

    public void Dispose() => game.Dispose();

    [Fact]
    public void A_new_chest_is_as_large_as_the_best_that_was_taken_down() => game.In(() =>
    {
        Boxes.BoxLevels = [new(0, 12), new(2, 18), new(4, 24)];
        var (small, large) = (NewChest(), NewChest());
        Assert.True(Boxes.GetBox(large)!.Upgrade() && Boxes.GetBox(large)!.Upgrade());
        Assert.True(Boxes.GetBox(small)!.Upgrade());
        Assert.False(Boxes.GetBox(large)!.CanBeUpgraded());
        Boxes.RemoveBox(small);
        Boxes.RemoveBox(large);
        Assert.Equal(0, Boxes.GetCurrBoxesCount());
        Assert.Equal(large, NewChest());
        Assert.Equal((24, 2), (Boxes.GetBox(large)!.size, Boxes.GetBox(large)!.level));
    });

    /// <summary>The chest holds 5 pieces of wood in its first slot.</summary>
    [Theory]
    [InlineData(0, Wood, 5, true, true)]
    [InlineData(0, Wood, 4, true, false)]
    [InlineData(0, Wood, 5, false, false)]
    [InlineData(0, "", 0, false, false)]
    [InlineData(0, Wood, 0, false, false)]
    [InlineData(1, "", 0, false, true)]
    [InlineData(1, Wood, 0, false, true)]
    public void The_host_checks_what_a_slot_holds(int slot, string item, int count, bool knowsId, bool agrees) => game.In(() =>
    {
        var chest = Boxes.GetBox(NewChest())!;
        chest.AddItem(new() { itemId = Wood, stackSize = 5 }, null);
        var id = knowsId ? chest.GetItemBySlot(0)!.id : item.Length > 0 ? "another" : "";
        var expected = new InventoryItem(id) { itemId = item, stackSize = count, boxId = chest.id, slot = slot };
        Assert.Equal(agrees, Agrees());
        Boxes.RemoveBox(chest.id);
        Assert.False(Agrees());

        bool Agrees()
        {
            var answer = false;
            Boxes.ConcurrentChange([expected], [], granted => answer = granted);
            return answer;
        }
    });

    [Fact]
    public void Items_go_onto_equal_stacks_and_into_the_first_free_slots() => game.In(() =>
    {
        Boxes.BaseBoxSize = 4;
        var chest = Boxes.GetBox(NewChest())!;
        foreach (var slot in new[] { 0, 1, 3 })
            Boxes.UpdateItem(new() { itemId = Apple, stackSize = 1, boxId = chest.id, slot = slot });
        chest.AddItems([new() { itemId = Wood }, new() { itemId = Arrow }]);
        Assert.Equal([Apple, Apple, Wood, Apple], Boxes.GetBoxItems(chest.id).OrderBy(item => item.slot).Select(item => item.itemId));
        // The chest is full now, but its stacks are not.
        chest.AddItems([new() { itemId = Arrow }, new() { itemId = Apple, stackSize = 2 }]);
        Assert.Equal([3, 1, 1, 1], Boxes.GetBoxItems(chest.id).OrderBy(item => item.slot).Select(item => item.stackSize));
        chest.RemoveItem(2, 0);
        Assert.True(chest.IsSlotFree(2));
    });

    /// <summary>
    /// The arguments: what is carried, what is worn, and the weapons of the tabs. Then the slots of the tomb in order, the slots
    /// in which the tabs' weapons lie, and the size of the tomb.
    /// </summary>
    [Theory]
    [InlineData("", "", "- - -", null, "", 0)]
    [InlineData("", "", "- Axe -", "0:Axe", "- 0", 2)]
    [InlineData("0:Wood 3, 2:Apple", "0:Hat", "Sword - -", "0:Wood 1:Hat 2:Apple 3:Sword", "3", 5)]
    [InlineData("9:Wood 3", "5:Maul 6:Maul", "Maul - Maul", "0:Maul 1:Maul 9:Wood", "0 - 1", 10)]
    [InlineData("", "7:Amulet 8:Amulet", "Sword Axe Spear", "0:Amulet 1:Amulet 2:Sword 3:Axe 4:Spear", "2 3 4", 5)]
    public void A_tomb_holds_all_items_of_the_player(string carried, string worn, string tabs, string? slots, string weapons, int size)
    {
        var content = TombContent.Of(new()
        {
            items = carried.Split(", ", StringSplitOptions.RemoveEmptyEntries).Select(part => part.Split(':', ' '))
                .ToDictionary(part => int.Parse(part[0]), part => new InventoryItem { itemId = part[1], slot = int.Parse(part[0]) }),
            equippedItems = worn.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(part => part.Split(':'))
                .ToDictionary(part => int.Parse(part[0]), part => part[1]),
            savedWeapons = [.. tabs.Split(' ').Select(tab => tab == "-" ? null : tab)],
        }, "tomb");
        Assert.Equal(slots ?? "", string.Join(' ', content.Items.OrderBy(item => item.slot).Select(item => $"{item.slot}:{item.itemId}")));
        Assert.Equal(weapons, string.Join(' ', content.SavedWeapons.Select(id =>
            id is null ? "-" : $"{content.Items.First(item => item.id == id).slot}")));
        if (slots is not null)
            Assert.Equal(size, content.Size);
    }

    [Fact]
    public void A_tomb_hides_after_a_while_and_returns_when_it_is_called()
    {
        game.In(() => game.Bean<IInventoryManager>().AddToInventory(Wood, 7, default));
        var tomb = game.In(() => game.Bean<IInventoryManager>().DropTomb())!;
        game.In(() => Boxes.TombLifetime = 30_000);
        game.Step(60);
        Assert.True(Boxes.GetBox(tomb)!.IsVisible());
        now += 30_001;
        game.Step(60);
        Assert.False(Boxes.GetBox(tomb)!.IsVisible());
        game.In(() => Boxes.BoxInteractClick());
        Assert.Equal(0, game.In(() => game.Bean<IInventoryManager>().GetItemInventoryCount(Wood)));

        game.Bean<IPlayerManager>().GetLocalPlayerPosition().Returns(new Vector3(5, 0, 5));
        game.In(Boxes.SummonTomb);
        Assert.Equal((true, new Vector3(5, 0, 5), 30_000L), game.In(() =>
            (Boxes.GetBox(tomb)!.IsVisible(), Boxes.GetBox(tomb)!.position, Boxes.GetBox(tomb)!.TimeLeft())));
        game.In(() => Boxes.BoxInteractClick());
        Assert.Equal(7, game.In(() => game.Bean<IInventoryManager>().GetItemInventoryCount(Wood)));
        Assert.Null(Boxes.GetBox(tomb));
    }

    [Fact]
    public void A_player_with_a_full_bag_gets_his_clothes_and_weapons_back() => game.In(() =>
    {
        var bag = game.Bean<IInventoryManager>();
        bag.EquipItem(Item(Hat));
        bag.EquipItem(Item(Maul));
        bag.SwitchWeaponTab();
        bag.EquipItem(Item(Axe));
        bag.EquipItem(Item(Shield));
        bag.AddToInventory(Wood, 7, default);
        var tomb = bag.DropTomb()!;
        while (bag.GetCurrentWeaponTab() != 0)
            bag.SwitchWeaponTab();
        bag.AddToInventory(Apple, 20 * bag.GetInventorySize(), default);
        Boxes.BoxInteractClick();
        Assert.Equal((Hat, Maul, Axe),
            (bag.GetEquippedItem(EquipmentSlot.Hat)?.GetName(), bag.GetTabWeapon(0)?.GetName(), bag.GetTabWeapon(1)?.GetName()));
        // The player needs both hands for the maul now. The shield would fall to the ground.
        Assert.Equal([Shield, Wood], Boxes.GetBoxItems(tomb).Select(item => item.itemId).Order());
        Assert.Empty(game.Bean<IWorldInventoryManager>().GetNearLoots());
    });

    [Fact]
    public void The_bag_is_in_the_same_order_after_every_death() => game.In(() =>
    {
        var bag = game.Bean<IInventoryManager>();
        string[] things = [Wood, Arrow, Apple, Dish];
        foreach (var thing in things)
            bag.AddToInventory(thing, 1, default);
        for (var death = 0; death < 3; death++)
        {
            bag.DropTomb();
            Boxes.BoxInteractClick();
            Assert.Equal(things, Enumerable.Range(0, things.Length).Select(slot => bag.GetSlotItem(slot)?.itemId));
        }
    });

    [Fact]
    public void The_stacks_that_a_distant_guest_means_go_into_the_chest_while_he_sorts_his_bag()
    {
        using var room = TestRoom.Start(players: 2);
        for (var i = 0; i < room.Count; i++)
        {
            room[i].OpenItems();
            room.Settle();
        }
        var (host, guest) = (room[0], room[1]);
        var id = host.In(() => host.Bean<IBoxManager>().NewBox(BoxType.Chest, BuildingType.Chest, default, Quaternion.Identity, default));
        room.Settle();
        room.Conditions.Delay = 0.3;
        var bag = guest.Bean<IInventoryManager>();
        guest.In(() =>
        {
            foreach (var thing in new[] { Wood, Apple, Arrow })
                bag.AddToInventory(thing, 1, default);
            var (exchange, chest) = (SceneContext.Instance.InjectDependenciesTo(new BoxExchange()), guest.Bean<IBoxManager>().GetBox(id)!);
            exchange.Move(chest, new(BoxMoveKind.PutIn, From: 0, To: 1));
            // The slot still looks free to him.
            exchange.Move(chest, new(BoxMoveKind.PutIn, From: 1, To: 1));
            bag.MoveItem(2, 1);
        });
        room.Step(60);
        Assert.Equal([Apple, Wood], host.In(() => host.Bean<IBoxManager>().GetBoxItems(id).OrderBy(item => item.slot)
            .Select(item => item.itemId).ToArray()));
        Assert.Equal((1, Arrow), (bag.GetInventorySize() - bag.PlanSlots().FreeCount, bag.GetSlotItem(1)?.itemId));
    }

    private string NewChest() => Boxes.NewBox(BoxType.Chest, BuildingType.Chest, default, Quaternion.Identity, default);
}
