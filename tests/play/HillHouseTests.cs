using System.Numerics;
using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Content.Building;
using Drelan.Kesh.Mission.Building;
using Drelan.Kesh.Mission.Inventory;
using Drelan.Kesh.Mission.Items;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.Kesh.Mission.Terrain;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Tests.Play;

/// <summary>Houses on a hill, with rooms dug below them: what holds them, and the ground around them.</summary>
public sealed class HillHouseTests
{
    [Fact]
    public void The_hill_does_not_come_through_an_upper_floor_when_those_below_are_taken_down()
    {
        using var player = new BuilderPlayer();
        player.PlayAlone();
        player.Shorten(new(-37, 0, 80));
        var front = player.GroundAt(new(-37, 0, 88)) + Vector3.UnitY * FloorPlan.Step;
        var buildings = player.Settle(new(8, 0, 0), front,
            new HouseDrawing("Wooden").Floors(0, 0, 0, 0, 3).Walls(0, 0, 0, 0, 3).Floors(1, 0, 0, 0, 3));
        var back = front + new Vector3(0, 2.4f, 7.2f);
        player.Game.In(() =>
        {
            buildings.BuildOnWorldPoint(
                BuildingType.WoodenBed, back - new Vector3(0, 2.4f, 0), Quaternion.Identity, grounded: false, moved: false, null);
            foreach (var floor in buildings.GetBuildingByName(BuildingType.WoodenFloor))
                if (floor.state.position.Y < back.Y - 1 && floor.state.position.Z > back.Z - 3)
                    buildings.RemoveBuilding(floor.gameObject!, removedByMe: true, saveToRemote: true, moved: false);
        });
        player.Step(5);
        Assert.InRange(player.GroundAt(back).Y, back.Y - 1, back.Y);
        // Nothing is stuck in the floor to which the ground has risen.
        Assert.Equal(back.Y, player.Game.In(() => buildings.GetBuildingByName(BuildingType.WoodenBed)[0].state.position.Y), 0.01f);

        // The floor stands on its walls, also after a restart.
        Assert.False(IsGrounded());
        player.Leave();
        player.PlayAlone();
        player.Until(player.Game.Bean<ITerrainManager>().IsFullLoaded, "All land is loaded");
        Assert.False(IsGrounded());

        bool IsGrounded() => player.Game.In(() => player.Game.Bean<IBuildingManager>().GetBuildingByName(BuildingType.WoodenFloor)
            .MaxBy(floor => floor.state.position.Y + floor.state.position.Z)!.gameObject!.Get<AnchoredBuilding>()!.IsGrounded);
    }

    /// <summary>The place beside the bed is deep in the hill, which has returned.</summary>
    [Fact]
    public void A_player_whose_bed_was_in_a_cellar_that_is_gone_comes_back_to_life_in_the_room_above_it_and_not_on_its_roof()
    {
        using var player = new BuilderPlayer();
        player.PlayAlone();
        var room = player.Position + new Vector3(0, FloorPlan.Step, 5);
        var buildings = player.Settle(
            new(5, 0, 0), room, new HouseDrawing("Wooden").Floors(0, 0, 0, 0, 0).Walls(0, 0, 0, 0, 0).Floors(1, 0, 0, 0, 0));
        player.Game.In(() =>
        {
            var bed = buildings.BuildOnWorldPoint(
                BuildingType.WoodenBed, room - new Vector3(0.5f, 0, 0), Quaternion.Identity, grounded: false, moved: false, null)!;
            var players = player.Game.Bean<IPlayerManager>();
            players.SetLastBed(bed, room + new Vector3(0.6f, -2.4f, 0));
            players.PlaceLocalPlayerOnRespawnPosition();
        });
        Assert.Equal(room.Y, player.Position.Y, 0.1f);
    }

    [Fact]
    public void Furniture_from_a_cellar_lies_on_the_floor_above_if_that_would_hide_it()
    {
        using var player = new BuilderPlayer();
        player.PlayAlone();
        var place = player.Position + new Vector3(0, 0, 5);
        var buildings = player.Settle(new(5, 0, 0), place - new Vector3(0, 2, 0), new HouseDrawing("Straw").Floors(0, 0, 0, 0, 0));
        player.Game.In(() =>
        {
            foreach (var (piece, height) in new[] { (BuildingType.WoodenFloor, 0.9f), (BuildingType.WoodenBed, -2) })
                buildings.BuildOnWorldPoint(
                    piece, place + Vector3.UnitY * height, Quaternion.Identity, grounded: false, moved: false, null);
            buildings.RemoveBuilding(
                buildings.GetBuildingByName(BuildingType.StrawFloor)[0].gameObject!, removedByMe: true, saveToRemote: true, moved: false);
        });
        player.Step(100);
        Assert.Equal(place.Y + 0.9f, player.Game.In(() => buildings.GetBuildingByName(BuildingType.WoodenBed)[0].state.position.Y), 0.01f);
    }

    [Fact]
    public void A_torch_stands_on_the_floor_of_a_cellar_that_is_dug_below_it()
    {
        using var player = new BuilderPlayer();
        player.PlayAlone();
        var place = player.Position + new Vector3(0, 0, 5);
        var buildings = player.Settle(new(5, 0, 0), place, new HouseDrawing("Straw"));
        player.Game.In(() =>
        {
            Assert.True(player.Game.Bean<ITerrainManager>().TryGetPointOnTerrain(place, out var ground));
            buildings.BuildOnWorldPoint(BuildingType.Torch, ground, Quaternion.Identity, grounded: true, moved: false, null);
        });
        player.Step(5);
        player.Game.In(() => buildings.BuildOnWorldPoint(
            BuildingType.StrawFloor, place - new Vector3(0, 3, 0), Quaternion.Identity, grounded: true, moved: false, null));
        player.Step(100);
        Assert.Equal(place.Y - 3, player.Game.In(() => buildings.GetBuildingByName(BuildingType.Torch)[0].state.position.Y), 0.01f);
    }

    [Fact]
    public void Items_lie_on_a_floor_that_is_built_over_them_and_stay_there_when_a_stair_on_it_is_taken_down()
    {
        using var player = new BuilderPlayer();
        player.PlayAlone();
        var place = player.Position + new Vector3(0, FloorPlan.Step, 5);
        var buildings = player.Settle(new(5, 0, 0), place, new HouseDrawing("Wooden").Floors(0, 0, 0, 0, 0));
        var items = player.Game.Bean<IWorldInventoryManager>();
        // The ground beside a floor is level already, so that it does not change when the next floor is built there.
        var beside = place + new Vector3(0, 0, 1.5f);
        var log = player.Game.Bean<IDatabaseManager>().GetInfo<IItemInfo>(ResourceType.Log)!;
        var stack = player.Game.In(() => items.AddToTerrain(log, 1, beside, Quaternion.Identity))[0];
        Build(BuildingType.WoodenFloor, 2.4f);
        Assert.Equal(place.Y, items.Get(stack)!.position.Y, 0.01f);

        var stair = Build(BuildingType.WoodenStair, 1.2f);
        player.Game.In(() => buildings.RemoveBuilding(
            buildings.GetBuildingById(stair)!.gameObject!, removedByMe: true, saveToRemote: true, moved: false));
        player.Step(50);
        Assert.Equal(place.Y, items.Get(stack)!.position.Y, 0.01f);

        string Build(string piece, float away)
        {
            var built = player.Game.In(() => buildings.BuildOnWorldPoint(
                piece, place + new Vector3(0, 0, away), Quaternion.Identity, grounded: false, moved: false, null));
            player.Step(50);
            return built!;
        }
    }

    /// <summary>The ground can rise while the host is far away, if a friend takes down a house.</summary>
    [Fact]
    public void A_buried_boundary_post_comes_out_of_the_ground()
    {
        using var player = new BuilderPlayer();
        player.PlayAlone();
        var buildings = player.Settle(new(5, 0, 0), default, new HouseDrawing("Straw"));
        var place = Post().state.position;
        player.Game.In(() => buildings.ChangeBuildingPosition(Post().state.guid, place - Vector3.UnitY));
        player.Step(100);
        Assert.Equal(player.GroundAt(place).Y, Post().state.position.Y, 0.05f);

        BuildingInstance Post() => buildings.GetBuildingByName(BuildingType.BoundaryPost)[0];
    }

    /// <summary>Fitting a whole tile takes as long as a frame, and would make the game stutter whenever a player comes to new land.</summary>
    [Fact]
    public void Only_land_with_buildings_is_fitted_to_them_when_it_loads()
    {
        using var player = new BuilderPlayer();
        player.PlayAlone();
        var home = player.Position + new Vector3(0, 0, 5);
        player.Settle(new(5, 0, 0), home, new HouseDrawing("Straw").Floors(0, 0, 0, 0, 0));
        player.Step(5);
        var fitted = new HashSet<LandTile>();
        player.Game.Bean<ITerrainManager>().GetGeneratorRoot().AddGroundComponents +=
            (land, _) => land.HeightsChanged += _ => fitted.Add(land.Tile);
        // The house is still loaded while the land beyond the next tile comes.
        Visit(150);
        Assert.Empty(fitted);
        Visit(450);
        Visit(0);
        Assert.True(Assert.Single(fitted).Rect.Contains(home.X, home.Z));

        void Visit(float away)
        {
            player.Shorten(home + new Vector3(away, 0, 0));
            player.Until(player.Game.Bean<ITerrainManager>().IsFullLoaded, "All land is loaded");
            player.Step(5);
        }
    }

    [Fact]
    public void A_floor_that_a_player_puts_over_a_cellar_does_not_stand_on_the_ground()
    {
        using var player = new BuilderPlayer();
        player.PlayAlone();
        var place = player.Position + new Vector3(0, FloorPlan.Step, 3);
        var buildings = player.Settle(new(5, 0, 0), place, new HouseDrawing("Wooden").Floors(0, 0, 0, 0, 0));
        player.Game.In(() => buildings.BuildOnWorldPoint(
            BuildingType.StrawFloor, place + new Vector3(0, -3, 2.4f), Quaternion.Identity, grounded: true, moved: false, null));
        player.Choose("House", "Wooden floor");
        player.LookAt(place + new Vector3(0, 0, 0.6f));
        player.PutUp();
        Assert.Equal([true, false], buildings.GetBuildingByName(BuildingType.WoodenFloor)
            .OrderBy(floor => floor.state.position.Z).Select(floor => floor.gameObject!.Get<AnchoredBuilding>()!.IsGrounded));
    }

    [Fact]
    public void A_house_above_a_cellar_stands_as_firmly_after_a_restart()
    {
        using var player = new BuilderPlayer();
        player.PlayAlone();
        var place = player.Position + new Vector3(0, FloorPlan.Step, 5);
        var buildings = player.Settle(new(5, 0, 0), place, new HouseDrawing("Wooden").Floors(0, 0, 0, 0, 0).Walls(0, 0, 0, 0, 0));
        player.Game.In(() => buildings.BuildOnWorldPoint(
            BuildingType.StrawFloor, place - new Vector3(0, 3, 0), Quaternion.Identity, grounded: true, moved: false, null));
        player.Leave();
        player.PlayAlone();
        buildings = player.Game.Bean<IBuildingManager>();
        player.Game.In(() =>
        {
            buildings.RemoveBuilding(
                buildings.GetBuildingByName(BuildingType.WoodenWall)[0].gameObject!, removedByMe: true, saveToRemote: true, moved: false);
            player.Game.Bean<IBuildingsSolver>().SolveBuildings(destroyUnstableObjects: true, refreshAnchors: false, null);
        });
        player.Step(5);
        Assert.Equal(3, player.Game.In(() => buildings.GetBuildingByName(BuildingType.WoodenWall).Count));
    }

    [Fact]
    public void A_floor_on_ground_that_another_floor_has_raised_holds_walls_and_keeps_that_ground()
    {
        using var player = new BuilderPlayer();
        player.PlayAlone();
        player.Shorten(new(22, 0, 99));
        var (upper, lower) = (player.GroundAt(new(22, 0, 97.8f)) with { Z = 96.2f }, new Vector3(22, 0, 91.4f));
        var buildings = player.Settle(new(8, 0, 0), upper, new HouseDrawing("Straw").Floors(0, 0, 0, 0, 0));
        player.Shorten(player.GroundAt(lower - new Vector3(3.5f, 0, 0)));
        player.Choose("House", "Wooden floor");
        player.LookAt(player.GroundAt(lower));
        player.PutUp();
        var floor = player.Game.In(() => buildings.GetBuildingByName(BuildingType.WoodenFloor).Single().state.position);
        player.Choose("House", "Log wall");
        player.LookAt(floor + Vector3.UnitZ);
        player.PutUp();
        Assert.Single(buildings.GetBuildingByName(BuildingType.WoodenWall));

        player.Game.In(() => buildings.RemoveBuilding(
            buildings.GetBuildingByName(BuildingType.StrawFloor)[0].gameObject!, removedByMe: true, saveToRemote: true, moved: false));
        player.Tap(Key.Escape);
        player.Leave();
        player.PlayAlone();
        player.Until(player.Game.Bean<ITerrainManager>().IsFullLoaded, "All land is loaded");
        player.Step(5);
        Assert.InRange(player.GroundAt(floor).Y, floor.Y - 0.5f, floor.Y);
    }

    [Fact]
    public void The_ground_does_not_rise_to_a_floor_of_an_old_world()
    {
        using var player = new BuilderPlayer();
        player.PlayAlone();
        var (game, land, home, place) = (player.Game, player.Game.Bean<ITerrainManager>(), player.Position, new Vector3(700, 20, 0));
        player.Shorten(place);
        Assert.True(game.In(() => land.TryGetPointOnTerrain(place, out place)));
        player.Shorten(home);
        player.Until(() => land.GetTerrainOnPoint(place) is null, "The land below the floor is no longer loaded");
        // As in old worlds, the record doesn't say yet whether the ground holds the floor. The ramp of another floor was below it.
        game.In(() =>
        {
            game.Bean<IBuildingManager>().SetFreeBuild(true);
            game.Bean<IBuildingManager>().BuildOnWorldPoint(
                BuildingType.WoodenFloor, place + Vector3.UnitY * 3, Quaternion.Identity, grounded: true, moved: false, null);
        });
        player.Shorten(place);
        player.Step(20);
        Assert.True(game.In(() => land.TryGetPointOnTerrain(place, out var ground) && MathF.Abs(ground.Y - place.Y) < 0.01f));
    }

    /// <summary>The argument is whether the player looked at the ground when he built the floors, not at another piece.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_ground_around_a_house_above_a_cellar_is_as_high_after_a_restart(bool grounded)
    {
        using var player = new BuilderPlayer();
        player.PlayAlone();
        player.Shorten(new(-37, 0, 80));
        var place = player.GroundAt(new(-37, 0, 88)) + Vector3.UnitY * FloorPlan.Step;
        var buildings = player.Settle(new(8, 0, 0), place, new HouseDrawing("Wooden"));
        player.Game.In(() =>
        {
            foreach (var row in new[] { 0, 1, 2 })
                buildings.BuildOnWorldPoint(BuildingType.WoodenFloor, place - new Vector3(0, 0, row * 2.4f), Quaternion.Identity, grounded,
                    moved: false, null);
            buildings.BuildOnWorldPoint(
                BuildingType.StrawFloor, place - new Vector3(0, 3, 0), Quaternion.Identity, grounded: true, moved: false, null);
        });
        player.Step(5);
        var before = Heights();
        player.Leave();
        player.PlayAlone();
        player.Until(player.Game.Bean<ITerrainManager>().IsFullLoaded, "All land is loaded");
        player.Step(5);
        Assert.All(before.Zip(Heights()), height => Assert.Equal(height.First, height.Second, 0.02f));

        float[] Heights() => [.. Enumerable.Range(76, 16).Select(z => player.GroundAt(new(-37, 0, z)).Y)];
    }
}
