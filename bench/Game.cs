namespace Drelan.Kesh.Bench;

/// <summary>Headless games to measure. An error in the log ends the run: its figures would mean nothing.</summary>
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

    /// <summary>Loads the game's scene anew and runs its first frame.</summary>
    public static void Load(GameEngine engine)
    {
        engine.Scenes.Load("Scene");
        engine.Step(0);
    }
}
