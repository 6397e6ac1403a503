namespace Drelan.Engine;

/// <summary>Estimates the time on the server's clock from the round trips of messages.</summary>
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
        // Clocks drift and routes change: accept slightly slower trips as time passes, so that new measurements replace old ones.
        bestTrip += 0.002;
        return true;
    }

    /// <summary>Sets the clock roughly, without knowing how long the server's message took.</summary>
    public void Set(double serverTime)
    {
        ahead = serverTime - clock.RealTime;
        bestTrip = double.MaxValue;
        nextAsking = 0;
    }

    /// <summary>Corrects the clock from one round trip. Trips slower than the best one are ignored, as they measure less exactly.</summary>
    public void Measure(double asked, double serverTime)
    {
        var trip = clock.RealTime - asked;
        if (trip < 0 || trip > bestTrip)
            return;
        bestTrip = trip;
        ahead = serverTime + trip / 2 - clock.RealTime;
    }
}
