using System.Diagnostics;

namespace Drelan.Engine;

/// <summary>The parts of a frame on the game's main thread.</summary>
public enum FramePart
{
    Game,
    Physics,
    Animation,
    Drawing,

    /// <summary>Showing the picture, including the wait for the display and for the frame rate limit.</summary>
    Showing,
}

/// <summary>Measures how many milliseconds each part of the last frame took on the main thread.</summary>
public sealed class FrameTimings
{
    private readonly double[] spent = new double[Enum.GetValues<FramePart>().Length];
    private long since;

    public double this[FramePart part] => spent[(int)part];

    internal void Begin()
    {
        Array.Clear(spent);
        since = Stopwatch.GetTimestamp();
    }

    /// <summary>Adds the time since the last call to this part.</summary>
    internal void Add(FramePart part)
    {
        var now = Stopwatch.GetTimestamp();
        spent[(int)part] += Stopwatch.GetElapsedTime(since, now).TotalMilliseconds;
        since = now;
    }
}
