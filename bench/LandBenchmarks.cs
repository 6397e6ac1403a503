using System.Diagnostics;
using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Content.Land;
using Drelan.Kesh.Mission.PlayerManager;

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

    /// <summary>
    /// Measures a run through all kinds of land in the real game. The frames wait for the background thread only here, where no
    /// clock runs.
    /// </summary>
    [Benchmark]
    public static IEnumerable<Figure> Walk()
    {
        const float Metres = 1.25f, FromStart = 800;
        using var engine = Game.Start();
        using var visit = engine.Enter();
        Game.PlayAlone(engine);
        var players = SceneContext.Instance.GetBean<IPlayerManager>();
        players.GetLocalPlayer()!.SetFreezeHP(true);
        var angle = 0f;
        // In the first round, much happens for the first time.
        Run(Measure.Many(1600));
        var memory = GC.GetTotalMemory(forceFullCollection: true);
        var times = Run(Measure.Many(1600));
        // All of the game's work for a frame has to fit between two refreshes of the display.
        yield return new("2 km of land, the longest frame but three", times.OrderDescending().Take(4).Last(), "ms", 1000 / 60.0);
        yield return new("2 km of land, memory gained", (GC.GetTotalMemory(forceFullCollection: true) - memory) / 1048576.0, "MB", 10);

        double[] Run(int frames)
        {
            var times = new double[frames];
            for (var i = 0; i < frames; i++)
            {
                angle += Metres / FromStart;
                players.TeleportPlayer(new Vector3(MathF.Sin(angle), 0, MathF.Cos(angle)) * FromStart);
                // The time of the background thread does not belong to the frame.
                while (engine.Background.IsRunning)
                    Thread.Sleep(1);
                var start = Stopwatch.GetTimestamp();
                engine.Step(1 / 60.0);
                times[i] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
            }
            return times;
        }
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
