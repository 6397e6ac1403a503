using System.Text;
using Drelan.Bindwell.Core;
using NSubstitute;

namespace Drelan.Kesh.Tests;

/// <summary>
/// One headless game stepped by hand. Disposing it fails the test when an error was logged that the test has not taken
/// out with <see cref="TakeErrors"/>.
/// </summary>
public sealed class TestGame : IDisposable
{
    private readonly List<LogEntry> entries = [];
    private int scenes;

    public TestGame(EngineOptions? options = null, Action<GameEngine>? prepare = null)
    {
        Engine = new GameEngine(options);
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
    /// A game in a scene with a context and one object that carries these components. Beans they need and that are not among
    /// them are substitutes; <see cref="Bean{T}"/> hands them out like all others.
    /// </summary>
    /// <param name="build">Runs inside the game, before anything starts: the place for <c>Mocks.Add</c>.</param>
    /// <param name="context">Further settings of the scene's context.</param>
    /// <param name="options">How the game is run.</param>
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

    /// <summary>A game that knows the self-check scenes, and is in the one that is named.</summary>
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

    /// <summary>The bean of that type in the current scene, which may be a substitute.</summary>
    public T Bean<T>() where T : class => In(() => SceneContext.Instance.GetBean<T>());

    /// <summary>Runs frames of equal length, one of a physics step unless said otherwise.</summary>
    public void Step(int frames = 1, double seconds = GameClock.PhysicsStep)
    {
        for (var i = 0; i < frames; i++)
            Engine.Step(seconds);
    }

    /// <summary>Runs until the condition holds, and fails the test when it does not within that game time.</summary>
    public void Until(Func<bool> condition, double seconds = 30, string? what = null)
    {
        for (var left = seconds; left > 0; left -= GameClock.PhysicsStep)
        {
            if (In(condition))
                return;
            Step();
        }
        Assert.Fail($"{what ?? "The condition"} did not come true within {seconds} s.{Environment.NewLine}{Describe(Log)}");
    }

    /// <summary>Beans that wait for each other in a ring are never started, and nothing but a warning says so.</summary>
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

    /// <summary>The texts of all errors so far, which no longer fail the test.</summary>
    public IReadOnlyList<string> TakeErrors()
    {
        lock (entries)
        {
            var texts = entries.Where(IsError).Select(entry => entry.Text).ToArray();
            entries.RemoveAll(IsError);
            return texts;
        }
    }

    public void Dispose()
    {
        Engine.Dispose();
        var errors = Log.Where(IsError).ToArray();
        if (errors.Length > 0)
            Assert.Fail($"The game logged errors:{Environment.NewLine}{Describe(errors)}");
    }

    private static bool IsError(LogEntry entry) => entry.Level == LogLevel.Error;

    private static string Describe(IEnumerable<LogEntry> entries) =>
        entries.TakeLast(20).Aggregate(new StringBuilder(), (text, entry) => text.AppendLine($"{entry.Level}: {entry}")).ToString();

    private void Note(LogEntry entry)
    {
        lock (entries)
            entries.Add(entry);
    }
}
