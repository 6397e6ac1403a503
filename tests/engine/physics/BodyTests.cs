using System.Numerics;

namespace Drelan.Kesh.Tests.Engine.Physics;

public sealed class BodyTests
{
    [Fact]
    public void A_walker_stays_upright_and_a_crate_tips_over()
    {
        using var game = new TestGame();
        game.Put("floor", new(0, -0.5f, 0), o => o.Box(50, 1, 50));
        var walker = game.Put("walker", default, o => o.Walker()).Get<Body>()!;
        var crate = game.Put("crate", new(5, 0, 0), o => o
            .With<Body>(body => body.Mass = 20).With<BoxCollider>(box => (box.Size, box.Offset) = (new(0.5f, 2, 0.5f), Vector3.UnitY)))
            .Get<Body>()!;
        game.Step(50);
        Assert.True(crate.Transform.Up.Y > 0.999f);
        foreach (var body in new[] { walker, crate })
            game.In(() => body.AddImpulse(Vector3.UnitX * body.Mass * 2.5f, body.Transform.Position + new Vector3(0, 1.7f, 0)));
        game.Step(150);
        Assert.Equal(Vector3.UnitY, walker.Transform.Up);
        Assert.True(crate.Transform.Up.Y < 0.1f, $"The crate still stands upright: {crate.Transform.Up}");
    }

    [Theory]
    [InlineData(0)]
    [InlineData(20)]
    [InlineData(40)]
    public void A_walker_stands_still_on_slopes_and_keeps_its_given_speed(float degrees)
    {
        using var game = new TestGame();
        var rise = MathF.Tan(degrees * Maths.ToRadians);
        game.Ground(new(-50, 0, -50), 51, 2, (x, _) => x * rise);
        var walker = game.Put("walker", new(0, 0.05f, 0), o => o.Walker()).Get<Body>()!;
        game.Step(100);
        var from = walker.Transform.Position;
        for (var i = 0; i < 100; i++)
        {
            walker.Velocity = new(0, walker.Velocity.Y, 0);
            game.Step();
        }
        Assert.True(Vector3.Distance(from, walker.Transform.Position) < 0.01f,
            $"The body slid {Vector3.Distance(from, walker.Transform.Position)} m.");
        for (var i = 0; i < 50; i++)
        {
            walker.Velocity = new(0, walker.Velocity.Y, 5);
            game.Step();
        }
        Assert.Equal(from.Z + 5, walker.Transform.Position.Z, 0.05f);
    }

    [Fact]
    public void A_walker_does_not_catch_on_the_seams_of_floors_and_ground()
    {
        using var game = new TestGame();
        for (var i = 0; i < 10; i++)
            game.Put("piece", new(0, -0.1f, i * 2), o => o.Box(2, 0.2f, 2));
        game.Ground(new(-20, 0, 19), 21, 2, (_, _) => 0);
        game.Ground(new(-20, 0, 59), 21, 2, (_, _) => 0);
        var walker = game.Put("walker", default, o => o.Walker()).Get<Body>()!;
        game.Step(20);
        var (lowest, highest) = (0f, 0f);
        for (var i = 0; i < 750; i++)
        {
            walker.Velocity = new(0, walker.Velocity.Y, 5);
            game.Step();
            lowest = Math.Min(lowest, walker.Transform.Position.Y);
            highest = Math.Max(highest, walker.Transform.Position.Y);
        }
        Assert.Equal(75, walker.Transform.Position.Z, 0.3f);
        Assert.True(lowest > -0.02f && highest < 0.02f, $"The body's height varied from {lowest} to {highest} m.");
    }

    [Fact]
    public void Objects_lie_on_the_ground_and_fall_when_it_is_dug_away()
    {
        using var game = new TestGame();
        var ground = game.Ground(new(-20, 0, -20), 41, 1, (x, z) => MathF.Sin(x * 0.3f) + MathF.Cos(z * 0.4f) + (x * x + z * z) * 0.02f)
            .Get<TerrainCollider>()!;
        var fallen = new List<SceneObject>();
        for (var i = 0; i < 20; i++)
            fallen.Add(game.Put("thing", new(i % 5 * 3 - 6, 8 + i, i / 5 * 3 - 5), o =>
                (i % 2 == 0 ? o.Box(0.6f, 0.6f, 0.6f) : o.With<SphereCollider>()).With<Body>()));
        game.Step(500);
        Assert.All(fallen, thing => Assert.True(HeightAbove(thing) > 0.1f, $"A thing lies {HeightAbove(thing)} m above the ground."));

        Array.Fill(ground.Heights, -3);
        ground.HeightsChanged(0, 0, 41, 41);
        game.Step(300);
        Assert.All(fallen, thing => Assert.InRange(thing.Transform.Position.Y, -2.9f, -2));
        Assert.True(game.Engine.Physics.Raycast(new(0.3f, 50, 0.2f), -Vector3.UnitY, out var hit));
        Assert.Equal(-3, hit.Point.Y, 0.001f);

        float HeightAbove(SceneObject thing) =>
            ground.TryGetGround(thing.Transform.Position, out var height, out _) ? thing.Transform.Position.Y - height : -100;
    }

    [Fact]
    public void Collisions_are_reported_once_with_the_speed_before_the_hit()
    {
        using var game = new TestGame();
        var floor = game.Put("floor", new(0, -0.5f, 0), o => o.Box(10, 1, 10).With<Toucher>());
        var ball = game.Put("ball", new(0, 5, 0), o => o.With<Body>().With<SphereCollider>().With<Toucher>());
        game.Step(300);
        var told = ball.Get<Toucher>()!;
        Assert.Equal("start hit floor", told.Take());
        Assert.Equal("start hit ball", floor.Get<Toucher>()!.Take());
        Assert.Equal(-MathF.Sqrt(2 * 9.81f * 4.5f), told.LastCollision.RelativeVelocity.Y, 0.3f);
        Assert.Equal(1, told.LastCollision.Normal.Y, 0.01f);
        Assert.Equal(0, told.LastCollision.Point.Y, 0.2f);
        game.In(() => floor.Destroy());
        game.Step(3);
        Assert.Equal("off floor", told.Take());
        Assert.True(ball.Transform.Position.Y < 0.5f);
    }

    [Fact]
    public void A_kinematic_body_pushes_others_and_falls_only_when_it_becomes_dynamic()
    {
        using var game = new TestGame();
        game.Put("floor", new(0, -0.5f, 0), o => o.Box(50, 1, 50));
        var door = game.Put("door", new(0, 1, 0), o => o.Box(1, 2, 1).With<Body>(body => body.IsKinematic = true));
        var crate = game.Put("crate", new(1.5f, 0.5f, 0), o => o.Box(1, 1, 1).With<Body>());
        game.Step(100);
        for (var i = 0; i < 50; i++)
        {
            door.Transform.Position += new Vector3(0.04f, 0, 0);
            game.Step();
        }
        Assert.Equal(2, door.Transform.Position.X, 0.001f);
        Assert.InRange(crate.Transform.Position.X, 2.9f, 3.5f);
        var body = door.Get<Body>()!;
        body.IsKinematic = false;
        door.Transform.Position = new(-10, 5, 0);
        Assert.False(body.IsResting);
        game.Until(() => body.IsResting, 5);
        Assert.Equal(1, door.Transform.Position.Y, 0.05f);
    }

    [Fact]
    public void Bodies_that_pass_through_others_do_not_block_each_other()
    {
        using var game = new TestGame();
        game.Put("floor", new(0, -0.5f, 0), o => o.Box(50, 1, 50));
        var friend = game.Put("friend", new(0, 1, 0), o => o.Box(1, 2, 1)
            .With<Body>(body => (body.IsKinematic, body.PassesThroughOthers) = (true, true)));
        var player = game.Put("player", new(1.5f, 0.5f, 0), o => o.Box(1, 1, 1).With<Body>(body => body.PassesThroughOthers = true));
        for (var i = 0; i < 50; i++)
        {
            friend.Transform.Position += new Vector3(0.04f, 0, 0);
            game.Step();
        }
        Assert.Equal(1.5f, player.Transform.Position.X, 0.01f);
        Assert.Equal(0.5f, player.Transform.Position.Y, 0.05f);
    }

    [Fact]
    public void Bodies_are_drawn_between_physics_steps_while_their_real_pose_stays()
    {
        using var game = new TestGame();
        var stone = game.Put("stone", default, o => o.With<Body>(body => body.UseGravity = false).With<SphereCollider>()
            .Child("moss", moss => moss.At(0, 1, 0)));
        var body = stone.Get<Body>()!;
        body.Velocity = new(10, 0, 0);
        game.Step(1, 0.05);
        Assert.Equal(0.4f, stone.Transform.Position.X, 0.001f);
        Assert.Equal(0.3f, body.ShownPosition.X, 0.001f);
        Assert.Equal(new Vector3(0.3f, 1, 0), stone.Children[0].Transform.ShownMatrix.Translation, (a, b) =>
            Vector3.Distance(a, b) < 0.001f);
        stone.Transform.Position = new(100, 0, 0);
        Assert.Equal(100, body.ShownPosition.X);
    }

    [Fact]
    public void Physics_gives_exactly_the_same_result_for_the_same_game()
    {
        var places = Enumerable.Range(0, 3).AsParallel().Select(_ =>
        {
            using var game = new TestGame();
            game.Put("floor", new(0, -0.5f, 0), o => o.Box(50, 1, 50));
            var crates = Enumerable.Range(0, 30)
                .Select(i => game.Put("crate", new(i % 3 * 0.3f, 1 + i, i % 2 * 0.2f), o => o.Box(1, 1, 1).With<Body>()))
                .ToList();
            game.Step(200);
            return string.Join(' ', crates.Select(crate => crate.Transform.Position));
        }).ToArray();
        Assert.Single(places.Distinct());
    }

    [Fact]
    public void A_door_swings_on_its_hinge_and_moves_with_its_house()
    {
        using var game = new TestGame();
        var house = game.Put("house", new(5, 0, 5), o => o.Turned(90).Child("door", door => door.At(1, 0, 0)
            .With<BoxCollider>(leaf => (leaf.Size, leaf.Offset) = (new(1, 2, 0.1f), new(0.5f, 1, 0)))
            .With<Body>(body => (body.Mass, body.Damping) = (10, 1)).With<Hinge>(hinge => (hinge.Left, hinge.Right) = (-100, 20))));
        var (door, hinge) = (house.Children[0], house.Children[0].Get<Hinge>()!);
        game.Step(50);
        Assert.Equal(0, hinge.Angle, 0.5f);
        // The leaf points away from the house's front, along -z. A push to the right makes it turn to the left.
        game.In(() => door.Get<Body>()!.AddImpulse(new(30, 0, 0)));
        game.Step(200);
        Assert.InRange(hinge.Angle, -103, -45);
        house.Transform.Position += new Vector3(0, 0, 20);
        game.In(() => door.Get<Body>()!.AddImpulse(new(0, 0, -30)));
        game.Step(200);
        Assert.Equal(new Vector3(5, 0, 24), door.Transform.Position, (a, b) => Vector3.Distance(a, b) < 0.02f);
        Assert.InRange(hinge.Angle, -103, 23);
        Assert.Equal(1, door.Transform.Up.Y, 0.001f);
    }

    [Fact]
    public void A_door_that_cannot_open_farther_stays_upright_and_lifts_nobody_who_pushes_it()
    {
        using var game = new TestGame();
        game.Put("floor", new(0, -0.5f, 0), o => o.Box(20, 1, 20));
        var door = game.Put("door", new(0, 0.02f, 0), o => o
            .With<BoxCollider>(leaf => (leaf.Size, leaf.Offset) = (new(1, 2, 0.06f), new(0.5f, 1, 0)))
            .With<Body>(body => (body.Mass, body.UseGravity) = (9, false)).With<Hinge>(hinge => (hinge.Left, hinge.Right) = (0, 0)));
        var dog = game.Put("dog", new(0.3f, 0, -0.8f), o => o.With<BoxCollider>(trunk => (trunk.Size, trunk.Offset) =
            (new(0.3f, 0.25f, 1), new(0, 0.4f, 0))).With<SphereCollider>(feet => (feet.Radius, feet.Offset) = (0.2f, new(0, 0.2f, 0)))
            .With<Body>(body => (body.NeverTips, body.Mass, body.Friction) = (true, 8, 0)));
        for (var i = 0; i < 200; i++)
        {
            game.In(() => dog.Get<Body>()!.Velocity = new(0, dog.Get<Body>()!.Velocity.Y, 5));
            game.Step();
            Assert.True(door.Transform.Up.Y > 0.999f && dog.Transform.Position.Y < 0.1f,
                $"After {i} steps, the door points to {door.Transform.Up}, and the dog is at {dog.Transform.Position}.");
        }
    }

    [Fact]
    public void Generated_land_is_solid_and_can_be_dug()
    {
        using var game = new TestGame();
        var land = game.Put("land", default, o => o.With<LandGenerator>(generator =>
            generator.AddGroundComponents = (terrain, _) => terrain.SceneObject.Add<TerrainCollider>(ground => ground.Follow(terrain))))
                .Get<LandGenerator>()!;
        game.Until(() => land.FindTile(default(Vector3)) is { IsReady: true });
        var terrain = land.FindTile(default(Vector3))!.Terrain!;
        var walker = game.Put("walker", new(20, terrain.HeightAt(20, 20) + 1, 20), o => o.Walker());
        game.Step(200);
        Assert.Equal(terrain.HeightAt(20, 20), walker.Transform.Position.Y, 0.05f);
        game.In(() => terrain.SetHeights(0, 0, terrain.Samples, [.. terrain.Heights.Select(height => height - 2)]));
        game.Step(100);
        Assert.Equal(terrain.HeightAt(20, 20), walker.Transform.Position.Y, 0.05f);
    }
}
