using System.Numerics;
using Drelan.Kesh.Content.Building;
using Drelan.Kesh.Content.Land;
using Drelan.Kesh.Content.Story;
using Drelan.Kesh.Mission.GameCamera;
using Drelan.Kesh.Mission.PlayerManager;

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
