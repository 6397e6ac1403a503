using System.Numerics;
using Drelan.Kesh.Content.Land;

namespace Drelan.Kesh.Tests.World;

public sealed class LandTests
{
    [Fact]
    public void Nine_tiles_follow_the_player_and_far_ones_go()
    {
        using var game = new TestGame();
        var focus = Vector3.Zero;
        var generator = game.In(() =>
        {
            var root = new SceneObject("Land");
            root.SetActive(false);
            game.Engine.Scenes.Active.Add(root);
            return root.Add<LandGenerator>(land => (land.Focus, land.MainRange) = (() => focus, 1));
        });
        game.Step(3);
        Assert.Empty(generator.Tiles);
        game.In(() => generator.SceneObject.SetActive(true));
        game.Until(() => generator.Tiles.Count == 9 && generator.Tiles.All(tile => tile.IsReady));
        Assert.NotNull(generator.FindTile(new Vector3(-10, 0, 10)));
        var left = generator.FindTile(new TileCoord(-1, 0))!;
        focus = new(200, 0, 0);
        game.Until(() => generator.FindTile(new TileCoord(2, 0)) is { IsReady: true });
        Assert.Null(generator.FindTile(new TileCoord(-1, 0)));
        Assert.False(left.SceneObject.IsAlive());
        Assert.Equal(9, generator.Tiles.Count);
    }

    [Fact]
    public void Tiles_meet_without_a_step()
    {
        using var game = new TestGame();
        using var visit = game.Engine.Enter();
        var (left, right) = (Ground(0, 0), Ground(1, 0));
        for (var row = 0; row < 193; row++)
        {
            Assert.Equal(left.Heights[row * 193 + 192], right.Heights[row * 193]);
            Assert.Equal(left.Colors[row * 193 + 192], right.Colors[row * 193]);
        }
        var start = left.HeightAt(0.5f, 0.5f);
        Assert.True(start > LandShape.WaterLevel + 0.5f);
        for (var turn = 0; turn < 90; turn += 15)
        {
            var edge = Vector3.Transform(new(0, 0, 14), Maths.Yaw(turn));
            Assert.Equal(start, left.HeightAt(edge.X, edge.Z), 0.8f);
        }
    }

    private static TileWork Ground(int x, int z)
    {
        var work = new TileWork(new LandGraph(), new(x, z));
        new GroundStage { Seed = 198241578 }.Run(work);
        return work;
    }
}
