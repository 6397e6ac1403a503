using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Global.LoadScene;
using Drelan.Kesh.Global.Preferences;
using Drelan.Kesh.Mission.Box;
using Drelan.Kesh.Mission.Craft;
using Drelan.Kesh.Mission.Currencies;
using Drelan.Kesh.Mission.Inventory;
using Drelan.Kesh.Mission.Loot;
using Drelan.Kesh.Mission.NPC;
using Drelan.SelectiveStrings;
using NSubstitute;
using static Drelan.Kesh.Tests.Items.ItemsWorld;

namespace Drelan.Kesh.Tests.Items;

public sealed class CraftTests
{
    [Theory]
    [InlineData(10, 1)]
    [InlineData(10.5f, 5)]
    [InlineData(60, 5)]
    [InlineData(61, 20)]
    public void Skipping_longer_work_costs_more_gems(float seconds, int gems) =>
        Assert.Equal(gems, new CraftManager { BoostCostEntries = [new(10, 5), new(60, 20)] }.GetInstaCraftCost(seconds));

    [Fact]
    public void Recipes_that_are_new_defaults_are_also_unlocked_in_old_saves()
    {
        var saved = new MemoryPreferences();
        saved.SaveValue(
            CraftManager.CraftStatePreferenceKey, new CraftState { craftSchemes = new() { [MakeHat] = false, [CookDish] = false } });
        using var game = TestGame.WithBeans(beans => beans.With<MemoryPreferences>(mine => mine.Values = saved.Values)
            .With<LoadSceneManager>()
            .With<DatabaseManager>(index => index.Databases = [new CraftDatabase(Recipes)])
            .With<CraftManager>(craft => craft.DefaultCraftSchemes = [MakeHat]));
        Assert.Equal(
            (true, false), (game.Bean<ICraftManager>().IsSchemeUnlocked(MakeHat), game.Bean<ICraftManager>().IsSchemeUnlocked(CookDish)));
    }

    [Fact]
    public void Crafting_by_hand_takes_all_ingredients_or_none()
    {
        using var game = new TestGame().OpenItems();
        var (craft, inventory) = (game.Bean<ICraftManager>(), game.Bean<IInventoryManager>());
        game.In(() =>
        {
            inventory.AddToInventoryOrDropAsLoot(Item(Wood), 5);
            inventory.AddToInventoryOrDropAsLoot(Item(Arrow), 5);
            Assert.False(craft.CraftItem(MakeHat, 2, default, true));
            Assert.Equal(5, inventory.GetItemInventoryCount(Wood));
            Assert.True(craft.CraftItem(MakeHat, 1, default, true));
            Assert.Equal((2, 4, 2), (inventory.GetItemInventoryCount(Wood), inventory.GetItemInventoryCount(Arrow),
                inventory.GetItemInventoryCount(Hat)));
        });
    }

    [Fact]
    public void A_player_with_the_ingredients_of_an_unknown_dish_is_not_told_to_bring_some()
    {
        using var game = new TestGame().OpenItems();
        var craft = game.Bean<ICraftManager>();
        game.In(() =>
        {
            Assert.False(craft.CanCook());
            game.Bean<IInventoryManager>().AddToInventoryOrDropAsLoot(Item(Apple), 2);
            Assert.False(craft.IsSchemeUnlocked(CookDish));
            Assert.True(craft.CanCook());
        });
    }

    [Fact]
    public void A_dish_cooks_waits_and_burns()
    {
        using var game = new TestGame().OpenItems();
        var (benches, inventory) = (game.Bean<IWorkbenchCraftManager>(), game.Bean<IInventoryManager>());
        var told = new List<WorkbenchAction>();
        game.In(() =>
        {
            benches.AddListener<OnWorkbenchEvent>(happened => told.Add(happened.Action), EventContextType.Scene);
            benches.NewWorkbench(Fire, default, default);
            inventory.AddToInventoryOrDropAsLoot(Item(Apple), 8);
            benches.AddCraftToQueue(Place(), CookDish, 2);
            benches.AddCraftToQueue(Place(), CookDish, 1);
            benches.AddCraftToQueue(Place(), CookDish, 5, queued => Assert.False(queued));
            benches.ClaimItem(Place(), 0, default, claimed => Assert.False(claimed));
        });
        Assert.Equal(2, inventory.GetItemInventoryCount(Apple));

        game.Until(() => Place().IsSlotCompleted(0));
        Assert.Equal(2, game.Engine.Clock.Time, 0.1f);
        game.In(() => benches.CraftInstantly(Place(), 1, CookDish, 1, 1));
        Assert.True(Place().IsSlotCompleted(1));
        Assert.Equal(49, game.Bean<ICurrenciesManager>().GetCurrencyAmount(CurrencyType.Gems));

        game.Until(() => Place().craftQueue[0].IsCombusted());
        game.In(() => benches.ClaimItem(Place(), 0, default));
        game.Step(500);
        game.In(() => benches.ClaimItem(Place(), 0, default));
        Assert.Equal((2, 1), (inventory.GetItemInventoryCount(Charcoal), inventory.GetItemInventoryCount(Dish)));
        Assert.Equal(
            [
                WorkbenchAction.Created, WorkbenchAction.CraftStarted, WorkbenchAction.CraftStarted, WorkbenchAction.CraftCompleted,
                WorkbenchAction.CraftCompleted, WorkbenchAction.CraftCombusted, WorkbenchAction.CraftCompleted,
                    WorkbenchAction.CraftCompleted,
            ], told);

        WorkbenchInstance Place() => game.In(() => benches.GetWorkbenchInstances()[0]);
    }

    [Fact]
    public void A_cancelled_batch_is_paid_back_and_the_next_one_takes_its_full_time()
    {
        using var game = new TestGame().OpenItems();
        var (benches, inventory) = (game.Bean<IWorkbenchCraftManager>(), game.Bean<IInventoryManager>());
        game.In(() =>
        {
            benches.NewWorkbench(Fire, default, default);
            inventory.AddToInventoryOrDropAsLoot(Item(Apple), 8);
            foreach (var amount in new[] { 3, 1 })
                benches.AddCraftToQueue(Place(), CookDish, amount);
        });
        game.Step(25);
        game.In(() => benches.RemoveCraftFromQueue(Place(), 0));
        Assert.Equal((1, 6), (Place().craftTimeLeft, inventory.GetItemInventoryCount(Apple)));

        WorkbenchInstance Place() => game.In(() => benches.GetWorkbenchInstances()[0]);
    }

    [Fact]
    public void A_batch_keeps_the_work_that_was_done_when_its_amount_changes()
    {
        using var game = new TestGame().OpenItems();
        var benches = game.Bean<IWorkbenchCraftManager>();
        game.In(() =>
        {
            benches.NewWorkbench(Fire, default, default);
            game.Bean<IInventoryManager>().AddToInventoryOrDropAsLoot(Item(Apple), 8);
            benches.AddCraftToQueue(Place(), CookDish, 2);
        });
        game.Step(50);
        foreach (var (amount, progress) in new[] { (4, 0.25f), (2, 0.5f) })
        {
            game.In(() => benches.ChangeCraftAmount(Place(), 0, amount));
            Assert.Equal(progress, Place().GetCurrentCraftProgress(), 0.001f);
            Assert.Equal(amount - 1, Place().craftTimeLeft, 0.001f);
        }

        WorkbenchInstance Place() => game.In(() => benches.GetWorkbenchInstances()[0]);
    }

    [Fact]
    public void The_cook_keeps_dishes_in_her_oven_from_burning()
    {
        using var game = new TestGame().OpenItems();
        var benches = game.Bean<IWorkbenchCraftManager>();
        game.In(() =>
        {
            benches.NewWorkbench(CookOven, default, default);
            game.Bean<IInventoryManager>().AddToInventoryOrDropAsLoot(Item(Apple), 2);
            benches.AddCraftToQueue(benches.GetWorkbenchInstances()[0], CookDish, 1);
        });
        game.Step(250);
        var dish = Assert.Single(game.In(() => benches.GetWorkbenchInstances()[0].craftQueue));
        Assert.True(dish.completed && !dish.IsCombusted());
    }

    [Fact]
    public void A_workbench_rests_while_nobody_is_at_it()
    {
        using var game = new TestGame().OpenItems();
        var benches = game.Bean<IWorkbenchCraftManager>();
        game.In(() =>
        {
            benches.NewWorkbench(Workbench, default, default);
            game.Bean<IInventoryManager>().AddToInventoryOrDropAsLoot(Item(Apple), 2);
            benches.AddCraftToQueue(benches.GetWorkbenchInstances()[0], CookDish, 1);
        });
        game.Step(100);
        Assert.Equal(1, game.In(() => benches.GetWorkbenchInstances()[0].craftTimeLeft));
    }

    [Fact]
    public void A_player_who_left_at_a_workbench_does_not_use_it_when_he_returns()
    {
        using var game = new TestGame().OpenItems();
        game.In(() =>
        {
            var benches = game.Bean<IWorkbenchCraftManager>();
            benches.NewWorkbench(Fire, default, default);
            game.Bean<ICraftUIController>().IsWorkbenchOpen().Returns(true);
            benches.UseWorkbench(benches.GetWorkbenchInstances()[0]);
            Assert.Single(benches.GetWorkbenchInstances()[0].interactingPlayers);
        });
        game.OpenItems();
        Assert.Empty(Assert.Single(game.In(game.Bean<IWorkbenchCraftManager>().GetWorkbenchInstances)).interactingPlayers);
    }

    [Fact]
    public void A_dish_that_was_on_the_fire_when_the_game_ended_goes_on_from_there()
    {
        var saves = Directory.CreateTempSubdirectory("kesh").FullName;
        using (var game = new TestGame(new() { SaveFolder = saves }).OpenItems())
        {
            var benches = game.Bean<IWorkbenchCraftManager>();
            game.In(() =>
            {
                benches.NewWorkbench(Fire, default, default);
                game.Bean<IInventoryManager>().AddToInventoryOrDropAsLoot(Item(Apple), 8);
                benches.AddCraftToQueue(benches.GetWorkbenchInstances()[0], CookDish, 4);
                game.Bean<IPreferenceManager>().EmergencySave();
            });
            game.Step(150);
        }
        using (var game = new TestGame(new() { SaveFolder = saves }).OpenItems())
            Assert.Equal(1, Assert.Single(game.In(game.Bean<IWorkbenchCraftManager>().GetWorkbenchInstances)).craftTimeLeft, 0.1f);
        Directory.Delete(saves, recursive: true);
    }

    /// <summary>The room tells the friend only how long the cooking takes from its beginning.</summary>
    [Fact]
    public void A_friend_who_joins_sees_how_far_a_dish_is_and_does_not_restart_the_cooking()
    {
        using var room = TestRoom.Start(players: 1);
        var host = room[0].OpenItems();
        host.In(() =>
        {
            host.Bean<IWorkbenchCraftManager>().NewWorkbench(Fire, default, default);
            host.Bean<IInventoryManager>().AddToInventoryOrDropAsLoot(Item(Apple), 8);
            host.Bean<IWorkbenchCraftManager>().AddCraftToQueue(Place(host), CookDish, 4);
        });
        room.Step(150);
        var friend = room.Join().OpenItems();
        room.Until(() => MathF.Abs(Place(friend).craftTimeLeft - Place(host).craftTimeLeft) < 0.1f, 0.3);
        friend.In(() =>
        {
            friend.Bean<ICraftUIController>().IsWorkbenchOpen().Returns(true);
            friend.Bean<IWorkbenchCraftManager>().UseWorkbench(Place(friend));
        });
        room.Until(() => Place(host).interactingPlayers.Count == 1, 0.5);
        room.Until(() => Place(host).IsSlotCompleted(0), 1, "The dish is done");

        static WorkbenchInstance Place(TestGame game) => game.In(() => game.Bean<IWorkbenchCraftManager>().GetWorkbenchInstances()[0]);
    }

    /// <summary>The host changes the queue meanwhile, so the friend's game has to tell him once more that the friend has left.</summary>
    [Fact]
    public void A_friend_who_closes_a_distant_workbench_and_opens_it_again_at_once_works_on()
    {
        using var room = TestRoom.Start(players: 2);
        var (host, friend) = (room[0].OpenItems(), room[1].OpenItems());
        host.In(() =>
        {
            host.Bean<IWorkbenchCraftManager>().NewWorkbench(Workbench, default, default);
            host.Bean<IInventoryManager>().AddToInventoryOrDropAsLoot(Item(Apple), 2);
        });
        room.Settle();
        var (benches, screens) = (friend.Bean<IWorkbenchCraftManager>(), friend.Bean<ICraftUIController>());
        screens.GetWorkbenchGuid().Returns(Bench(friend).guid);
        screens.IsWorkbenchOpen().Returns(true);
        friend.In(() => benches.UseWorkbench(Bench(friend)));
        room.Settle();

        room.Conditions.Delay = 0.2;
        host.In(() => host.Bean<IWorkbenchCraftManager>().AddCraftToQueue(Bench(host), CookDish, 1));
        screens.IsWorkbenchOpen().Returns(false);
        friend.In(() => benches.AbandonWorkbench(Bench(friend)));
        room.Step(15);
        screens.IsWorkbenchOpen().Returns(true);
        friend.In(() => benches.UseWorkbench(Bench(friend)));
        room.Step(60);
        Assert.Single(Bench(host).interactingPlayers);

        static WorkbenchInstance Bench(TestGame game) => game.In(() => game.Bean<IWorkbenchCraftManager>().GetWorkbenchInstances()[0]);
    }

    [Fact]
    public void Two_friends_who_finish_a_dish_of_the_cook_at_once_pay_once_and_find_it_in_her_box()
    {
        using var room = TestRoom.Start(players: 3);
        for (var i = 0; i < room.Count; i++)
            room[i].OpenItems();
        var (host, friends) = (room[0], new[] { room[1], room[2] });
        host.In(() =>
        {
            host.Bean<IWorkbenchCraftManager>().NewWorkbench(CookOven, default, default);
            host.Bean<IBoxManager>().NewBox(BuildingType.BoxCook, default, default, default);
            host.Bean<IInventoryManager>().AddToInventoryOrDropAsLoot(Item(Apple), 60);
            for (var i = 0; i < 3; i++)
                host.Bean<IWorkbenchCraftManager>().AddCraftToQueue(Oven(host), CookDish, 10);
        });
        room.Settle();
        Boost();
        Assert.Equal((10, 2, 99), (InBox(), Oven(host).craftQueue.Count, Gems()));

        // If her box is full, the dish waits in the queue.
        host.In(() =>
        {
            while (Box().AddItem(Wood, 1))
            {
            }
        });
        Boost();
        Assert.Equal((10, 98), (InBox(), Gems()));
        Assert.True(Oven(host).craftQueue is [{ completed: true }, { completed: false }]);

        // The same if her box has just been taken down, and the room hasn't confirmed that yet.
        host.In(() =>
        {
            host.Bean<IBoxManager>().RemoveBox(Box().BoxID!);
            host.Bean<IWorkbenchCraftManager>().CraftInstantly(Oven(host), 1, CookDish, 10, 10);
        });
        Assert.True(Oven(host).craftQueue is [{ completed: true }, { completed: true }]);

        void Boost()
        {
            foreach (var friend in friends)
                friend.In(() => friend.Bean<IWorkbenchCraftManager>().CraftInstantly(Oven(friend), 0, CookDish, 10, 10));
            room.Settle();
        }
        int Gems() => friends.Sum(friend => friend.Bean<ICurrenciesManager>().GetCurrencyAmount(CurrencyType.Gems));
        int InBox() => host.In(() =>
            host.Bean<IBoxManager>().GetBoxItems(Box().BoxID!).Where(item => item.itemId == Dish).Sum(item => item.stackSize));
        NPCBox Box() => host.Engine.Scenes.Active.Roots
            .SelectMany(root => root.AllBelow<NPCBox>())
            .Single(found => found.BoxID is not null);
        static WorkbenchInstance Oven(TestGame game) => game.In(() => game.Bean<IWorkbenchCraftManager>().GetWorkbenchInstances()[0]);
    }

    [Fact]
    public void Each_row_of_a_loot_table_is_rolled_by_itself()
    {
        using var game = new TestGame().OpenItems();
        var database = game.Bean<Drelan.Kesh.Common.Database.IDatabaseManager>();
        var loot = new LootInfo("LootType/Bear") { Units = [new(Wood, 1, 2, 5), new(Apple, 0, 1, 2), new(Arrow, 1, 3, 3)] };
        game.In(() =>
        {
            for (var i = 0; i < 100; i++)
            {
                var items = loot.GetRandomItems(database, 1.5f);
                Assert.InRange(items[Item(Wood)], 3, 6);
                Assert.Equal(4, items[Item(Arrow)]);
                Assert.Single(loot.GetOneRandomItem(database));
            }
            Assert.Equal(0, loot.GetRandomItems(database, 0.1f)[Item(Wood)]);
        });
        Assert.Equal("Bear", loot.GetTitle());
    }
}
