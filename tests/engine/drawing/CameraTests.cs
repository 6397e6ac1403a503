using System.Numerics;

namespace Drelan.Kesh.Tests.Engine.Drawing;

public sealed class CameraTests
{
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void World_and_screen_positions_convert_both_ways(bool orthographic)
    {
        using var game = new TestGame(new() { Width = 800, Height = 600 });
        var camera =
            game.In(() => game.Engine.Scenes.Active.Add(new SceneObject("camera")).Add<Camera>(made => made.Orthographic = orthographic));
        camera.Transform.Position = new(10, 2, -5);
        camera.Transform.Rotation = Maths.Euler(12, 130, 0);
        var middle = camera.Transform.Position + camera.Transform.Forward * 7;
        var place = middle + camera.Transform.Right + camera.Transform.Up * 0.5f;

        Assert.Equal(400, camera.WorldToScreen(middle).X, 0.01);
        Assert.Equal(300, camera.WorldToScreen(middle).Y, 0.01);
        var screen = camera.WorldToScreen(place);
        Assert.True(screen.X > 401 && screen.Y > 301);
        Assert.Equal(7, screen.Z, 0.001);
        Assert.Equal(-7, camera.WorldToScreen(camera.Transform.Position - camera.Transform.Forward * 7).Z, 0.001);

        Assert.True(Vector3.Distance(place, camera.ScreenToWorld(screen)) < 0.001f);
        var ray = camera.ScreenToRay(new(screen.X, screen.Y));
        Assert.True(Vector3.Cross(place - ray.Origin, ray.Direction).Length() < 0.001f);
    }

    [Fact]
    public void The_shadow_map_moves_by_whole_texels()
    {
        var sun = LightSet.Direction(-112, 40);
        const float texel = 0.047f;
        var place = new Vector3(3, 1, 4);
        var first = Offset(Vector3.Zero);
        for (var step = 1; step < 50; step++)
        {
            var offset = Offset(new(step * 0.061f, step * 0.013f, step * 0.037f));
            Assert.True(Apart(first.X, offset.X) < 0.02f && Apart(first.Y, offset.Y) < 0.02f);
        }

        // Returns where the place lies between two texels, from 0 to 1.
        Vector2 Offset(Vector3 eye)
        {
            var seen = Vector3.Transform(place, ShadowMap.ViewFrom(sun, eye, default, texel)) / texel;
            return new(Maths.Repeat(seen.X, 1), Maths.Repeat(seen.Y, 1));
        }

        static float Apart(float a, float b) => MathF.Min(MathF.Abs(a - b), 1 - MathF.Abs(a - b));
    }
}
