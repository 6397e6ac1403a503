using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Content.Building;
using Drelan.Kesh.Mission.Building;
using Drelan.Kesh.Mission.GameCamera;
using Drelan.SelectiveStrings;
using static Drelan.Kesh.Tests.Play.BuilderPlayer;

namespace Drelan.Kesh.Tests.Play;

/// <summary>Stairs go where the player wants to walk up.</summary>
public sealed class StairTests
{
    /// <summary>Where the player looks, relative to the middle of the floor in front of the upper one.</summary>
    [Theory]
    [InlineData(0, 0)]
    [InlineData(0.9f, 0.1f)]
    [InlineData(0, -1.1f)]
    public void Stairs_lead_from_the_ground_to_the_upper_floor(float x, float z)
    {
        const float Askew = 17;
        using var player = new BuilderPlayer();
        player.PlayAlone();
        var (origin, askew) = (player.Position + new Vector3(0, FloorPlan.Step, 3.5f), Maths.Yaw(Askew));
        var buildings = player.Settle(new(5, 0, 0), origin, new HouseDrawing("Wooden")
            .Floors(0, 0, 0, 0, 1).Walls(0, 0, 1, 0, 1, Side.Front).Floors(1, 0, 1, 0, 1), Askew);
        player.Choose("House", "Wooden stairs");
        player.LookAt(At(x, z));
        player.PutUp();
        var stairs = player.Game.In(() =>
            buildings.GetBuildingStates().Single(building => building.state.buildingName == BuildingType.WoodenStair).state);
        Assert.True(Vector3.Distance(stairs.position, At(0, -1.2f)) < 0.1f, $"The stairs stand at {stairs.position - origin}.");
        Assert.True(Vector3.Dot(Vector3.Transform(Vector3.UnitZ, stairs.rotation), Vector3.Transform(Vector3.UnitZ, askew)) > 0.99f);
        player.Game.In(() => player.Avatar!.Transform.Position = At(0, -2.4f) - new Vector3(0, FloorPlan.Step - 0.05f, 0));
        player.LookAt(At(0, 200));
        player.Hand.Press(Key.W);
        player.Until(() => player.Position.Y > origin.Y + 2.3f, "The player is upstairs", seconds: 6);
        player.Hand.Release(Key.W);

        Vector3 At(float x, float z) => origin + Vector3.Transform(new(x, 0, z), askew);
    }

    /// <summary>
    /// Size of the room in floors, and the first row that has a ceiling. Then where the player stands and looks, and where the foot of
    /// the stairs is, relative to the middle of the first floor.
    /// </summary>
    [Theory]
    [InlineData(3, 1, 3, "0 0.1 0", "2.4 0.3 1.1", "1.2 0 0")]
    [InlineData(2, 2, 2, "0 0.1 0", "0 1.2 3.5", "1.2 0 2.4")]
    [InlineData(2, 2, 1, "0 0.1 0", "3.5 1.2 0", "1.2 0 0")]
    [InlineData(2, 2, 1, "0 0.1 0", "2 2.2 0", "1.2 0 0")]
    [InlineData(3, 2, 2, "0 0.1 0", "3.6 2.3 0.6", "1.2 0 0")]
    [InlineData(3, 2, 2, "0 0.1 0", "6 1.2 0", "1.2 0 0")]
    [InlineData(3, 2, 2, "2.4 0.1 0", "4.8 2.2 0", "1.2 0 0")]
    [InlineData(2, 2, 2, "1.2 -0.1 -4", "1.2 -0.2 -1.5", null)]
    public void Stairs_in_a_room_leave_space_to_step_on_them(int width, int depth, int ceiling, string from, string look, string? foot)
    {
        using var player = new BuilderPlayer();
        player.PlayAlone();
        var room = player.Position + new Vector3(-2.4f, FloorPlan.Step, 4);
        var buildings = player.Settle(new(5, 0, 0), room, new HouseDrawing("Wooden")
            .Floors(0, 0, 0, width - 1, depth - 1).Walls(0, 0, 0, width - 1, depth - 1).Floors(1, ceiling, 0, width - 1, depth - 1));
        player.Game.In(() => player.Avatar!.Transform.Position = room + At(from));
        player.Choose("House", "Wooden stairs");
        var camera = Vector3.Zero;
        player.Until(() =>
        {
            var last = camera;
            camera = SceneContext.Instance.GetBean<ICameraManager>().GetGameCameraPosition();
            return player.TurnTo(room + At(look)) && Vector3.Distance(camera, last) < 0.001f;
        }, "The camera rests");
        player.PutUp();
        var built = player.Game.In(() => buildings.GetBuildingByName(BuildingType.WoodenStair).Select(stairs => stairs.state).ToArray());
        Assert.Equal(foot is null ? 0 : 1, built.Length);
        if (foot is null)
            return;
        Assert.True(Vector3.Distance(built[0].position, room + At(foot)) < 0.1f, $"The stairs stand at {built[0].position - room}.");
    }

    /// <summary>Distance between the player and the foot of the new stairs, in metres.</summary>
    [Theory]
    [InlineData(0.3f)]
    [InlineData(1.2f)]
    public void A_player_who_puts_up_stairs_where_he_stands_can_walk_up_on_them(float onwards)
    {
        using var player = new BuilderPlayer();
        player.PlayAlone();
        var room = player.Position + new Vector3(0, FloorPlan.Step, 4);
        player.Settle(new(5, 0, 0), room, new HouseDrawing("Wooden").Floors(0, 0, 0, 0, 1).Walls(0, 0, 0, 0, 1));
        var foot = room + new Vector3(0, 0, 1.2f);
        player.Game.In(() =>
        {
            player.Avatar!.Transform.Position = foot + new Vector3(0, 0.05f, onwards);
            player.Game.Bean<IBuildingManager>().BuildOnWorldPoint(
                BuildingType.WoodenStair, foot, Quaternion.Identity, grounded: false, moved: false, null);
        });
        player.Step(10);
        player.LookAt(foot + new Vector3(0, 2, 20));
        player.Hand.Press(Key.W);
        player.Until(() => player.Position.Y > room.Y + 2, "The player is at the top of the stairs", seconds: 5);
    }

    [Fact]
    public void A_player_steps_off_the_stairs_over_the_wall_beside_them()
    {
        using var player = new BuilderPlayer();
        player.PlayAlone();
        var room = player.Position + new Vector3(0, FloorPlan.Step, 4);
        player.Settle(new(5, 0, 0), room, new HouseDrawing("Wooden").Floors(0, 0, 0, 1, 0).Put("Wall", 0, 0, 0.5f, 180)
            .Put("Wall", 0.5f, 0, 0, 90).Put("Stair", 0, 0, -0.5f).Put("Floor", 1, 1, 0));
        player.Game.In(() => player.Avatar!.Transform.Position = room + new Vector3(0, 2.1f, 0.8f));
        player.Step(10);
        player.LookAt(room + new Vector3(20, 2, 0.8f));
        player.Hand.Press(Key.W);
        player.Until(() => player.Position.Y > room.Y + 2.3f, "The player is on the upper floor", seconds: 5);
    }

    [Fact]
    public void A_player_on_the_stairs_does_not_walk_over_the_outer_wall()
    {
        using var player = new BuilderPlayer();
        player.PlayAlone();
        var room = player.Position + new Vector3(0, FloorPlan.Step, 4);
        player.Settle(new(-7, 0, 0), room, new HouseDrawing("Wooden").Floors(0, 0, 0, 0, 1).Put("Wall", 0, 0, 0.5f, 180)
            .Put("Wall", 0.5f, 0, 0, 90).Put("Stair", 0, 0, -0.5f).Put("Floor", 0, 1, 1));
        player.Game.In(() => player.Avatar!.Transform.Position = room + new Vector3(0.5f, 2.1f, 0.8f));
        player.Step(10);
        player.LookAt(room + new Vector3(20, 2, 0.8f));
        player.Hand.Press(Key.W);
        player.Step(100);
        Assert.InRange(player.Position.X - room.X, 0, 1);
    }
}
