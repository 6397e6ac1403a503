namespace Drelan.Rooms;

/// <summary>
/// Limits how much a guest may add to the host's world for good. It belongs to a place in the room and not to a player, so that coming back
/// under another name does not allow more.
/// </summary>
/// <param name="atOnce">
/// How many records may be added at once. After that, the limit is a rate that is enough for several fast builders.
/// </param>
public sealed class GuestQuota(int atOnce, double now)
{
    private const double RecordsPerSecond = 5;

    /// <summary>Size in bytes that counts as one more record, so that a large record counts as several.</summary>
    private const double BytesOfRecord = 256;

    private RateLimiter records = new(RecordsPerSecond, atOnce / RecordsPerSecond, now, held: atOnce / RecordsPerSecond);

    public bool MayAdd(int count, double now, long bytes = 0) => records.Take(count + bytes / BytesOfRecord, now);
}

/// <summary>The quotas of one room. A player who joins gets the one that has been unused for longest.</summary>
public sealed class GuestQuotas(int atOnce)
{
    private readonly Queue<GuestQuota> free = new();

    public GuestQuota Take(double now) => free.TryDequeue(out var quota) ? quota : new(atOnce, now);

    public void Leave(GuestQuota quota) => free.Enqueue(quota);
}
