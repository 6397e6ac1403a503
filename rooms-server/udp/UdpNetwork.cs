namespace Drelan.Rooms.Udp;

/// <summary>
/// Connects games to the rooms server at an address. If that is this machine and no server runs here, a game that hosts starts one.
/// </summary>
public sealed class UdpNetwork(RoomsAddress address) : IRoomsNetwork, IDisposable
{
    internal const string Key = "kesh rooms 1";

    private UdpServer? ownServer;
    private UdpLink? last;

    public string? Address => address.IsThisMachine ? null : address.ToString();

    public ILink Connect(bool mayHost)
    {
        // On this machine, a free port means that no server runs, so nobody has to wait for an answer.
        if (address.IsThisMachine && ownServer is null && UdpServer.IsFree(address.Port))
        {
            if (!mayHost)
                return new NoLink();
            ownServer = UdpServer.Start(address.Port, everywhere: false);
        }
        if (ownServer is not null)
            return new InProcessLink(ownServer);
        // A host has no other server to try, and connects while his game is busiest: give him 10 seconds. Guests look for a room in many
        // regions in turn: give them 2, and half a second if the server has just failed to answer. After a pause, they get 2 again, as
        // the answer of a distant server takes longer.
        var patience = mayHost ? 40 : last is { HasJustFailed: true } ? 2 : 8;
        return last = new UdpLink(address, patience, mayStart: mayHost);
    }

    public void Dispose() => ownServer?.Dispose();
}
