using System.Runtime.CompilerServices;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common;
using NSubstitute;

namespace Drelan.Kesh.Tests;

/// <summary>
/// A headless game that the test steps by hand. Disposing it fails the test if an error was logged that the test has not taken
/// out with <see cref="TakeErrors"/>.
/// </summary>
public sealed class TestGame : IDisposable
{
    private readonly List<LogEntry> entries = [];
    private int scenes;

    public TestGame(EngineOptions? options = null, Action<GameEngine>? prepare = null)
    {
        Engine = new GameEngine(options);
        GameLayers.AddTo(Engine.Layers);
        Engine.Log.Written += Note;
        using (Engine.Enter())
        {
            Mocks.Factory = type => (IBean)Substitute.For(type.IsClass ? [type] : [typeof(IBean), type], []);
            prepare?.Invoke(Engine);
        }
    }

    public GameEngine Engine { get; }

    public IReadOnlyList<LogEntry> Log
    {
        get
        {
            lock (entries)
                return [.. entries];
        }
    }

    /// <summary>
    /// Starts a game in a scene with a context, and one object with the given components. Beans that they need but that are
    /// missing are substitutes, which <see cref="Bean{T}"/> returns like all others.
    /// </summary>
    /// <param name="build">Runs inside the game before anything starts. <c>Mocks.Add</c> belongs here.</param>
    /// <param name="context">Further settings for the context of the scene.</param>
    /// <param name="options">Options of the engine.</param>
    public static TestGame WithBeans(Action<ObjectBuilder> build, Action<SceneContext>? context = null, EngineOptions? options = null)
    {
        var game = new TestGame(options);
        game.Open(scene =>
        {
            var beans = new SceneObject("Beans");
            build(new(beans));
            scene.Object(beans).Object("Context", o => o.With<SceneContext>(made =>
            {
                made.IsTestContext = true;
                made.SingletonBeanPresetObjects = [beans];
                context?.Invoke(made);
            }));
        });
        return game;
    }

    /// <summary>Starts a game that knows the scenes for self-checks, and loads the given one.</summary>
    public static TestGame SelfCheck(string? scene = null)
    {
        var game = new TestGame();
        game.Engine.Scenes.AddFrom(typeof(SceneContext).Assembly);
        game.Engine.Templates.AddFrom(typeof(SceneContext).Assembly);
        if (scene is not null)
            game.Open(scene);
        return game;
    }

    /// <summary>Loads a scene in place of the open ones, and runs its first frame, in which no time passes.</summary>
    public void Open(Action<SceneBuilder> scene)
    {
        var name = $"Test {++scenes}";
        Engine.Scenes.Register(name, scene);
        Open(name);
    }

    /// <inheritdoc cref="Open(Action{SceneBuilder})"/>
    public void Open(string scene)
    {
        In(() => Engine.Scenes.Load(scene));
        Step(seconds: 0);
    }

    /// <summary>Returns the bean of a type in the current scene. It may be a substitute.</summary>
    public T Bean<T>() where T : class => In(() => SceneContext.Instance.GetBean<T>());

    /// <summary>Runs frames of equal length. By default, a frame is as long as a physics step.</summary>
    public void Step(int frames = 1, double seconds = GameClock.PhysicsStep)
    {
        for (var i = 0; i < frames; i++)
            Engine.Step(seconds);
    }

    /// <summary>Runs frames until the condition is true. Fails the test if that takes longer than the given game time.</summary>
    /// <param name="what">What has to happen, for the message if it doesn't. By default the code of the condition.</param>
    public void Until(Func<bool> condition, double seconds = 30, [CallerArgumentExpression(nameof(condition))] string what = "")
    {
        for (var left = seconds; left > 0; left -= GameClock.PhysicsStep)
        {
            if (In(condition))
                return;
            Step();
        }
        Assert.Fail($"This has not happened within {seconds} s: {what}{Environment.NewLine}{DescribeLog()}");
    }

    /// <summary>Beans that depend on each other in a ring are never started, and only a warning in the log reports it.</summary>
    public void AssertNoBeanWaits() =>
        Assert.DoesNotContain(Log, entry => entry.Text.EndsWith("Injects loop found.", StringComparison.Ordinal));

    /// <summary>Runs code inside this game.</summary>
    public T In<T>(Func<T> code)
    {
        using (Engine.Enter())
            return code();
    }

    public void In(Action code)
    {
        using (Engine.Enter())
            code();
    }

    /// <summary>Returns the texts of all errors so far. They no longer fail the test.</summary>
    public IReadOnlyList<string> TakeErrors()
    {
        lock (entries)
        {
            var texts = entries.Where(IsError).Select(entry => entry.Text).ToArray();
            entries.RemoveAll(IsError);
            return texts;
        }
    }

    /// <summary>
    /// Returns what the game has logged, for the message of a failed test: the first errors, as they often cause the others, or the latest
    /// entries if there are no errors.
    /// </summary>
    public string DescribeLog()
    {
        const int Most = 20;
        var log = Log;
        var entries = log.Any(IsError) ? log.Where(IsError) : log.TakeLast(Most);
        return string.Join(Environment.NewLine, entries.Select(entry => $"{entry.Level}: {entry}").Distinct().Take(Most));
    }

    public void Dispose()
    {
        Engine.Dispose();
        if (Log.Any(IsError))
            Assert.Fail($"The game logged errors:{Environment.NewLine}{DescribeLog()}");
    }

    private static bool IsError(LogEntry entry) => entry.Level == LogLevel.Error;

    private void Note(LogEntry entry)
    {
        lock (entries)
            entries.Add(entry);
    }
}
