using System.Numerics;
using Drelan.Kesh.Content.Building;
using Drelan.Kesh.Mission.Building;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Tests.Play;

/// <summary>Which clicks count while a player builds and takes down: quick ones do, but not the second click of a double click.</summary>
public sealed class BuildingClickTests
{
    /// <summary>
    /// After the first click, the preview of the next wall is on top of the new one, where the second click must not place it.
    /// </summary>
    [Fact]
    public void A_double_click_builds_one_wall()
    {
        using var player = new BuilderPlayer();
        player.PlayAlone();
        var room = player.Position + new Vector3(0, FloorPlan.Step, 4);
        var buildings = player.Settle(new(5, 0, 0), room, new HouseDrawing("Wooden").Floors(0, 0, 0, 0, 0));
        player.Choose("House", "Log wall");
        player.LookAt(room + new Vector3(0, 0, 1.15f));
        player.Step(5);
        for (var clicks = 0; clicks < 2; clicks++)
        {
            player.Hand.Press(MouseButton.Left);
            player.Step(2);
            player.Hand.Release(MouseButton.Left);
            player.Step(4);
        }
        player.Step(20);
        Assert.Single(player.Game.In(() => buildings.GetBuildingByName(BuildingType.WoodenWall)));
    }

    /// <summary>The new stairs lift the player, so that the middle of the screen shows another place, although he has not turned.</summary>
    [Fact]
    public void A_double_click_builds_one_flight_of_stairs_where_the_player_stands()
    {
        using var player = new BuilderPlayer();
        player.PlayAlone();
        var room = player.Position + new Vector3(0, FloorPlan.Step, 5);
        var buildings = player.Settle(new(5, 0, 0), room, new HouseDrawing("Wooden").Floors(0, 0, 0, 1, 1).Walls(0, 0, 0, 1, 1));
        player.Choose("House", "Wooden stairs");
        player.Game.In(() => player.Avatar!.Transform.Position = room + new Vector3(0, 0.05f, 2.4f));
        player.LookAt(room + new Vector3(0, 0, 1.1f));
        // The stairs lead towards the player.
        player.Tap(Key.R);
        player.Step(20);
        for (var clicks = 0; clicks < 2; clicks++)
        {
            player.ClickAim();
            player.Step(6);
        }
        Assert.Single(player.Game.In(() => buildings.GetBuildingByName(BuildingType.WoodenStair)));
    }

    /// <summary>Behind each piece that is taken down, the player sees the floor, which the second click must not take.</summary>
    [Theory]
    [InlineData(1, GameClock.PhysicsStep)]
    [InlineData(5, GameClock.PhysicsStep)]
    [InlineData(1, 0.5)]
    public void A_double_click_takes_down_one_piece(int framesBetween, double frame)
    {
        using var player = new BuilderPlayer();
        player.PlayAlone();
        var room = player.Position + new Vector3(0, FloorPlan.Step, 4);
        var buildings = player.Settle(new(5, 0, 0), room, new HouseDrawing("Wooden").Floors(0, 0, 0, 0, 0));
        var rest = Count();
        PutTable();
        player.LookAt(room + new Vector3(0, 0.5f, 0));

        // The player has double-clicked the button that opens the screen.
        Open(null);
        Repeat(Click, 1);
        Assert.Equal(rest + 1, Count());

        player.Step(20);
        Repeat(Click, 2);
        Assert.Equal(rest, Count());

        // While the player places something, the first press of X only marks what the second one takes down.
        player.Tap(Key.Escape);
        PutTable();
        Open(BuildingType.WoodenWall);
        player.Step(20);
        Repeat(() => player.Hand.Tap(Key.X), 2);
        Assert.Equal(rest + 1, Count());
        player.Step(20);
        // The second click must not put up the wall either, which the player now places again.
        Repeat(Click, 2);
        Assert.Equal(rest, Count());

        void PutTable()
        {
            player.Game.In(() => buildings.BuildOnWorldPoint(
                BuildingType.WoodenTable, room, Quaternion.Identity, grounded: true, moved: false, null));
            player.Step(5);
        }

        void Open(string? plan) => player.Game.In(
            () => player.Game.Bean<IBuildApplyUIController>().OpenCloseBuildApplyToolbar(plan, moveBoundaryPost: false));

        void Click()
        {
            player.Hand.Press(MouseButton.Left);
            player.Game.Step(1, frame);
            player.Hand.Release(MouseButton.Left);
        }

        void Repeat(Action press, int times)
        {
            for (var i = 0; i < times; i++)
            {
                press();
                player.Game.Step(framesBetween, frame);
            }
            player.Step(5);
        }

        int Count() => player.Game.In(() => buildings.GetBuildingStates().Count());
    }

    [Fact]
    public void A_player_takes_down_piece_after_piece_as_fast_as_he_aims()
    {
        using var player = new BuilderPlayer();
        player.PlayAlone();
        var room = player.Position + new Vector3(-2.4f, FloorPlan.Step, 4);
        var buildings = player.Settle(new(6, 0, 0), room, new HouseDrawing("Wooden").Floors(0, 0, 0, 2, 0));
        player.Game.In(() => player.Game.Bean<IBuildApplyUIController>().OpenCloseBuildApplyToolbar(null, moveBoundaryPost: false));
        for (var floors = 3; floors > 0; floors--)
        {
            Assert.Equal(floors, Floors());
            player.LookAt(room + new Vector3(2.4f * (floors - 1), 0, 0));
            player.ClickAim();
            player.Step(1);
        }
        Assert.Equal(0, Floors());

        int Floors() => player.Game.In(() => buildings.GetBuildingByName(BuildingType.WoodenFloor).Count);
    }

    [Fact]
    public void A_small_turn_is_enough_to_take_down_the_next_distant_piece()
    {
        using var player = new BuilderPlayer();
        player.PlayAlone();
        var room = player.Position + new Vector3(0, FloorPlan.Step, 3.5f);
        var buildings = player.Settle(new(6, 0, 0), room, new HouseDrawing("Wooden").Floors(0, 0, 0, 0, 3));
        player.Game.In(() => player.Game.Bean<IBuildApplyUIController>().OpenCloseBuildApplyToolbar(null, moveBoundaryPost: false));
        for (var frames = 0; frames < 40; frames++)
        {
            player.Game.In(() => player.TurnTo(room + new Vector3(0, 0, 7.2f)));
            player.Step(1);
        }
        for (var floors = 3; floors > 1; floors--)
        {
            player.ClickAim();
            player.Hand.MoveBy(new(0, -22));
            player.Step(5);
            Assert.Equal(floors, player.Game.In(() => buildings.GetBuildingByName(BuildingType.WoodenFloor).Count));
        }
    }

    /// <summary>The preview moves on to the next free place by itself.</summary>
    [Fact]
    public void A_player_lays_a_row_of_floors_with_three_clicks_a_second()
    {
        using var player = new BuilderPlayer();
        player.PlayAlone();
        var room = player.Position + new Vector3(0, FloorPlan.Step, 4);
        var buildings = player.Settle(new(6, 0, 0), room, new HouseDrawing("Wooden").Floors(0, 0, 0, 0, 0));
        player.Choose("House", "Wooden floor");
        player.LookAt(room);
        for (var floors = 2; floors < 5; floors++)
        {
            player.Step(15);
            // The free edges of all floors are marked.
            Assert.Equal(2 * floors,
                player.Game.Engine.Scenes.Active.Roots.Count(root => root is { Name: "Snap point", ActiveSelf: true }));
            player.ClickAim();
            Assert.Equal(floors, player.Game.In(() => buildings.GetBuildingByName(BuildingType.WoodenFloor).Count));
        }
    }
}
