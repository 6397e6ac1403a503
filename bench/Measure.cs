using System.Diagnostics;

namespace Drelan.Kesh.Bench;

/// <summary>Runs something often enough to be warm, and gives the median of the second half.</summary>
internal static class Measure
{
    /// <summary>All that is asked is whether everything works. The figures mean nothing then.</summary>
    public static bool IsTrial { get; set; }

    /// <summary>So many runs, frames or things; in a trial, two.</summary>
    public static int Many(int count) => IsTrial ? 2 : count;

    /// <summary>So long; in a trial, a moment.</summary>
    public static double Seconds(double seconds) => IsTrial ? 0.05 : seconds;

    public static double Milliseconds(Action action, int runs = 200) => Median(runs, () =>
    {
        var start = Stopwatch.GetTimestamp();
        action();
        return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
    });

    /// <summary>What the action allocates on this thread, in bytes.</summary>
    public static double Allocation(Action action, int runs = 200) => Median(runs, () =>
    {
        var before = GC.GetAllocatedBytesForCurrentThread();
        action();
        return GC.GetAllocatedBytesForCurrentThread() - before;
    });

    private static double Median(int runs, Func<double> measure)
    {
        var values = Enumerable.Range(0, Many(runs)).Select(_ => measure()).ToArray();
        values = [.. values.Skip(values.Length / 2).Order()];
        return values[values.Length / 2];
    }
}
