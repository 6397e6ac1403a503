namespace Drelan.Rooms;

/// <summary>A server without a network, for any number of games on one thread.</summary>
/// <param name="now">See <see cref="RoomsServer"/>.</param>
public sealed class LocalNetwork(Func<double> now, RoomsLimits? limits = null) : IRoomsNetwork
{
    private readonly List<LocalLink> links = [];

    public RoomsServer Server { get; } = new(now, limits);

    /// <summary>While it is off, nobody reaches the server.</summary>
    public bool Reachable { get; set; } = true;

    /// <summary>All lines, in the order in which they were opened.</summary>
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

/// <summary>A line to nowhere.</summary>
public sealed class NoLink : ILink
{
    public LinkEnd? Ended { get; } = new(WasOpen: false);

    public void Send(ReadOnlySpan<byte> message, bool reliable) { }

    public byte[]? Receive() => null;

    public void Dispose() { }
}
