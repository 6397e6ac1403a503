using System.Numerics;
using Drelan.Kesh.Common;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Global.Clock;
using Drelan.Kesh.Global.Preferences;
using Drelan.Kesh.Mission.Inventory;
using NSubstitute;
using static Drelan.Kesh.Tests.Items.ItemsWorld;

namespace Drelan.Kesh.Tests.Items;

/// <summary>Items that lie on the ground, and the menu that offers them.</summary>
public sealed class GroundTests
{
    [Fact]
    public void Items_disappear_from_the_ground_after_a_while()
    {
        using var game = new TestGame().OpenItems(beans => beans.With<TimeManager>());
        var ground = (WorldInventoryManager)game.Bean<IWorldInventoryManager>();
        (ground.LootLiveSec, ground.PickupRange) = (5, 2);
        // The player can reach items below him, on a slope.
        game.In(() => ground.Add(Item(Wood), 1, new(1, -3, 0), default));
        game.Step(240);
        Assert.Single(game.In(ground.GetNearLoots));
        game.Step(110);
        Assert.Empty(game.In(ground.GetNearLoots));
    }

    [Theory]
    [InlineData(8)]
    [InlineData(-8)]
    public void Items_stay_on_the_ground_if_the_device_has_slept_or_its_clock_was_set(int hours)
    {
        var now = new DateTime(2026, 6, 1, 12, 0, 0, DateTimeKind.Utc);
        using var game = new TestGame(new() { UtcNow = () => now }).OpenItems(beans => beans.With<TimeManager>());
        var ground = (WorldInventoryManager)game.Bean<IWorldInventoryManager>();
        ground.LootLiveSec = 600;
        Drop();
        Play(300);
        now = now.AddHours(hours);
        Play(2);
        Drop();
        Play(290);
        Assert.Equal(2, game.In(ground.GetNearLoots).Count);
        Play(20);
        Assert.Single(game.In(ground.GetNearLoots));
        Play(300);
        Assert.Empty(game.In(ground.GetNearLoots));

        void Drop() => game.In(() => ground.Add(Item(Wood), 1, default, default));

        void Play(int seconds)
        {
            for (var i = 0; i < seconds; i++, now = now.AddSeconds(1))
                game.Step(4, 0.25);
        }
    }

    [Fact]
    public void Items_that_a_player_has_left_on_the_ground_lie_there_the_next_day()
    {
        var (now, disk) = (new DateTime(2026, 6, 1, 12, 0, 0, DateTimeKind.Utc), new Dictionary<string, string>());
        using var game = new TestGame(new() { UtcNow = () => now });
        Open();
        game.In(() =>
        {
            game.Bean<IWorldInventoryManager>().Add(Item(Wood), 1, default, default);
            game.Bean<IPreferenceManager>().EmergencySave();
        });
        now = now.AddDays(1);
        Open();
        game.Step(60);
        Assert.Single(game.In(game.Bean<IWorldInventoryManager>().GetNearLoots));

        void Open()
        {
            game.OpenItems(beans => beans.With<TimeManager>(), disk: disk);
            ((WorldInventoryManager)game.Bean<IWorldInventoryManager>()).LootLiveSec = 600;
        }
    }

    [Fact]
    public void Items_fall_once_with_what_they_lie_on_even_if_the_room_answers_late()
    {
        using var room = TestRoom.Start(players: 1);
        var game = room[0].OpenItems();
        room.Conditions.Delay = 0.2;
        var table = game.In(() =>
        {
            Put(-3, GameLayers.Terrain);
            return Put(0, Layers.Default);
        });
        var ground = game.Bean<IWorldInventoryManager>();
        var stack = game.In(() => ground.Add(Item(Wood), 1, new(0, 1, 0), default))[0];
        Assert.Equal(0.5f, ground.Get(stack)!.position.Y, 0.01f);
        room.Step(20);
        var moves = 0;
        game.In(() =>
        {
            ground.AddListener<OnLootEvent>(_ => moves++, EventContextType.Scene);
            table.Transform.Position -= Vector3.UnitY;
        });
        room.Step(60);
        Assert.Equal(-0.5f, ground.Get(stack)!.position.Y, 0.01f);
        Assert.Equal(1, moves);

        SceneObject Put(float height, string layer)
        {
            var made = new SceneObject("Box");
            new ObjectBuilder(made).At(0, height, 0).OnLayer(layer).With<BoxCollider>();
            game.Engine.Scenes.Active.Add(made);
            return made;
        }
    }

    [Fact]
    public void The_menu_offers_the_three_nearest_items_and_a_list_of_all()
    {
        using var game = TestGame.WithBeans(o => o.With<LootMenuController>());
        var shown = "";
        game.Bean<ILootMenuView>().SetLootOptions(Arg.Do<IList<LootOptionData>>(options =>
            shown = string.Join(' ', options.Select(option => option.LootId ?? "all"))));
        var items = new[] { 4, 1, 3, 2 }.Select(metres => new LootOptionData { LootId = $"{metres}", PlayerDistance = metres }).ToArray();
        var menu = game.Bean<ILootMenuController>();
        menu.ShowLootMenu(true, items[..3]);
        Assert.Equal("1 3 4", shown);
        menu.ShowLootMenu(true, items);
        Assert.Equal("1 2 3 all", shown);
        menu.ShowLootMenu(false, items[1]);
        Assert.Equal("2 3 4", shown);
    }
}
