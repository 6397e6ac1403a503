using System.Numerics;
using Drelan.Kesh.Content;
using Drelan.Kesh.Content.Land;
using Drelan.Kesh.Content.Player;
using Drelan.Kesh.Mission.TreesManager;

namespace Drelan.Kesh.Tests.World;

/// <summary>Where things are in the one land of the game.</summary>
public sealed class PlaceTests
{
    private const int Seed = 198241578;

    /// <summary>How many things of each kind can be gone at once. The next one that a player gathers brings the first one back.</summary>
    private static IEnumerable<(string Kind, int Limit)> Limits => Sources.All
        .Select(source => (source.TerrainTreeType, source.InactiveSourcesLimit))
        .Where(source => source.InactiveSourcesLimit < int.MaxValue)
        .Concat(Forage.All.Select(forage => (forage.TerrainTreeType, forage.MaxPicketUpCount)));

    [Fact]
    public void The_land_has_enough_of_every_source_for_harvested_ones_to_return()
    {
        using var game = new TestGame(prepare: GameContent.AddTo);
        using var visit = game.Engine.Enter();
        var graph = LandPlan.Create(game.Engine.Templates);
        var found = ParallelEnumerable.Range(0, 49)
            .SelectMany(i => Make(graph, i % 7 - 3, i / 7 - 3).Trees.Select(tree => graph.Prototypes[tree.Prototype]))
            .GroupBy(kind => kind.Model.Get<TreeHandler>()?.TreeTypeId ?? "")
            .ToDictionary(kind => kind.Key, kind => kind.Count() * 9 / 49f);
        Faults.None(Limits.Where(kind => kind.Limit > 1 + found[kind.Kind] * 0.4f).Select(kind =>
            $"{kind.Kind}: {kind.Limit} of {found[kind.Kind]}"));
    }

    /// <summary>Otherwise, he could stand in the middle of the group and gather for ever.</summary>
    [Fact]
    public void A_player_who_gathers_a_whole_group_of_plants_does_not_bring_back_its_first_one() => Faults.None(
        from kind in Limits
        from growth in Growths.All
        where growth.Tag == kind.Kind && growth.Together > kind.Limit
        select $"{kind.Kind}: {growth.Together} together, but only {kind.Limit} can be gone");

    /// <summary>The quests for both tell players to look there.</summary>
    [Fact]
    public void Most_flint_lies_at_the_edge_of_the_forest_and_most_moose_live_in_it()
    {
        using var game = new TestGame(prepare: GameContent.AddTo);
        using var visit = game.Engine.Enter();
        var graph = LandPlan.Create(game.Engine.Templates);
        var tiles = ParallelEnumerable.Range(0, 49).Select(i => Make(graph, i % 7 - 3, i / 7 - 3)).ToArray();
        var flint = tiles.SelectMany(tile => tile.Trees
            .Where(tree => graph.Prototypes[tree.Prototype].Name.StartsWith("Flint", StringComparison.Ordinal))
            .Select(tree => tile.GetResult<GroundMasks>().At(
                tile.Rect.X + tree.Position.X * tile.Rect.Width, tile.Rect.Z + tree.Position.Z * tile.Rect.Depth))).ToArray();
        var moose = tiles.SelectMany(tile => tile.Objects.Where(thing => thing.Template.Name == "MooseHome")
            .Select(home => tile.GetResult<GroundMasks>().At(home.Position.X, home.Position.Z))).ToArray();
        Assert.True(flint.Count(ground => ground.Edge > 0.3f) > flint.Length / 2);
        Assert.True(moose.Count(ground => ground.Forest > 0.4f) > moose.Length / 2);
    }

    [Fact]
    public void Footpaths_lead_from_the_start_to_every_story_place()
    {
        var reached = new HashSet<(int, int)> { (0, 0) };
        var next = new Queue<(int Column, int Row)>(reached);
        while (next.TryDequeue(out var cell))
            foreach (var (column, row, from, toNextRow) in new[]
            {
                (cell.Column + 1, cell.Row, cell, false), (cell.Column, cell.Row + 1, cell, true),
                (cell.Column - 1, cell.Row, (cell.Column - 1, cell.Row), false),
                (cell.Column, cell.Row - 1, (cell.Column, cell.Row - 1), true),
            })
                if (Math.Max(Math.Abs(column), Math.Abs(row)) < 6
                    && LandSites.Path(Seed, from.Item1, from.Item2, toNextRow).Length > 0
                    && reached.Add((column, row)))
                    next.Enqueue((column, row));
        var places = reached.Select(cell => LandSites.At(Seed, cell.Item1, cell.Item2).Centre).ToHashSet();
        foreach (var place in (IEnumerable<Vector2>)[
            StoryPlaces.VelesHill, StoryPlaces.ImpTemple, VizuvPond.Centre, .. StoryPlaces.Camps.Values,
        ])
            Assert.Contains(place, places);
    }

    [Fact]
    public void The_hill_of_Veles_can_be_climbed_from_every_side()
    {
        const float step = 0.5f;
        var (top, reach) = (StoryPlaces.VelesHill, 40);
        var land = new LandShape(Seed, new(top.X - reach, top.Y - reach, 2 * reach, 2 * reach));
        float Height(float x, float z) => land.Height(x, z, land.GroundAt(x, z));
        var steepest = (from column in Enumerable.Range(0, (int)(2 * reach / step))
                        from row in Enumerable.Range(0, (int)(2 * reach / step))
                        let place = top + new Vector2(column, row) * step - new Vector2(reach)
                        let here = Height(place.X, place.Y)
                        select new Vector2(Height(place.X + step, place.Y) - here, Height(place.X, place.Y + step) - here).Length()
                            / step).Max();
        Assert.InRange(MathF.Atan(steepest) * Maths.ToDegrees, 0, PlayerSettings.Movement.BigSlopeDetectionAngle - 1);
    }

    [Fact]
    public void Old_trees_at_the_temple_dissolve_where_they_hide_the_player()
    {
        using var game = new TestGame(prepare: GameContent.AddTo);
        using var visit = game.Engine.Enter();
        var trees = Make(LandPlan.Create(game.Engine.Templates), -1, 1).Objects.Select(thing => thing.Template.Model.Get<MeshRenderer>())
            .Where(shown => shown?.Mesh?.Data.Corners.Any(corner => corner is { Flex: > 0, Position.Y: > 4 }) == true).ToArray();
        Assert.NotEmpty(trees);
        Assert.All(trees, tree => Assert.True(tree!.Dissolves));
    }

    [Fact]
    public void The_camera_does_not_go_through_the_walls_of_the_temple()
    {
        using var game = new TestGame(prepare: GameContent.AddTo);
        using var visit = game.Engine.Enter();
        var face = game.Engine.Templates["Story/ImpTemple"].Instantiate().Find("Face")!;
        var boards = face.Get<MeshRenderer>()!.Mesh!.Data.Corners;
        foreach (var (x, height) in from x in new[] { -3.6f, -2.8f, -2, 0, 2, 2.8f, 3.6f }
            from height in new[] { 1.2f, 3.6f }
            where x != 0 || height > 3
            select (x, height))
        {
            var front = boards
                .Where(corner => MathF.Abs(corner.Position.X - x) < 0.25f && corner.Position.Y is > 3.9f and < 4.1f)
                .Min(corner => corner.Position.Z);
            Assert.True(game.Engine.Physics.Raycast(face.Transform.ToWorld(new(x, height, -9)), Vector3.UnitZ, out var hit, 20),
                $"There is no wall at {x}, {height}.");
            Assert.InRange(face.Transform.ToLocal(hit.Point).Z, front - 0.5f, front + 0.2f);
        }
    }

    [Fact]
    public void The_camera_does_not_go_through_the_roof_of_a_neighbours_shelter()
    {
        using var game = new TestGame(prepare: GameContent.AddTo);
        using var visit = game.Engine.Enter();
        var shelter = game.Engine.Templates["Story/WoodmanCamp"].Instantiate().Find("Shelter")!.Transform;
        Assert.True(game.Engine.Physics.Raycast(shelter.ToWorld(new(0, 1.9f, -3)), Vector3.UnitZ, out var hit, 9));
        Assert.InRange(shelter.ToLocal(hit.Point).Z, -0.8f, -0.5f);
    }

    [Fact]
    public void Spirits_do_not_walk_into_the_throne_of_Veles()
    {
        using var game = new TestGame(prepare: GameContent.AddTo);
        using var visit = game.Engine.Enter();
        var hill = game.Engine.Templates["Story/VelesHill"].Instantiate();
        hill.Find("Living")!.SetActive(false);
        hill.Find("Spirits")!.SetActive(true);
        var throne = hill.Find("Spirits/Throne")!.Transform;
        Assert.True(game.Engine.Physics.Raycast(throne.ToWorld(new(1, 0.3f, -6)), Vector3.UnitZ, out var hit, 20));
        // The step before the throne.
        Assert.InRange(throne.ToLocal(hit.Point).Z, -1.8f, -1.5f);
    }

    [Fact]
    public void Flames_on_the_table_of_Veles_stay_on_their_candles()
    {
        using var game = new TestGame(prepare: GameContent.AddTo);
        using var visit = game.Engine.Enter();
        var table = game.Engine.Templates["Story/VelesHill"].Instantiate().Find("Living/Table")!.AllBelow<MeshRenderer>().Single();
        // The shader moves such flames further the higher they are above the origin of their mesh.
        Assert.DoesNotContain(table.Mesh!.Data.Corners, corner => corner is { Glow: > 122 and < 128, Position.Y: > 1 });
    }

    [Fact]
    public void Trees_and_stones_rise_with_the_ground_that_they_stand_on()
    {
        using var game = new TestGame(prepare: GameContent.AddTo);
        var land = game.In(() =>
        {
            var root = new SceneObject("Land");
            game.Engine.Scenes.Active.Add(root);
            return root.Add<LandGenerator>(made =>
            {
                made.Graph = LandPlan.Create(game.Engine.Templates);
                made.AddGroundComponents = (ground, work) => work.GetResult<TileVisuals>().PutOn(ground);
            });
        });
        game.Until(() => land.Tiles.Any(tile => tile.IsReady));
        var terrain = land.Tiles.Single().Terrain!;
        var tree = Enumerable.Range(0, terrain.Trees.Count).First(i =>
            terrain.Prototypes[terrain.Trees[i].Prototype].Name.StartsWith("TreeBig", StringComparison.Ordinal));
        var before = terrain.ToWorld(terrain.Trees[tree]);
        Raise(before);
        var now = terrain.ToWorld(terrain.Trees[tree]);
        Assert.Equal(before.Y + 2, now.Y, 0.01f);
        Assert.Contains(terrain.SceneObject.AllBelow<InstanceField>(), field =>
            Enumerable.Range(0, field.Count).Any(i => Vector3.Distance(field[i].Position, now) < 0.01f));

        var stone = terrain.Tile.Objects!.Children.First(thing => thing.Name.StartsWith("Stone", StringComparison.Ordinal)).Transform;
        before = stone.Position;
        Raise(before);
        Assert.Equal(before.Y + 2, stone.Position.Y, 0.01f);

        void Raise(Vector3 place)
        {
            var (column, row) = ((int)((place.X + 96) * (terrain.Samples - 1) / 192), (int)((place.Z + 96) * (terrain.Samples - 1) / 192));
            game.In(() => terrain.SetHeights(column - 1, row - 1, 4, [.. Enumerable.Repeat(place.Y + 2, 16)]));
        }
    }

    private static TileWork Make(LandGraph graph, int x, int z)
    {
        TileWork tile;
        lock (graph)
            tile = new(graph, new(x, z));
        foreach (var stage in graph.Stages)
        {
            stage.Seed = Seed;
            stage.Run(tile);
        }
        return tile;
    }
}
