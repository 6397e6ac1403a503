namespace Drelan.Rooms;

/// <summary>
/// How much a guest may add to the world of his host for good. It belongs to his way into the room and stays with it: nobody can do
/// more by coming again under another name.
/// </summary>
/// <param name="atOnce">Records. After that, he may add no more than several of the fastest builders do.</param>
public sealed class GuestLine(int atOnce, double now)
{
    private const double RecordsPerSecond = 5;

    /// <summary>A record that is larger counts as several.</summary>
    private const double BytesOfRecord = 256;

    private Allowance records = new(RecordsPerSecond, atOnce / RecordsPerSecond, now, held: atOnce / RecordsPerSecond);

    public bool MayAdd(int count, double now, long bytes = 0) => records.Take(count + bytes / BytesOfRecord, now);
}

/// <summary>The ways into one room. Whoever comes takes the one that nobody has used for longest.</summary>
public sealed class GuestLines(int atOnce)
{
    private readonly Queue<GuestLine> free = new();

    public GuestLine Take(double now) => free.TryDequeue(out var line) ? line : new(atOnce, now);

    public void Leave(GuestLine line) => free.Enqueue(line);
}
