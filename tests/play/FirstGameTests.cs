using System.Numerics;
using Drelan.Kesh.Common.Input;

namespace Drelan.Kesh.Tests.Play;

public sealed class FirstGameTests
{
    [Fact]
    public void A_stranger_comes_into_the_world_and_walks()
    {
        using var stranger = new Stranger();
        stranger.AcceptPrivacy();
        stranger.PlayAlone();
        var start = stranger.Position;
        stranger.Press(InputType.VerticalMove);
        stranger.Game.Step(100);
        Assert.True(Vector3.Distance(start, stranger.Position) > 3);
    }
}
