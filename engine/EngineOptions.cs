using Drelan.Rooms;

namespace Drelan.Engine;

/// <summary>How a game is run. The defaults suit a test: no window, no sound, a clock moved by hand.</summary>
public sealed record EngineOptions
{
    /// <summary>No window, no graphics and no sound device. All else behaves the same.</summary>
    public bool Headless { get; init; } = true;

    /// <summary>The window to play in once <see cref="Screen.Show"/> is called; without one, the game opens its own at once.</summary>
    public GameWindow? Window { get; init; }

    /// <summary>Whether a game with a window shows its pictures there and is played with its keys. Otherwise it only draws.</summary>
    public bool IsShown { get; init; } = true;

    /// <summary>Whether a game with a window is heard.</summary>
    public bool HasSound { get; init; } = true;

    /// <summary>The folder this player's saves live in; none keeps them in memory.</summary>
    public string? SaveFolder { get; init; }

    /// <summary>
    /// Whether each frame waits for all work on other threads that was begun before it. Right for a clock moved by hand.
    /// </summary>
    public bool WaitsForWork { get; init; } = true;

    /// <summary>A game for its makers, who want more help than players.</summary>
    public bool DevelopmentBuild { get; init; } = true;

    /// <summary>Games of the same seed draw the same chances.</summary>
    public int Seed { get; init; } = 1;

    public string Title { get; init; } = "Kesh";

    public int Width { get; init; } = 1280;

    public int Height { get; init; } = 720;

    /// <summary>The way to the rooms server; without one, the game can only be played offline.</summary>
    public IRoomsNetwork? RoomsNetwork { get; init; }

    /// <summary>Receives every line of the log as it is written.</summary>
    public Action<LogEntry>? LogSink { get; init; }

    /// <summary>The device's clock in UTC; none runs from <see cref="StartTime"/> with the game's own real time.</summary>
    public Func<DateTime>? UtcNow { get; init; }

    public DateTime StartTime { get; init; } = new(2026, 6, 1, 12, 0, 0, DateTimeKind.Utc);
}
