using System.Diagnostics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Content;
using Drelan.Kesh.Mission.Terrain;

namespace Drelan.Kesh.Bench;

/// <summary>Starts headless games to measure. An error in the log ends the run, as its figures would mean nothing.</summary>
internal static class Game
{
    public static GameEngine Start(Action<SceneBuilder>? scene = null)
    {
        var engine = new GameEngine(new()
        {
            LogSink = entry =>
            {
                if (entry.Level == LogLevel.Error)
                    throw new InvalidOperationException(entry.ToString());
            },
        });
        if (scene is null)
            return engine;
        engine.Scenes.Register("Scene", scene);
        Load(engine);
        return engine;
    }

    /// <summary>
    /// Starts the player's own world. Returns the longest frame on the way, in milliseconds: the one in which the services start.
    /// </summary>
    public static double PlayAlone(GameEngine engine)
    {
        if (engine.Scenes.Active.Name != "MenuScene")
        {
            GameContent.AddTo(engine);
            engine.Scenes.Load("GlobalContext");
        }
        engine.Step(0);
        KnownPlayer.SkipFirstRun();
        Until(engine, () => engine.Scenes.Active.Name == "MenuScene");
        KnownPlayer.PlayAlone();
        return Until(engine, () =>
            engine.Scenes.Active.Name == "GameScene" && SceneContext.Instance.GetBean<ITerrainManager>().IsFullLoaded());
    }

    public static double Until(GameEngine engine, Func<bool> condition)
    {
        var longest = 0.0;
        for (var frames = 0; !condition(); frames++)
        {
            if (frames > 5000)
                throw new TimeoutException("The world doesn't open.");
            var start = Stopwatch.GetTimestamp();
            engine.Step(1 / 60.0);
            longest = Math.Max(longest, Stopwatch.GetElapsedTime(start).TotalMilliseconds);
        }
        return longest;
    }

    /// <summary>Loads the game's scene anew and runs its first frame.</summary>
    public static void Load(GameEngine engine)
    {
        engine.Scenes.Load("Scene");
        engine.Step(0);
    }
}
