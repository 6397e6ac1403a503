using System.Numerics;
using Drelan.Kesh.Content;
using Drelan.Kesh.Content.Land;
using Drelan.Kesh.Mission.Sources;

namespace Drelan.Kesh.Tests.World;

public sealed class LandTests
{
    private const int Seed = 198241578;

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

    /// <summary>
    /// What is saved of a world names things by their places. When this fails, a change has moved them: undo it, or every
    /// saved world loses what its players have done.
    /// </summary>
    [Theory]
    [InlineData(0, 0, -496577970)]
    [InlineData(-7, 4, 260097063)]
    [InlineData(1, 1, 9479956)]
    public void The_land_is_the_same_on_every_machine_and_for_good(int x, int z, int expected)
    {
        using var game = new TestGame(prepare: GameContent.AddTo);
        using var visit = game.Engine.Enter();
        var tile = Make(LandPlan.Create(game.Engine.Templates), x, z, day: 3);
        var hash = 17;
        foreach (var tree in tile.Trees)
            hash = unchecked(PositionId.Of(tree.Position.X, tree.Position.Z, StableHash.Of(tile.Graph.Prototypes[tree.Prototype].Name)) + hash * 31);
        foreach (var thing in tile.Objects)
            hash = unchecked(PositionId.Of(thing.Position) + hash * 31);
        Assert.Equal(expected, hash);
    }

    [Fact]
    public void A_new_player_finds_what_he_needs_around_the_start_on_each_of_the_seven_days()
    {
        using var game = new TestGame(prepare: GameContent.AddTo);
        using var visit = game.Engine.Enter();
        var graph = LandPlan.Create(game.Engine.Templates);
        var tiles = from day in Enumerable.Range(0, 7) from x in new[] { -1, 0 } from z in new[] { -1, 0 } select (day, x, z);
        var found = tiles.AsParallel().SelectMany(place => Make(graph, place.x, place.z, place.day) is var tile
            ? tile.Trees.Where(tree => Away(tile, tree) < 32).Select(tree => (place.day, Kind: tile.Graph.Prototypes[tree.Prototype].Name.TrimEnd('1', '2', '3', '_')))
            : []).ToLookup(thing => (thing.day, thing.Kind), thing => thing.Kind);
        for (var day = 0; day < 7; day++)
        {
            Assert.True(found[(day, "Branch")].Count() >= 10, $"Branches on day {day}: {found[(day, "Branch")].Count()}");
            Assert.True(Count(day, "Pebble") >= 12, $"Stones on day {day}: {Count(day, "Pebble")}");
            Assert.True(Count(day, "Flint") >= 5, $"Flint on day {day}: {Count(day, "Flint")}");
            Assert.True(Count(day, "Plantain") >= 3, $"Plantain on day {day}: {Count(day, "Plantain")}");
        }

        int Count(int day, string kind) => found.Where(group => group.Key.day == day && group.Key.Kind.StartsWith(kind, StringComparison.Ordinal)).Sum(group => group.Count());
    }

    private static float Away(TileWork tile, in TreeInstance tree) =>
        new Vector2(tile.Rect.X + tree.Position.X * tile.Rect.Width, tile.Rect.Z + tree.Position.Z * tile.Rect.Depth).Length();

    private static TileWork Make(LandGraph graph, int x, int z, int day)
    {
        TileWork tile;
        lock (graph)
        {
            graph.Set("TrashSeed", day);
            tile = new(graph, new(x, z));
        }
        foreach (var stage in graph.Stages)
        {
            stage.Seed = Seed;
            stage.Run(tile);
        }
        return tile;
    }

    private static TileWork Ground(int x, int z)
    {
        var work = new TileWork(new LandGraph(), new(x, z));
        new GroundStage { Seed = Seed }.Run(work);
        return work;
    }
}
