using System.Diagnostics;

namespace Drelan.Kesh.Bench;

/// <summary>Runs something often enough to be warm, and gives the median of the second half.</summary>
internal static class Measure
{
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
        var values = Enumerable.Range(0, runs).Select(_ => measure()).Skip(runs / 2).Order().ToArray();
        return values[values.Length / 2];
    }
}
