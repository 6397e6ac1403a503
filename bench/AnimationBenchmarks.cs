using Drelan.Kesh.Content.Puppets;

namespace Drelan.Kesh.Bench;

internal static class AnimationBenchmarks
{
    [Benchmark]
    public static IEnumerable<Figure> FortyPuppets()
    {
        using var engine = Game.Start();
        using var visit = engine.Enter();
        var human = new Human("Runner");
        for (var i = 0; i < 40; i++)
        {
            SceneObject runner = new ObjectBuilder(new SceneObject("Runner")).Figure(human, HumanGraph.All);
            engine.Scenes.Active.Add(runner);
            runner.Get<Animator>()!.SetFloat("Forward", 0.4f + i * 0.025f);
        }
        var animation = engine.Module<Animation>();
        engine.Step(1 / 60.0);
        yield return new("40 puppets animated", Measure.Milliseconds(animation.Animate, 20000), "ms", 0.1);
        yield return new("40 puppets animated, allocated", Measure.Allocation(animation.Animate), "bytes", 0);
        yield return new("A new outfit", Measure.Milliseconds(() =>
            human.Mesh([$"{Guid.NewGuid()}", "Face", "Hands", "Shirt", "LinenTrousers", "Shoes"])), "ms", 4);
    }
}
