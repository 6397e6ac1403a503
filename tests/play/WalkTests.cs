using System.Numerics;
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
}
