using System.Numerics;
using Drelan.Kesh.Content.Sky;

namespace Drelan.Kesh.Tests.Engine.Drawing;

/// <summary>What the renderer remembers, in games that draw nothing.</summary>
public sealed class SceneryTests : IDisposable
{
    private readonly TestGame game = new();
    private readonly GameEngine.Visit visit;

    public SceneryTests() => visit = game.Engine.Enter();

    public void Dispose()
    {
        visit.Dispose();
        game.Dispose();
    }

    [Fact]
    public void Instances_keep_their_numbers_while_others_are_hidden()
    {
        var field = Make<InstanceField>();
        var numbers = Enumerable.Range(0, 100).Select(i => field.Add(new(new(i * 3, 0, -i), 1 + i))).ToArray();
        foreach (var number in numbers.Where(number => number % 2 == 0))
            field.SetVisible(number, false);
        Assert.Equal(50, Shown());
        Assert.Equal(new Vector3(3 * 42, 0, -42), field[42].Position);
        field.SetVisible(42, true);
        field[42] = new(new(126, 5, -42), 9);
        Assert.Equal(51, Shown());
        Assert.Contains(field.Cells.SelectMany(cell => cell.Shown.ToArray()), instance => instance is { Scale: 9, Position.Y: 5 });

        int Shown() => field.Cells.Sum(cell => cell.Shown.Length);
    }

    [Fact]
    public void Simple_graphics_draw_the_ground_beside_a_building_at_its_true_height()
    {
        const int samples = 97;
        var ground = Make<TerrainSurface>(surface => surface.Fill(default, samples - 1, samples, (_, _) => 0, (_, _, _, _) => default));
        Assert.DoesNotContain(true, Enumerable.Range(0, 64).Select(ground.IsRough));
        // A ditch one metre wide, which lies between the points that are usually drawn.
        ground.Refresh(new(41, 0, 19), 1, (x, z) => (x, z) == (41, 19) ? -1 : 0, (_, _, _, _) => default);
        var rough = Assert.Single(Enumerable.Range(0, 64), ground.IsRough);

        var (corners, starts) = TerrainTriangles.Make(samples, 2, 8, 1, 2, 4);
        var triangles = corners[starts[3 * 64 + rough]..starts[3 * 64 + rough + 1]]
            .Select(corner => new Vector2(corner % samples, corner / samples)).Chunk(3).ToArray();
        Assert.Contains(triangles, triangle => triangle.Contains(new(41, 19)));
        // The triangles fill the square, which is 12 m wide, and all of them face upwards.
        var areas = triangles.Select(one => Cross(one[2] - one[0], one[1] - one[0]) / 2).ToArray();
        Assert.Equal((12 * 12, true), (areas.Sum(), areas.All(area => area > 0)));

        static float Cross(Vector2 a, Vector2 b) => a.X * b.Y - a.Y * b.X;
    }

    [Fact]
    public void Lamps_fade_in_and_out_while_the_player_walks_past()
    {
        var flames = Enumerable.Range(0, 30).Select(i => Make<FlameLight>(flame =>
            (flame.Transform.Position, flame.Offset, flame.Flicker) = (new(i * 5, 0, i % 3 * 7), Vector3.Zero, 0))).ToList();
        var (picker, light, before) = (new LampPicker(), LightSets.Night, new Dictionary<Vector3, float>());
        var full = 0f;
        var leap = 0f;
        for (var x = 20f; x < 120; x += 0.1f)
        {
            var view = new ViewData();
            picker.Fill(ref view, flames, new(x, 2, 3), light, 0);
            var now = Enumerable.Range(0, (int)view.Wind.Z).ToDictionary(i => view.LampPlaces[i].AsVector3(), i => view.LampColours[i].X);
            full = MathF.Max(full, now.Values.Max());
            if (before.Count > 0)
                leap = MathF.Max(leap, now.Keys
                    .Union(before.Keys)
                    .Max(place => MathF.Abs(now.GetValueOrDefault(place) - before.GetValueOrDefault(place))));
            before = now;
        }
        Assert.InRange(leap, 0, full * 0.25f);
    }

    [Fact]
    public void Adding_and_removing_pieces_keeps_the_others()
    {
        var mesh = new Mesh(builder => builder.Box(Vector3.Zero, Vector3.One, Color.White));
        var pieces = Enumerable.Range(0, 20).Select(i => Make<MeshRenderer>(piece => piece.Mesh = mesh)).ToList();
        var batch = Renderer.Of(game.Engine).Pieces.Batches.Single();
        foreach (var gone in new[] { pieces[0], pieces[19], pieces[7] })
        {
            gone.SceneObject.DestroyNow();
            pieces.Remove(gone);
        }
        pieces[3].Transform.Position = new(1, 2, 3);
        pieces[4].Enabled = false;
        pieces[4].Enabled = true;
        batch.Refresh();
        Assert.Equal(pieces.ToHashSet(), batch.Pieces.ToHashSet());
        Assert.All(batch.Pieces, (piece, i) => Assert.Equal(i, piece.Slot));
        Assert.All(batch.Pieces, (piece, i) =>
            Assert.Equal(piece.Transform.Position, new(batch.Instances[i].RowX.W, batch.Instances[i].RowY.W, batch.Instances[i].RowZ.W)));
    }

    [Fact]
    public void Particles_are_emitted_at_their_rate_and_live_on_after_a_stop()
    {
        var emitter =
            Make<ParticleEmitter>(made => (made.Kind, made.PlaysAtOnce) = (new() { Rate = 10, Burst = 3, Life = (0.5f, 0.5f) }, false));
        game.Step(5);
        Assert.False(emitter.IsVisible);
        emitter.Play();
        game.Step(12);
        Assert.Equal(5, emitter.Births.Count);
        emitter.Stop();
        Assert.True(emitter.IsVisible);
        game.Until(() => !emitter.IsVisible, 0.6);
    }

    [Fact]
    public void Light_volumes_are_blended_by_priority_and_weight()
    {
        var below = new LightSet { Fires = 2, Grading = new() { Exposure = 1, Bloom = 0.1f } };
        var volume = Make<Volume>(made => (made.Weight, made.Light, made.Blooms) =
            (0.5f, new LightSet { Fires = 4, Grading = new() { Exposure = 3, Bloom = 0.9f } }, false));
        var light = volume.Over(below);
        Assert.Equal((3f, 2f, 0.1f), (light.Fires, light.Grading.Exposure, light.Grading.Bloom));
        volume.Weight = 0;
        Assert.Equal(below, volume.Over(below));
    }

    [Fact]
    public void The_hour_of_the_day_follows_the_shared_clock()
    {
        var day = Renderer.Of(game.Engine).Day;
        var shared = 0.0;
        (day.SharedTime, day.DayMinutes, day.StartHour) = (() => shared, 24, 9);
        Assert.Equal(9, day.Hour, 0.001);
        shared = 60 * 14;
        Assert.Equal(23, day.Hour, 0.001);
        Assert.True(day.IsNight);
        day.Hour = 12;
        shared += 60 * 25;
        Assert.Equal(13, day.Hour, 0.001);
        Assert.False(day.IsNight);
    }

    [Fact]
    public void Ground_changes_only_where_it_is_refreshed()
    {
        var level = 0f;
        var ground = Make<TerrainSurface>(made => made.Fill(Vector3.Zero, 100, 101, (_, _) => level, (_, _, _, _) => Color.White));
        level = 5;
        ground.Refresh(new(50, 0, 20), 3, (_, _) => level, (_, _, _, _) => Color.White);
        Assert.Equal(5, ground.Vertices[20 * 101 + 50].Position.Y);
        Assert.InRange(ground.Vertices.Count(vertex => vertex.Position.Y == 5), 49, 121);
        ground.Refresh(new(500, 0, 500), 3, (_, _) => 9, (_, _, _, _) => Color.White);
        Assert.DoesNotContain(ground.Vertices, vertex => vertex.Position.Y == 9);
    }

    private T Make<T>(Action<T>? configure = null) where T : Component, new()
    {
        var made = new SceneObject(typeof(T).Name);
        made.Add(configure);
        return game.Engine.Scenes.Active.Add(made).Get<T>()!;
    }
}
