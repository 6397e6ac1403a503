using Drelan.Rooms;

namespace Drelan.Engine;

/// <summary>How a game is run. The defaults suit a test: no window, no sound, a clock moved by hand.</summary>
public sealed record EngineOptions
{
    /// <summary>Whether the game runs without window, graphics and sound device. Everything else behaves as in a normal game.</summary>
    public bool Headless { get; init; } = true;

    /// <summary>An existing window, used once <see cref="Screen.Show"/> is called. If null, the game opens its own one at once.</summary>
    public GameWindow? Window { get; init; }

    /// <summary>Whether a game with a window shows its pictures there and takes keyboard and mouse input. If not, it only draws.</summary>
    public bool IsShown { get; init; } = true;

    /// <summary>Whether a game with a window plays sound.</summary>
    public bool HasSound { get; init; } = true;

    /// <summary>The folder with the player's saves. If null, saves are only kept in memory.</summary>
    public string? SaveFolder { get; init; }

    /// <summary>Whether each frame waits for all background work started before. Meant for clocks that are advanced by hand.</summary>
    public bool WaitsForWork { get; init; } = true;

    /// <summary>Whether developer features are on, such as cheats.</summary>
    public bool DevelopmentBuild { get; init; } = true;

    /// <summary>The seed of <see cref="GameEngine.Random"/>: games with equal seeds draw equal random numbers.</summary>
    public int Seed { get; init; } = 1;

    public string Title { get; init; } = "Kesh";

    /// <summary>The picture that stands for the window in task bars. If null, the system shows one of its own.</summary>
    public Picture? Icon { get; init; }

    public int Width { get; init; } = 1280;

    public int Height { get; init; } = 720;

    /// <summary>The connection to the rooms server. If null, the game can only be played offline.</summary>
    public IRoomsNetwork? RoomsNetwork { get; init; }

    /// <summary>Receives each log entry as it is written, on the thread that wrote it.</summary>
    public Action<LogEntry>? LogSink { get; init; }

    /// <summary>
    /// Returns the device's time in UTC. If null, it starts at <see cref="StartTime"/> and passes like the game's real time.
    /// </summary>
    public Func<DateTime>? UtcNow { get; init; }

    public DateTime StartTime { get; init; } = new(2026, 6, 1, 12, 0, 0, DateTimeKind.Utc);
}
