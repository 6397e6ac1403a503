using System.Diagnostics;

namespace Drelan.Kesh.Bench;

/// <summary>Runs something often enough to be warm, and returns the median of the second half of the runs.</summary>
internal static class Measure
{
    /// <summary>Whether the benchmarks only have to show that they work. Their figures mean nothing then.</summary>
    public static bool IsTrial { get; set; }

    /// <summary>Returns how many runs, frames or things to use: the given count, or 2 in a trial.</summary>
    public static int Many(int count) => IsTrial ? 2 : count;

    /// <summary>Returns how long to measure: the given time, or only a moment in a trial.</summary>
    public static double Seconds(double seconds) => IsTrial ? 0.05 : seconds;

    public static double Milliseconds(Action action, int runs = 200) => Median(runs, () =>
    {
        var start = Stopwatch.GetTimestamp();
        action();
        return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
    });

    /// <summary>Returns the bytes that the action allocates on this thread.</summary>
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
