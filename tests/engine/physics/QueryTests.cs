using System.Numerics;
using Drelan.Kesh.Common;

namespace Drelan.Kesh.Tests.Engine.Physics;

public sealed class QueryTests
{
    [Fact]
    public void Rays_hit_the_nearest_collider_at_its_current_pose()
    {
        using var game = new TestGame();
        var physics = game.Engine.Physics;
        var near = game.Put("near", new(0, 0, 5), o => o.Box(1, 1, 1).Scaled(2).Built.Layer = 2);
        var far = game.Put("far", new(0, 0, 4000), o => o.With<SphereCollider>());
        game.Put("zone", new(0, 0, 2), o => o.Box(1, 1, 1, trigger: true));
        game.Put("round the eye", default, o => o.Box(1, 1, 1));

        Assert.True(physics.Raycast(default, new(0, 0, 3), out var hit));
        Assert.Equal((near, 4f, new Vector3(0, 0, 4), -Vector3.UnitZ), (hit.Collider.SceneObject, hit.Distance, hit.Point, hit.Normal));
        Assert.True(physics.Raycast(new(0, 5, 0), new(0, -4, 5), out hit));
        Assert.Equal((near, Vector3.UnitY), (hit.Collider.SceneObject, hit.Normal));
        Assert.True(physics.Raycast(default, Vector3.UnitZ, out hit, mask: ~(1 << 2)));
        Assert.Equal(far, hit.Collider.SceneObject);
        Assert.Equal(3999.5f, hit.Distance, 0.01f);
        Assert.False(physics.Raycast(default, Vector3.UnitZ, out _, distance: 3.9f));
        Assert.False(physics.Raycast(default, Vector3.Zero, out _));

        var hits = new List<RayHit>();
        physics.RaycastAll(default, Vector3.UnitZ, hits, triggers: true);
        Assert.Equal(["zone", "near", "far"], hits.Select(found => found.Collider.SceneObject.Name));

        near.Transform.Position = new(3, 0, 5);
        Assert.True(physics.Raycast(default, Vector3.UnitZ, out hit));
        Assert.Equal(far, hit.Collider.SceneObject);
        Assert.True(physics.Raycast(near.Get<Collider>()!, new(3, 0, 0), Vector3.UnitZ, out hit));
        Assert.False(physics.Raycast(near.Get<Collider>()!, default, Vector3.UnitZ, out _));
    }

    [Fact]
    public void An_unknown_layer_is_an_error_that_names_it()
    {
        using var game = new TestGame();
        var layers = game.Engine.Layers;
        Assert.Equal(
            1 << layers.Find(Layers.Default) | 1 << layers.Find(GameLayers.Terrain), layers.Mask(Layers.Default, GameLayers.Terrain));
        Assert.Contains("\"Terain\"", Assert.Throws<ArgumentException>(() => layers.Mask(GameLayers.Building, "Terain")).Message);
        Assert.Contains(
            "\"Terain\"", Assert.Throws<ArgumentException>(() => game.Put("ground", default, o => o.OnLayer("Terain"))).Message);
    }

    [Fact]
    public void Overlap_queries_find_colliders_on_moving_parts_of_a_body()
    {
        using var game = new TestGame();
        var physics = game.Engine.Physics;
        var found = new List<Collider>();
        var body = game.Put("body", new(0, 10, 0), o => o
            .With<Body>(b => b.IsKinematic = true).Child("arm", arm => arm.At(2, 0, 0).Box(0.2f, 0.2f, 0.2f)));
        game.Put("wall", new(5, 10, 0), o => o.Box(1, 1, 1).Turned(45));
        Assert.Equal(1, physics.OverlapSphere(new(2, 10, 0), 0.5f, found));
        body.Transform.Rotation = Maths.Yaw(90);
        Assert.Equal(0, physics.OverlapSphere(new(2, 10, 0), 0.5f, found));
        Assert.Equal(1, physics.OverlapSphere(new(0, 10, -2), 0.5f, found));
        game.Step(100);
        body.Children[0].Transform.LocalPosition = new(0, 3, 0);
        Assert.Equal(1, physics.OverlapSphere(new(0, 13, 0), 0.5f, found));

        // The turned wall reaches out to 4.29. The corner of the query's box also reaches further when it is turned.
        Assert.Equal(0, physics.OverlapBox(new(3.7f, 10, 0), Vector3.One, Quaternion.Identity, found));
        Assert.Equal(1, physics.OverlapBox(new(3.7f, 10, 0), Vector3.One, Maths.Yaw(45), found));
        Assert.True(physics.SweepBox(new(-3, 10, 0), Vector3.One, Quaternion.Identity, Vector3.UnitX, out var hit, 20));
        Assert.Equal("wall", hit.Collider.SceneObject.Name);
        Assert.Equal(5 - MathF.Sqrt(0.5f) + 3 - 0.5f, hit.Distance, 0.01f);
        Assert.True(hit.Normal.X < -0.6f);
        Assert.False(physics.SweepBox(new(-3, 10, 0), Vector3.One, Quaternion.Identity, Vector3.UnitX, out _, 6));
    }

    [Fact]
    public void Penetration_gives_the_shortest_way_out_at_any_pose()
    {
        using var game = new TestGame();
        var physics = game.Engine.Physics;
        var (one, other) = game.In(() =>
            (new SceneObject("one").Add<BoxCollider>(), new SceneObject("other").Add<BoxCollider>(box => box.Offset = Vector3.UnitY)));
        Assert.True(physics.Penetration(one, new(0.8f, 1, 0), default, other, default, default, out var direction, out var depth));
        Assert.Equal(0.2f, depth, 0.001f);
        Assert.Equal(1, direction.X, 0.001f);
        other.Transform.Position = new(5, 0, 0);
        Assert.Equal((new Vector3(4.5f, 0.5f, -0.5f), new Vector3(5.5f, 1.5f, 0.5f)), other.Bounds);
        Assert.False(physics.Penetration(one, new(0.8f, -0.1f, 0), default, other, default, default, out _, out _));
    }

    [Fact]
    public void Rays_hit_the_ground_where_it_is_drawn()
    {
        using var game = new TestGame();
        var random = new Random(1);
        var ground = game.Ground(new(-8, 2, -8), 9, 2, (_, _) => random.NextSingle() * 3).Get<TerrainCollider>()!;
        for (var i = 0; i < 200; i++)
        {
            var target = new Vector3(random.NextSingle() * 16 - 8, 0, random.NextSingle() * 16 - 8);
            var drawn = 2 + HeightGrid.At(ground.Heights, 9, (target.X + 8) / 16, (target.Z + 8) / 16);
            Assert.True(ground.TryGetGround(target, out var height, out _));
            Assert.Equal(drawn, height, 0.001f);
            var origin = target with { Y = 100 };
            Assert.True(
                game.Engine.Physics.Raycast(origin, -Vector3.UnitY, out var hit), $"A ray from above misses the ground at {target}.");
            Assert.Equal(drawn, hit.Point.Y, 0.001f);

            // A ray from the side meets the ground at the target, or earlier.
            origin += new Vector3(random.NextSingle() * 40 - 20, 0, random.NextSingle() * 40 - 20);
            target.Y = drawn;
            Assert.True(
                game.Engine.Physics.Raycast(origin, target - origin, out hit), $"The ray from {origin} to {target} misses the ground.");
            Assert.True(hit.Distance < Vector3.Distance(origin, target) + 0.01f);
            Assert.True(ground.TryGetGround(hit.Point, out height, out _));
            Assert.Equal(height, hit.Point.Y, 0.01f);
        }
    }
}
