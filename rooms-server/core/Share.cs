namespace Drelan.Rooms;

/// <summary>How much one player has stored in a table or a log.</summary>
internal readonly record struct Share(long Bytes, int Entries)
{
    public static Share operator +(Share a, Share b) => new(a.Bytes + b.Bytes, a.Entries + b.Entries);
}

/// <summary>The shares of all players, by actor number.</summary>
internal sealed class Shares
{
    private readonly Dictionary<int, Share> shares = [];

    public Share this[int actor] => shares.GetValueOrDefault(actor);

    public void Add(int actor, long bytes) => Change(actor, new(bytes, 1));

    public void Remove(int actor, long bytes) => Change(actor, new(-bytes, -1));

    private void Change(int actor, Share by)
    {
        if (this[actor] + by is { Entries: > 0 } share)
            shares[actor] = share;
        else
            shares.Remove(actor);
    }
}
