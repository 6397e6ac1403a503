namespace Drelan.Kesh.Global.RequestManager;

/// <summary>Lets ten requests a minute through. It counts on a clock that nobody can set.</summary>
internal sealed class RequestSpamChecker(TimeProvider clock)
{
    private const double RequestStatsPeriodMinutes = 1;
    private const int MaxRequestCountPerPeriod = 10;

    private readonly Queue<long> requestStats = new();

    /// <summary>Counts a request that is about to be sent; false when it must not be.</summary>
    public bool TrySend()
    {
        while (requestStats.TryPeek(out var sent) && clock.GetElapsedTime(sent).TotalMinutes > RequestStatsPeriodMinutes)
            requestStats.Dequeue();
        if (requestStats.Count >= MaxRequestCountPerPeriod)
            return false;
        requestStats.Enqueue(clock.GetTimestamp());
        return true;
    }
}
