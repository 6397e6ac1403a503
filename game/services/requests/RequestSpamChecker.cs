namespace Drelan.Kesh.Global.RequestManager;

/// <summary>Allows ten requests per minute. Measures with a clock that does not depend on the system time.</summary>
internal sealed class RequestSpamChecker(TimeProvider clock)
{
    private const double RequestStatsPeriodMinutes = 1;
    private const int MaxRequestCountPerPeriod = 10;

    private readonly Queue<long> requestStats = new();

    /// <summary>Counts a request that is about to be sent. Returns false if there have been too many.</summary>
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
