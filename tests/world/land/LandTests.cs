using System.Numerics;
using Drelan.Kesh.Content;
using Drelan.Kesh.Content.Land;
using Drelan.Kesh.Mission.Sources;
using Drelan.Kesh.Mission.MobManager;

namespace Drelan.Kesh.Tests.World;

public sealed class LandTests
{
    private const int Seed = 198241578;

    [Fact]
    public void Nine_tiles_of_land_exist_around_the_player()
    {
        using var game = new TestGame();
        var focus = Vector3.Zero;
        var generator = AddLand(game, () => focus, range: 1);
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
    public void A_single_tile_follows_the_player_across_its_border()
    {
        using var game = new TestGame();
        var focus = Vector3.Zero;
        var generator = AddLand(game, () => focus, range: 0);
        game.In(() => generator.SceneObject.SetActive(true));
        game.Until(() => generator.Tiles.Any(tile => tile.IsReady));
        Assert.Equal(new LandRect(-96, -96, 192, 192), generator.Tiles.Single().Rect);
        focus = new(96.1f, 0, 0);
        game.Until(() => generator.FindTile(focus) is { IsReady: true });
    }

    [Fact]
    public void Neighbouring_tiles_meet_without_a_step()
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
    /// Saves identify the things of a world by their places. If this fails, a change has moved them: undo it, or every saved
    /// world loses what its players have done. Set KESH_LAND to 1000 to check more than a thousand tiles.
    /// </summary>
    [Fact]
    public void The_land_is_the_same_on_every_machine_and_in_every_version()
    {
        using var game = new TestGame(prepare: GameContent.AddTo);
        using var visit = game.Engine.Enter();
        var graph = LandPlan.Create(game.Engine.Templates);
        var (side, expected) = Environment.GetEnvironmentVariable("KESH_LAND") is "1000" ? (32, -1768249888) : (16, -856579455);
        var hashes = ParallelEnumerable.Range(0, side * side).AsOrdered()
            .Select(i => HashOf(Make(graph, i % side - side / 2, i / side - side / 2, day: 3))).ToArray();
        var found = hashes.Aggregate(17, (all, hash) => unchecked(all * 31 + hash));
        Assert.True(found == expected, $"Things of the land have moved (hash {found}). New kinds belong into Growths.Later.");
    }

    /// <summary>Each later addition has a hash of its own, so that the hashes of everything older stay the same.</summary>
    [Theory]
    [InlineData("Champignons_2", -1182122572)]
    [InlineData("HighGrass_2", 728105742)]
    public void Later_additions_to_the_land_stay_the_same_on_every_day(string name, int expected)
    {
        using var game = new TestGame(prepare: GameContent.AddTo);
        using var visit = game.Engine.Enter();
        var graph = LandPlan.Create(game.Engine.Templates);
        var hashes = Enumerable.Range(0, 7).AsParallel().Select(day =>
            HashOf(Make(graph, 0, 0, day).Trees.FindAll(tree => graph.Prototypes[tree.Prototype].Name == name), graph));
        Assert.Equal([expected], hashes.Distinct());
    }

    [Fact]
    public void Processors_without_newer_instructions_generate_the_same_land() =>
        TestProcess.Run(nameof(The_land_is_the_same_on_every_machine_and_in_every_version), "DOTNET_EnableAVX2", "0");

    [Fact]
    public void The_land_is_not_mirrored_at_the_origin()
    {
        var same = Enumerable.Range(1, 1000).Count(i => LandNoise.Hash(Seed, i, i * 7) == LandNoise.Hash(Seed, -i, -i * 7));
        Assert.Equal(0, same);
    }

    [Fact]
    public void A_new_player_finds_what_he_needs_around_the_start_on_each_of_the_seven_days()
    {
        using var game = new TestGame(prepare: GameContent.AddTo);
        using var visit = game.Engine.Enter();
        var graph = LandPlan.Create(game.Engine.Templates);
        var found = Enumerable.Range(0, 7).AsParallel().SelectMany(day => Make(graph, 0, 0, day) is var tile
            ? tile.Trees.Where(tree => Away(tile, tree) < 32).Select(tree =>
                (day, Kind: tile.Graph.Prototypes[tree.Prototype].Name.TrimEnd('1', '2', '3', '_')))
            : []).ToLookup(thing => (thing.day, thing.Kind), thing => thing.Kind);
        for (var day = 0; day < 7; day++)
        {
            Assert.True(found[(day, "Branch")].Count() >= 10, $"Branches on day {day}: {found[(day, "Branch")].Count()}");
            Assert.True(Count(day, "Pebble") >= 12, $"Stones on day {day}: {Count(day, "Pebble")}");
            Assert.True(Count(day, "Flint") >= 5, $"Flint on day {day}: {Count(day, "Flint")}");
            Assert.True(Count(day, "Plantain") >= 3, $"Plantain on day {day}: {Count(day, "Plantain")}");
            Assert.True(Count(day, "Champignons") >= 8, $"Champignons on day {day}: {Count(day, "Champignons")}");
            Assert.True(Count(day, "HighGrass") >= 12, $"High grass on day {day}: {Count(day, "HighGrass")}");
        }

        int Count(int day, string kind) => found
            .Where(group => group.Key.day == day && group.Key.Kind.StartsWith(kind, StringComparison.Ordinal))
            .Sum(group => group.Count());
    }

    [Fact]
    public void Fallen_trees_on_hills_have_no_end_in_the_air()
    {
        using var game = new TestGame(prepare: GameContent.AddTo);
        using var visit = game.Engine.Enter();
        var tile = Make(LandPlan.Create(game.Engine.Templates), 2, 2, day: 0);
        var fallen = tile.Trees.FindAll(tree => tile.Graph.Prototypes[tree.Prototype].Name.StartsWith("MoldOnFallenTree"));
        Assert.NotEmpty(fallen);
        foreach (var tree in fallen)
            foreach (var end in (float[])[-2, 2])
            {
                var (middle, way) = (tree.Position * tile.Rect.Width, Vector3.Transform(Vector3.UnitX * end, Maths.Yaw(tree.Yaw)));
                var ground = tile.HeightAt(tile.Rect.X + middle.X + way.X, tile.Rect.Z + middle.Z + way.Z);
                Assert.InRange(tree.Position.Y * LandTerrain.SizeY - ground, -0.2f, 0.2f);
            }
    }

    /// <summary>Players see nothing that is deeper in a pond.</summary>
    [Fact]
    public void Fish_swim_at_the_surface_and_never_into_the_shore()
    {
        using var game = new TestGame(prepare: GameContent.AddTo);
        var tile = game.In(() => Make(LandPlan.Create(game.Engine.Templates), 0, 0, day: 0));
        var fish = game.In(() => tile.Objects.Where(thing => thing.Template.Name == "Fish").Select(thing => thing.Template
            .Instantiate(position: thing.Position, rotation: Maths.Yaw(thing.Yaw)).GetBelow<Swimming>()!.Transform).ToArray());
        Assert.NotEmpty(fish);
        for (var time = 0; time < 24; time++)
        {
            game.Step(seconds: 0.5f);
            Assert.All(fish.Select(body => body.Position), place =>
            {
                Assert.InRange(place.Y, LandShape.WaterLevel - 0.1f, LandShape.WaterLevel);
                Assert.InRange(tile.HeightAt(place.X, place.Z), -2, LandShape.WaterLevel);
            });
        }
    }

    private static LandGenerator AddLand(TestGame game, Func<Vector3> focus, int range) => game.In(() =>
    {
        var root = new SceneObject("Land");
        root.SetActive(false);
        game.Engine.Scenes.Active.Add(root);
        return root.Add<LandGenerator>(land => (land.Focus, land.MainRange) = (focus, range));
    });

    private static int HashOf(TileWork tile)
    {
        var hash = HashOf(tile.Trees.FindAll(tree => !IsLater(tile.Graph, tree)), tile.Graph);
        // Homes of creatures don't count, as no save refers to them.
        foreach (var thing in tile.Objects.Where(thing => thing.Template.Model.Get<MobSpawner>() is null))
            hash = unchecked(PositionId.Of(thing.Position) + hash * 31);
        return hash;
    }

    private static int HashOf(List<TreeInstance> trees, LandGraph graph) => trees.Aggregate(17, (hash, tree) =>
        unchecked(PositionId.Of(tree.Position.X, tree.Position.Z, StableHash.Of(graph.Prototypes[tree.Prototype].Name)) + hash * 31));

    private static bool IsLater(LandGraph graph, TreeInstance tree) =>
        Growths.Later.Any(growth => growth.TemplateName == graph.Prototypes[tree.Prototype].Name);

    private static float Away(TileWork tile, in TreeInstance tree) =>
        new Vector2(tile.Rect.X + tree.Position.X * tile.Rect.Width, tile.Rect.Z + tree.Position.Z * tile.Rect.Depth).Length();

    private static TileWork Make(LandGraph graph, int x, int z, int day)
    {
        TileWork tile;
        lock (graph)
        {
            graph.Set(GrowthStage.ForageSeed, day);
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
