using System.Text;

namespace Drelan.Kesh.Tests;

/// <summary>
/// One headless game stepped by hand. Disposing it fails the test when an error was logged that the test has not taken
/// out with <see cref="TakeErrors"/>.
/// </summary>
public sealed class TestGame : IDisposable
{
    private readonly List<LogEntry> entries = [];

    public TestGame(EngineOptions? options = null, Action<GameEngine>? prepare = null)
    {
        Engine = new GameEngine(options);
        Engine.Log.Written += Note;
        using (Engine.Enter())
            prepare?.Invoke(Engine);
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
