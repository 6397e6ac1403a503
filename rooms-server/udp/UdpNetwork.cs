namespace Drelan.Rooms.Udp;

/// <summary>The way to the rooms server at an address. Where none answers, a hosting game starts one for its own machine.</summary>
public sealed class UdpNetwork(RoomsAddress address) : IRoomsNetwork, IDisposable
{
    internal const string Key = "kesh rooms 1";

    /// <summary>Milliseconds without a sign of life after which somebody is gone for those who wait for him.</summary>
    internal const int LongestSilence = 6000;

    /// <summary>Milliseconds that a host's machine may sleep.</summary>
    internal const int LongestSleep = 2 * 60 * 60 * 1000;

    private UdpServer? ownServer;
    private ILink? last;

    public string? Address => address.IsThisMachine ? null : address.ToString();

    public ILink Connect(bool mayHost)
    {
        // On this machine the port is free exactly when no server runs, and nobody has to wait to learn that.
        if (address.IsThisMachine && ownServer is null && UdpServer.IsFree(address.Port))
        {
            if (!mayHost)
                return new NoLink();
            ownServer = UdpServer.Start(address.Port, everywhere: false);
        }
        if (ownServer is not null)
            return last = new OwnLine(ownServer);
        // Who hosts has nowhere else to go, and comes while his game is busiest. Guests look for a room in many regions in turn: for
        // them a server that was not there a moment ago gets less time to answer.
        var patience = mayHost ? 40 : last is { Ended.WasOpen: false } ? 2 : 8;
        return last = new UdpLink(address, patience, mayStart: mayHost);
    }

    public void Dispose() => ownServer?.Dispose();
}
