using System.Numerics;
using Drelan.Kesh.Common.Input;

namespace Drelan.Kesh.Tests.Player;

public sealed class MovementTests
{
    [Fact]
    public void A_new_player_lands_stands_still_and_runs()
    {
        using var game = new PlayerGame().Land();
        var start = game.Position;
        game.Game.Step(100);
        Assert.True(Vector3.Distance(start, game.Position) < 0.01f, $"{start} to {game.Position}");
        game.Press(InputType.VerticalMove);
        game.Game.Step(150);
        var run = Maths.Flat(game.Position - start).Length();
        Assert.InRange(run, 9, 14);
    }
}
