namespace Drelan.Kesh.Tests.Engine.Drawing;

public sealed class ThinningTests
{
    [Theory]
    [InlineData(0, 28)]
    [InlineData(0.22f, 28)]
    [InlineData(0.55f, 46)]
    [InlineData(1, 62)]
    public void Grass_gets_thinner_with_distance_without_popping(float share, float farthest)
    {
        const int Count = 300;
        var thinning = new Thinning(share, farthest);
        Assert.Equal(share > 0 ? Count : 0, thinning.CountAt(0, Count));
        for (var (away, before) = (0f, Count); away < farthest; away += 0.5f)
        {
            var here = thinning.CountAt(away, Count);
            Assert.InRange(here, thinning.CountEverywhere(Count), before);
            for (var left = Math.Max(here, 1); left < before; left++)
                Assert.InRange(thinning.ScaleOf(left, Count, away), 0, 0.001f);
            before = here;
        }
    }
}
