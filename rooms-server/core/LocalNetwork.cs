namespace Drelan.Rooms;

/// <summary>A server without a network, for any number of games on one thread.</summary>
/// <param name="now">A clock in seconds that never goes back.</param>
public sealed class LocalNetwork(Func<double> now, RoomsLimits? limits = null) : IRoomsNetwork
{
    private readonly List<LocalLink> links = [];

    public RoomsServer Server { get; } = new(now, limits);

    /// <summary>Whether games can connect. Set this to false to act like a server that is down.</summary>
    public bool Reachable { get; set; } = true;

    /// <summary>All connections, in the order in which they were opened.</summary>
    public IReadOnlyList<LocalLink> Links => links;

    public ILink Connect(bool mayHost)
    {
        if (!Reachable)
            return new NoLink();
        var link = new LocalLink(Server);
        links.Add(link);
        return link;
    }
}

/// <summary>A connection that has failed because no server answered.</summary>
public sealed class NoLink : ILink
{
    public LinkEnd? Ended { get; } = new(WasOpen: false);

    public void Send(ReadOnlySpan<byte> message, bool reliable) { }

    public byte[]? Receive() => null;

    public void Dispose() { }
}
