namespace Drelan.Engine;

/// <summary>Works out what the server's clock shows, from messages that go there and back.</summary>
internal sealed class ServerClock(GameClock clock)
{
    private const double SecondsBetweenAsking = 2;

    private double ahead;
    private double bestTrip = double.MaxValue;
    private double nextAsking;

    public double Now => clock.RealTime + ahead;

    public bool IsTimeToAsk()
    {
        if (clock.RealTime < nextAsking)
            return false;
        nextAsking = clock.RealTime + SecondsBetweenAsking;
        // Clocks drift and ways change: an old measurement counts for less and less.
        bestTrip += 0.002;
        return true;
    }

    /// <summary>The first, rough setting.</summary>
    public void Set(double serverTime)
    {
        ahead = serverTime - clock.RealTime;
        bestTrip = double.MaxValue;
        nextAsking = 0;
    }

    /// <summary>The shorter the trip, the better the measurement.</summary>
    public void Measure(double asked, double serverTime)
    {
        var trip = clock.RealTime - asked;
        if (trip < 0 || trip > bestTrip)
            return;
        bestTrip = trip;
        ahead = serverTime + trip / 2 - clock.RealTime;
    }
}
