using System.Numerics;
using Drelan.Kesh.Content.Building;
using Drelan.Kesh.Mission.Box;
using Drelan.Kesh.Mission.Building;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Tests.Play;

/// <summary>What falls when a player removes a piece of a building.</summary>
public sealed class RemovalTests
{
    /// <summary>The player removes the lowest piece of a kind from a house with a gallery.</summary>
    [Theory]
    [InlineData(BuildingType.WoodenWallWithDoor, BuildingType.WoodenDoor)]
    [InlineData(BuildingType.WoodenFloor, BuildingType.StrawFence)]
    public void Pieces_fall_with_the_piece_that_carries_them(string taken, string gone)
    {
        using var player = new BuilderPlayer();
        player.PlayAlone();
        var room = player.Position + new Vector3(0, FloorPlan.Step, 6);
        var buildings = player.Settle(new(5, 0, 0), room, new HouseDrawing("Wooden").With("WallWithDoor", (0, 0, 0, Side.Front))
            .Floors(0, 0, 0, 0, 0).Walls(0, 0, 0, 0, 0).Door(0, 0, 0, Side.Front).Floors(1, 0, -1, 0, 0)
            .Put("StrawFence", 0, 1, -1.5f, 90).Put("StrawFence", 0.5f, 1, -1));
        Assert.NotEmpty(player.Game.In(() => buildings.GetBuildingByName(gone)));
        player.Game.In(() =>
        {
            var lowest = buildings.GetBuildingByName(taken).MinBy(piece => piece.state.position.Y)!.gameObject!;
            buildings.RemoveBuilding(lowest, removedByMe: true, saveToRemote: true, moved: false);
            player.Game.Bean<IBuildingsSolver>().SolveBuildings(destroyUnstableObjects: true, refreshAnchors: false, null);
        });
        player.Step(20);
        Assert.Empty(player.Game.In(() => buildings.GetBuildingByName(gone)));
    }

    [Fact]
    public void A_player_who_removes_a_piece_sees_what_will_fall_with_it()
    {
        using var player = new BuilderPlayer();
        player.PlayAlone();
        var room = player.Position + new Vector3(0, FloorPlan.Step, 5);
        var buildings = player.Settle(new(5, 0, 0), room, new HouseDrawing("Wooden")
            .Floors(0, 0, 0, 0, 0).Walls(0, 0, 0, 0, 0, Side.Left, Side.Back, Side.Right).Put("Roof", 0, 1, 0));
        player.Tap(Key.B);
        player.Click("Take something down");
        player.LookAt(room + new Vector3(0, 1, -1.2f));
        player.Step(3);
        Assert.Equal([BuildingType.WoodenRoof, BuildingType.WoodenWall], Reddened());
        player.LookAt(room - new Vector3(20, 0, 5));
        player.Step(3);
        Assert.Empty(Reddened());
        // From outside, only the eaves are visible of a roof that reaches into a room.
        player.LookAt(room + new Vector3(0, 2.35f, -1.5f));
        player.Step(3);
        Assert.Equal([BuildingType.WoodenRoof], Reddened());

        player.LookAt(room + new Vector3(0, 1, -1.2f));
        player.PutUp();
        Assert.Equal([BuildingType.BoundaryPost, BuildingType.WoodenFloor], Standing());

        // Removing also works while the player builds, and building goes on afterwards.
        player.Choose("Furniture", "Wooden table");
        player.LookAt(room);
        player.Tap(Key.X);
        Assert.Equal([BuildingType.WoodenFloor], Reddened());
        player.Step(20);
        player.Tap(Key.X);
        player.Step(5);
        Assert.Equal([BuildingType.BoundaryPost], Standing());
        Assert.Contains("Put it up", player.Words());

        IEnumerable<string> Standing() =>
            player.Game.In(() => buildings.GetBuildingStates().Select(building => building.state.buildingName).Order().ToArray());

        IEnumerable<string> Reddened() => player.Game.In(() => buildings.GetBuildingStates()
            .Where(building => building.gameObject!.AllBelow<MeshRenderer>().Any(shown => shown.Tint.R > shown.Tint.G))
            .Select(building => building.state.buildingName).Order().ToArray());
    }

    [Fact]
    public void A_chest_that_is_put_up_again_can_be_taken_down_again()
    {
        using var player = new BuilderPlayer();
        player.PlayAlone();
        var room = player.Position + new Vector3(0, FloorPlan.Step, 5);
        var buildings = player.Settle(new(5, 0, 0), room, new HouseDrawing("Wooden").Floors(0, 0, 0, 0, 0));
        player.LookAt(room);
        for (var times = 0; times < 2; times++)
        {
            player.Choose("Furniture", "Chest");
            player.PutUp();
            Assert.Equal(1, player.Game.In(player.Game.Bean<IBoxManager>().GetCurrBoxesCount));
            player.Tap(Key.X);
            player.Step(20);
            player.Tap(Key.X);
            Assert.Equal(0, player.Game.In(player.Game.Bean<IBoxManager>().GetCurrBoxesCount));
            player.Tap(Key.Escape);
            player.Step(20);
        }

        // The village has room for two chests. One that holds something stays.
        var boxes = player.Game.Bean<IBoxManager>();
        player.Game.In(() =>
        {
            for (var chest = 0; chest < 3; chest++)
                buildings.BuildOnWorldPoint(
                    BuildingType.Chest, room + new Vector3(chest * 0.1f, 0, 0), Quaternion.Identity, grounded: false, moved: false, null);
            boxes.GetBuiltBoxes().First().AddItem(new() { itemId = ResourceType.Stone, stackSize = 1 }, null);
        });
        Assert.Equal(2, player.Game.In(boxes.GetCurrBoxesCount));
        player.Game.In(buildings.RemoveAllBuilding);
        Assert.Equal(1, player.Game.In(boxes.GetCurrBoxesCount));
    }

    [Fact]
    public void Materials_that_fall_while_the_game_ends_lie_on_the_ground_after_a_restart()
    {
        using var player = new BuilderPlayer();
        player.PlayAlone();
        var room = player.Position + new Vector3(0, FloorPlan.Step, 5);
        var buildings = player.Settle(
            new(5, 0, 0), room, new HouseDrawing("Wooden").Floors(0, 0, 0, 0, 0).Walls(0, 0, 0, 0, 0).Floors(1, 0, 0, 0, 0));
        var (floor, table) =
            player.Game.In(() => (buildings.GetBuildingByName(BuildingType.WoodenFloor).MaxBy(floor => floor.state.position.Y)!.gameObject!,
                buildings.BuildOnWorldPoint(
                    BuildingType.StrawTable, room + new Vector3(0, 2.4f, 0), Quaternion.Identity, grounded: false, moved: false, null)!));
        player.Step(30);
        player.Game.In(() => buildings.RemoveBuilding(floor, removedByMe: true, saveToRemote: true, moved: false));
        player.Step(4);
        player.Leave();
        player.PlayAlone();
        player.Until(() => player.Game.Bean<IBuildingManager>().GetBuildingStateByGuid(table).position.Y < room.Y + 0.1f,
            "The table falls to the ground");
    }
}
