using System.Numerics;

namespace Drelan.Kesh.Bench;

internal static class PhysicsBenchmarks
{
    private const int Samples = 97;

    private static readonly Random random = new(1);

    [Benchmark]
    public static IEnumerable<Figure> Step()
    {
        using var engine = Game.Start();
        using var visit = engine.Enter();
        for (var tile = 0; tile < 9; tile++)
            AddGround(engine, new(tile % 3 * 100 - 150, 0, tile / 3 * 100 - 150));
        for (var house = 0; house < 50; house++)
            AddHouse(engine, Somewhere(3));
        var walkers = Enumerable.Range(0, 64).Select(_ => AddWalker(engine, Somewhere(10))).ToArray();
        yield return new("A physics step: 9 tiles, 5,000 pieces, 64 walkers", Measure.Milliseconds(Walk, 20000), "ms", 0.3);
        yield return new("A physics step, allocated", Measure.Allocation(Walk), "bytes");
        yield return new("1,000 rays down to the ground", Measure.Milliseconds(() => CastRays(engine)), "ms", 3);

        void Walk()
        {
            for (var i = 0; i < walkers.Length; i++)
            {
                var (sine, cosine) = MathF.SinCos(i + engine.Clock.Frame * 0.01f);
                walkers[i].Velocity = new(sine * 5, walkers[i].Velocity.Y, cosine * 5);
            }
            engine.Step(GameClock.PhysicsStep);
        }
    }

    private static Vector3 Somewhere(float height) => new(random.NextSingle() * 200 - 100, height, random.NextSingle() * 200 - 100);

    private static void CastRays(GameEngine engine)
    {
        for (var i = 0; i < 1000; i++)
            engine.Physics.Raycast(Somewhere(30), -Vector3.UnitY, out _);
    }

    private static SceneObject Add(GameEngine engine, Vector3 position)
    {
        var made = new SceneObject("object");
        made.Transform.Position = position;
        return engine.Scenes.Active.Add(made);
    }

    private static void AddGround(GameEngine engine, Vector3 corner)
    {
        var heights = new float[Samples * Samples];
        for (var i = 0; i < heights.Length; i++)
            heights[i] = MathF.Sin(i % Samples * 0.13f) * MathF.Cos(i / Samples * 0.13f) * 2;
        Add(engine, corner).Add<TerrainCollider>(ground => ground.SetHeights(heights, Samples, Samples, 100f / (Samples - 1)));
    }

    private static void AddHouse(GameEngine engine, Vector3 corner)
    {
        for (var i = 0; i < 100; i++)
            Add(engine, corner + new Vector3(i % 5, i / 25, i / 5 % 5) * 2).Add<BoxCollider>(piece => piece.Size = new(2, 0.2f, 2));
    }

    private static Body AddWalker(GameEngine engine, Vector3 position)
    {
        var walker = Add(engine, position);
        walker.Add<CapsuleCollider>(capsule => (capsule.Radius, capsule.Height, capsule.Offset) = (0.3f, 1.8f, new(0, 0.9f, 0)));
        return walker.Add<Body>(body => (body.NeverTips, body.Mass) = (true, 70));
    }
}
