using System.Collections.Concurrent;
using System.Net;
using System.Net.Sockets;
using System.Text;
using LiteNetLib;

namespace Drelan.Rooms.Udp;

/// <summary>A game's connection to a server over UDP. Its own threads keep it alive, however busy the game is.</summary>
internal sealed class UdpLink : ILink, ILiteNetEventListener
{
    private readonly ConcurrentQueue<byte[]> arrived = new();
    private readonly List<byte[]> early = [];
    private readonly Lock gate = new();
    private readonly LiteNetManager network;
    private LiteNetPeer? peer;

    /// <summary>How many addresses are still being tried. A host name can have several, and some may be unreachable.</summary>
    private int waysLeft;
    private volatile LinkEnd? ended;
    private long endedAt;

    /// <param name="patience">How many times to try to connect, a quarter of a second apart.</param>
    /// <param name="mayStart">Whether the server may be about to start. If so, an unreachable port does not end the attempt.</param>
    public UdpLink(RoomsAddress address, int patience, bool mayStart)
    {
        network = new(this)
        {
            AutoRecycle = true,
            UnsyncedEvents = true,
            UpdateTime = 2,
            DisconnectTimeout = 6000,
            ReconnectDelay = 250,
            MaxConnectAttempts = patience,
            DisconnectOnUnreachable = !mayStart,
        };
        try
        {
            network.Start();
            var ways = Dns.GetHostAddresses(address.Host);
            waysLeft = ways.Length;
            foreach (var way in ways)
                network.Connect(new IPEndPoint(way, address.Port), UdpNetwork.Key);
        }
        catch (Exception exception) when (exception is SocketException or ArgumentException or InvalidOperationException)
        {
            // The host name is unknown or invalid.
            End(new(WasOpen: false));
        }
    }

    public LinkEnd? Ended => arrived.IsEmpty ? ended : null;

    /// <summary>Whether no server has answered, and the attempt ended less than half a second ago.</summary>
    public bool HasJustFailed => ended is { WasOpen: false } && Environment.TickCount64 - endedAt < 500;

    public void Send(ReadOnlySpan<byte> message, bool reliable)
    {
        lock (gate)
            if (peer is null)
            {
                if (reliable && ended is null)
                    early.Add(message.ToArray());
                return;
            }
        Send(peer, message, reliable);
    }

    public byte[]? Receive() => arrived.TryDequeue(out var message) ? message : null;

    public void Dispose()
    {
        // Tells the server at once, even if the game ends right after this call. The threads take longer to stop, so do that in the
        // background.
        network.DisconnectAll();
        Task.Run(() => network.Stop(sendDisconnectMessages: false));
    }

    public void OnPeerConnected(LiteNetPeer peer)
    {
        lock (gate)
        {
            if (this.peer is not null)
            {
                network.DisconnectPeer(peer);
                return;
            }
            foreach (var message in early)
                Send(peer, message, reliable: true);
            early.Clear();
            this.peer = peer;
        }
        network.DisconnectOnUnreachable = true;
    }

    public void OnPeerDisconnected(LiteNetPeer peer, DisconnectInfo disconnectInfo)
    {
        lock (gate)
            if (this.peer is null ? --waysLeft > 0 : this.peer != peer)
                return;
        var reason = disconnectInfo.AdditionalData is { AvailableBytes: > 0 and < 500 } data
            ? Encoding.UTF8.GetString(data.GetRemainingBytesSegment())
            : "";
        End(new(WasOpen: this.peer is not null, reason));
    }

    public void OnNetworkReceive(LiteNetPeer peer, NetPacketReader reader, DeliveryMethod deliveryMethod) =>
        arrived.Enqueue(reader.GetRemainingBytesSegment().ToArray());

    public void OnConnectionRequest(LiteConnectionRequest request) => request.RejectForce();

    public void OnNetworkError(IPEndPoint endPoint, SocketError socketError) { }

    public void OnNetworkLatencyUpdate(LiteNetPeer peer, int latency) { }

    public void OnNetworkReceiveUnconnected(IPEndPoint remoteEndPoint, NetPacketReader reader, UnconnectedMessageType messageType) { }

    private void End(LinkEnd end)
    {
        if (ended is not null)
            return;
        endedAt = Environment.TickCount64;
        ended = end;
    }

    private static void Send(LiteNetPeer peer, ReadOnlySpan<byte> message, bool reliable)
    {
        var fits = message.Length <= peer.GetMaxSinglePacketSize(DeliveryMethod.Unreliable);
        peer.Send(message, reliable || !fits ? DeliveryMethod.ReliableOrdered : DeliveryMethod.Unreliable);
    }
}
