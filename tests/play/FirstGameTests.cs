using System.Numerics;

namespace Drelan.Kesh.Tests.Play;

public sealed class FirstGameTests
{
    [Fact]
    public void A_stranger_comes_into_the_world_and_walks()
    {
        using var stranger = new Stranger();
        stranger.PlayAlone();
        var start = stranger.Position;
        stranger.RunTo(start + new Vector3(8, 0, 8));
        Assert.True(Vector3.Distance(start, stranger.Position) > 9);
    }
}
