namespace Drelan.Rooms;

/// <summary>An amount that fills up with time and is used up by messages.</summary>
internal struct Allowance(double perSecond, double burst)
{
    private double left = perSecond * burst;
    private double filledAt;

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
