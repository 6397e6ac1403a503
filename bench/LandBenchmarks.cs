using System.Diagnostics;
using System.Numerics;
using Drelan.Kesh.Content.Land;
using Drelan.Kesh.Mission.Sources;

namespace Drelan.Kesh.Bench;

internal static class LandBenchmarks
{
    private const int Seed = 198241578;

    [Benchmark]
    public static IEnumerable<Figure> Tiles()
    {
        using var engine = Game.Start();
        using var visit = engine.Enter();
        var graph = Graph(engine);
        var column = 0;
        yield return new("A tile of land, on its worker", Measure.Milliseconds(() => Make(new(graph, new(++column, 3))), 120), "ms", 60);
    }

    /// <summary>Through all kinds of land at a run. Frames that wait for a worker do so only here, where no clock runs.</summary>
    [Benchmark]
    public static IEnumerable<Figure> Walk()
    {
        using var engine = Game.Start();
        using var visit = engine.Enter();
        var place = Vector3.Zero;
        var root = new SceneObject("Land");
        root.SetActive(false);
        engine.Scenes.Active.Add(root);
        var land = root.Add<LandGenerator>(made => (made.Graph, made.MainRange, made.Focus) = (Graph(engine), 1, () => place));
        land.Dress = (ground, work) => work.Take<LandDressing>().PutOn(ground);
        land.TileReady += tile => tile.Objects!.AllBelow<NotRefreshableSource>().ForEach(stone => stone.DestroyNow());
        root.SetActive(true);
        var (times, after) = (new List<double>(), new List<long>());
        for (var metres = 0f; metres < 2000; metres += 1.2f)
        {
            place = new(metres * 0.6f, 0, metres * 0.8f);
            // The worker's own time is not the frame's.
            while (engine.Background.IsRunning)
                Thread.Sleep(1);
            var start = Stopwatch.GetTimestamp();
            engine.Step(1 / 60.0);
            // The first tiles come behind the loading screen.
            if (metres > 300)
                times.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
            if ((int)metres % 400 == 0)
                after.Add(GC.GetTotalMemory(forceFullCollection: true) >> 20);
        }
        times.Sort();
        yield return new("2 km of land, the longest frame but three", times[^4], "ms", 8);
        yield return new("2 km of land, memory gained since the first 400 m", after[^1] - after[after.Count / 4], "MB", 10);
    }

    private static LandGraph Graph(GameEngine engine)
    {
        engine.Templates.AddFrom(typeof(LandPlan).Assembly);
        var graph = LandPlan.Create(engine.Templates);
        foreach (var stage in graph.Stages)
            stage.Seed = Seed;
        return graph;
    }

    private static void Make(TileWork tile)
    {
        foreach (var stage in tile.Graph.Stages)
            stage.Run(tile);
    }
}
