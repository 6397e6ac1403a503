using System.Diagnostics;

namespace Drelan.Engine;

/// <summary>What the game's own thread does in a frame.</summary>
public enum FramePart
{
    Game,
    Physics,
    Animation,
    Drawing,

    /// <summary>Until the picture is shown, which others may still be busy with.</summary>
    Showing,
}

/// <summary>Milliseconds that each part of the last frame took.</summary>
public sealed class FrameWork
{
    private readonly double[] spent = new double[Enum.GetValues<FramePart>().Length];
    private long since;

    public double this[FramePart part] => spent[(int)part];

    internal void Begin()
    {
        Array.Clear(spent);
        since = Stopwatch.GetTimestamp();
    }

    /// <summary>All since the last call was that.</summary>
    internal void Was(FramePart part)
    {
        var now = Stopwatch.GetTimestamp();
        spent[(int)part] += Stopwatch.GetElapsedTime(since, now).TotalMilliseconds;
        since = now;
    }
}
