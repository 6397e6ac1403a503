namespace Drelan.Rooms;

/// <summary>
/// Limits what all games at one network address send together. Opening more connections does not allow more than a few players could send.
/// </summary>
internal sealed class AddressLimits(RoomsLimits limits, double now)
{
    private const int Players = 4;

    private RateLimiter messages = new(limits.MessagesPerSecond * Players, limits.Burst, now);
    private RateLimiter bytes = new(limits.BytesPerSecond * Players, limits.Burst, now);

    private double lastSent = now;

    public int Sessions { get; set; }

    public bool IsRested(double now) => now - lastSent > limits.Burst;

    public bool MaySend(double length, double now)
    {
        lastSent = now;
        return messages.Take(1, now) && bytes.Take(length, now);
    }
}
