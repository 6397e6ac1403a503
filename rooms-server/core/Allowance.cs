namespace Drelan.Rooms;

/// <summary>An amount that fills up with time and is used up by messages. It begins low, or a new line would be worth more than waiting.</summary>
internal struct Allowance(double perSecond, double burst, double now)
{
    private double left = perSecond * Math.Min(burst, 2);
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
