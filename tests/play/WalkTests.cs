using System.Numerics;
using Drelan.Kesh.Content.Building;
using Drelan.Kesh.Content.Land;
using Drelan.Kesh.Content.Story;
using Drelan.Kesh.Mission.GameCamera;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.SelectiveStrings;
using static Drelan.Kesh.Tests.Play.BuilderPlayer;

namespace Drelan.Kesh.Tests.Play;

public sealed class WalkTests
{
    [Fact]
    public void Land_exists_wherever_players_go_and_they_return_to_the_same_place()
    {
        using var player = new SoloPlayer();
        player.PlayAlone();
        for (var far = 350; far < 1000; far += 300)
        {
            player.Game.In(() => player.Game.Bean<IPlayerManager>().TeleportPlayer(new(0, 10, far)));
            player.Game.Until(() => !player.Avatar!.GetRigidbody().IsKinematic, what: $"The land {far} m away is loaded");
            player.RunTo(new(0, 0, far + 60), within: 4);
        }
        var place = player.Position;
        player.Leave();
        player.PlayAlone();
        Assert.True(Vector3.Distance(place, player.Position) < 0.5f, $"The player was at {place} and is now at {player.Position}.");
    }

    /// <summary>Somebody may have put a table where the player comes back to life. Here, he lands on its edge.</summary>
    [Fact]
    public void A_player_whose_head_is_in_the_ceiling_is_not_thrown_through_the_walls()
    {
        using var player = new BuilderPlayer();
        player.PlayAlone();
        var house = player.Position + new Vector3(0, 0.3f, 6);
        player.Settle(new(6, 0, -10), house, HouseDrawings.Inn);
        for (var x = 1.6f; x < 2.5f; x += 0.4f)
        {
            var place = house + new Vector3(x, 0.6f, 1.52f);
            player.Game.In(() => player.Game.Bean<IPlayerManager>().TeleportPlayer(place));
            player.Step(60);
            Assert.InRange(Vector3.Distance(place, player.Position), 0, 1);
        }
    }

    /// <summary>Places of the furniture and of the player, relative to the middle of the first floor.</summary>
    [Theory]
    [InlineData(BuildingType.BoxCook, "-0.46 0 3.06", 0, "-0.48 0.1 3.15")]
    [InlineData(BuildingType.CookStoneOven, "-0.36 0 2.7", 90, "-0.27 0.1 3.16")]
    [InlineData(BuildingType.CookBarrel3, "-0.49 0 0.1", 180, "-0.49 0.1 0.11")]
    [InlineData(BuildingType.WoodenTable, "-0.6 2.4 1.12", 180, "-0.67 2.5 0.85")]
    public void Furniture_does_not_push_a_player_who_stands_there_out_of_the_house(string furniture, string place, int yaw, string stand)
    {
        using var player = new BuilderPlayer();
        player.PlayAlone();
        var house = player.Position + new Vector3(0, 0.3f, 6);
        var buildings = player.Settle(new(6, 0, -10), house, HouseDrawings.Cabin.Floors(1, 0, 0, 1, 1));
        player.Game.In(() => player.Game.Bean<IPlayerManager>().TeleportPlayer(house + At(stand)));
        player.Step(10);
        player.Game.In(() => buildings.BuildOnWorldPoint(
            furniture, house + At(place), Maths.Yaw(yaw), grounded: false, moved: false, null));
        player.Step(60);
        var middle = house + new Vector3(1.2f, At(stand).Y, 1.2f);
        Assert.InRange(Vector3.Distance(middle, player.Position), 0, 2.8f);
        Assert.Equal(middle.Y, player.Position.Y, 0.3f);
        player.RunTo(middle);
    }

    [Fact]
    public void Players_walk_over_the_log_road_to_Vizuv_and_back_but_neither_they_nor_their_camera_get_into_his_chair()
    {
        using var player = new SoloPlayer();
        player.PlayAlone();
        player.Game.In(() => player.Game.Bean<IPlayerManager>().TeleportPlayer(StoryPlaces.InArena(new(0, 3, -52))));
        player.Game.Until(() => !player.Avatar!.GetRigidbody().IsKinematic, what: "The land around the pond is loaded");
        foreach (var (place, height) in new[] { (-37, 0.28f), (-27, -VizuvPond.FloorDepth), (-37, 0.28f) })
        {
            player.RunTo(StoryPlaces.InArena(new(0, 0, place)));
            Assert.Equal(height, player.Position.Y - LandShape.WaterLevel, 0.08f);
        }
        player.Game.In(() => player.Game.Bean<IPlayerManager>().TeleportPlayer(StoryPlaces.InArena(new(0, 1, 20))));
        player.LookAt(StoryPlaces.VizuvChair);
        player.Hand.Press(Key.W);
        player.Step(100);
        Assert.InRange(Vector2.Distance(Flat(player.Position), Flat(StoryPlaces.VizuvChair)), 2.9f, 4);
        player.Hand.Release(Key.W);

        player.Game.In(() => player.Game.Bean<IPlayerManager>().TeleportPlayer(StoryPlaces.InArena(new(0, 1, 23))));
        player.LookAt(StoryPlaces.Arena);
        player.Step(50);
        var camera = player.Game.In(() => player.Game.Bean<ICameraManager>().GetGameCameraPosition());
        Assert.InRange(Vector2.Distance(Flat(camera), Flat(StoryPlaces.Arena)), 0, VizuvArena.ChairPlace.Z - 0.5f);

        static Vector2 Flat(Vector3 place) => new(place.X, place.Z);
    }
}
