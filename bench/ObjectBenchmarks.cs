namespace Drelan.Kesh.Bench;

internal static class ObjectBenchmarks
{
    private sealed class Still : Component;

    private sealed class Busy : Component
    {
        private float time;

        protected override void OnUpdate() => time += Engine.Clock.Delta;
    }

    [Benchmark]
    public static IEnumerable<Figure> Frame()
    {
        using var engine = Game.Start();
        using var visit = engine.Enter();
        for (var i = 0; i < 5000; i++)
        {
            var made = engine.Scenes.Active.Add(new SceneObject("object"));
            made.Add<Still>();
            if (i % 10 == 0)
                made.Add<Busy>();
            else
                made.Add<Still>();
        }
        yield return new("A frame of 5,000 objects", Measure.Milliseconds(() => engine.Step(0.016), 2000), "ms", 0.3);
        yield return new("A frame of 5,000 objects, allocated", Measure.Allocation(() => engine.Step(0.016)), "bytes", 0);
    }
}
