namespace Drelan.Rooms;

/// <summary>An amount that refills over time and is used up by messages, to limit how much somebody can send.</summary>
/// <param name="held">
/// How many seconds' worth is available at first. Small for connections, or opening many new ones would allow more than waiting.
/// </param>
internal struct RateLimiter(double perSecond, double burst, double now, double held = 2)
{
    private double left = perSecond * Math.Min(burst, held);
    private double filledAt = now;

    public bool Take(double amount, double now)
    {
        if (double.IsInfinity(perSecond))
            return true;
        left = Math.Min(perSecond * burst, left + (now - filledAt) * perSecond);
        filledAt = now;
        if (left < amount)
            return false;
        left -= amount;
        return true;
    }
}
