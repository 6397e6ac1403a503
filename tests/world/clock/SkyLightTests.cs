using System.Numerics;
using Drelan.Kesh.Content.Sky;

namespace Drelan.Kesh.Tests.World.Clock;

public sealed class SkyLightTests
{
    /// <param name="hour">Noon, the evening, and an hour when the moon is up.</param>
    [Theory]
    [InlineData(13)]
    [InlineData(20)]
    [InlineData(23)]
    public void Shadows_move_smoothly_during_the_day(float hour)
    {
        const float Tree = 10;

        using var game = new TestGame();
        var renderer = Renderer.Of(game.Engine);
        renderer.Day.Hour = hour;
        game.In(() => game.Engine.Scenes.Active.Add(new SceneObject("Sky")).Add<SkyLight>());
        game.Step();
        var (start, before) = (Tip(), Tip());
        for (var frame = 0; frame < 600; frame++)
        {
            game.Step();
            Assert.InRange(Vector2.Distance(before, Tip()), 0, 0.12f);
            before = Tip();
        }
        Assert.True(Vector2.Distance(start, before) > 0.1f, "The shadow does not move.");

        // Returns where the shadow of a tree ends.
        Vector2 Tip() => new Vector2(renderer.Light.SunDirection.X, renderer.Light.SunDirection.Z) / renderer.Light.SunDirection.Y * Tree;
    }
}
