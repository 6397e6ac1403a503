using System.Diagnostics;
using System.Net;
using System.Net.Sockets;
using System.Text;
using LiteNetLib;

namespace Drelan.Rooms.Udp;

/// <summary>The rooms server on a UDP port. It works on threads of its own until it is disposed.</summary>
public sealed class UdpServer : IDisposable
{
    /// <summary>What goes to one player within this many milliseconds shares its datagrams, which are what costs most.</summary>
    private const int MillisecondsTogether = 2;

    /// <summary>Of one message: some 5 MB, compressed.</summary>
    private const ushort MostFragments = 4000;

    private readonly RoomsServer rooms;
    private readonly LiteNetManager network;
    private readonly Lock gate = new();
    private readonly Timer timer;

    private UdpServer(RoomsLimits? limits)
    {
        var clock = Stopwatch.StartNew();
        rooms = new(() => clock.Elapsed.TotalSeconds, limits);
        network = new(new Listener(this))
        {
            AutoRecycle = true,
            UnsyncedEvents = true,
            UpdateTime = MillisecondsTogether,
            PingInterval = 1000,
            DisconnectTimeout = 6000,
            MaxFragmentsCount = MostFragments,
        };
        timer = new(_ => Tick(), null, 1000, 1000);
    }

    /// <summary>Told of what went wrong with a player. Comes on any thread.</summary>
    public event Action<string>? Complained
    {
        add => rooms.Complained += value;
        remove => rooms.Complained -= value;
    }

    public int Port => network.LocalPort;

    /// <summary>Begins to listen; none when the port is taken, as a rule by another server.</summary>
    /// <param name="everywhere">For players on other machines too, not on this one alone.</param>
    /// <param name="port">0 takes any that is free.</param>
    public static UdpServer? Start(int port, bool everywhere, RoomsLimits? limits = null)
    {
        if (port != 0 && !IsFree(port))
            return null;
        var server = new UdpServer(limits);
        var address = everywhere ? IPAddress.Any : IPAddress.Loopback;
        if (server.network.Start(address, everywhere ? IPAddress.IPv6Any : IPAddress.IPv6Loopback, port))
            return server;
        server.Dispose();
        return null;
    }

    /// <summary>Whether nobody on this machine listens on the port.</summary>
    public static bool IsFree(int port)
    {
        using var probe = new Socket(AddressFamily.InterNetwork, SocketType.Dgram, ProtocolType.Udp);
        try
        {
            probe.Bind(new IPEndPoint(IPAddress.Loopback, port));
            return true;
        }
        catch (SocketException)
        {
            return false;
        }
    }

    /// <summary>Rooms, players and messages so far.</summary>
    public (int Rooms, int Players, long Messages) Count()
    {
        lock (gate)
            return (rooms.Rooms, rooms.Players, rooms.Messages);
    }

    public void Dispose()
    {
        timer.Dispose();
        network.Stop(sendDisconnectMessages: true);
    }

    private void Tick()
    {
        lock (gate)
            rooms.Tick();
    }

    private sealed class Peer(LiteNetPeer peer) : IPeer
    {
        private readonly int largestSingle = peer.GetMaxSinglePacketSize(DeliveryMethod.Unreliable);

        public string Address { get; } = IPAddress.IsLoopback(peer.Address) ? "" : Convert.ToHexString(HouseOf(peer.Address));

        public int Waiting => peer.GetPacketsCountInReliableQueue(ordered: true);

        public void Send(ReadOnlySpan<byte> message, bool reliable) =>
            peer.Send(message, reliable || message.Length > largestSingle ? DeliveryMethod.ReliableOrdered : DeliveryMethod.Unreliable);

        public void Close(string reason) => peer.NetManager.DisconnectPeer(peer, Encoding.UTF8.GetBytes(reason));

        /// <summary>Of the longer addresses, everybody has as many as he likes: their first half tells one from another.</summary>
        private static ReadOnlySpan<byte> HouseOf(IPAddress address)
        {
            var bytes = (address.IsIPv4MappedToIPv6 ? address.MapToIPv4() : address).GetAddressBytes();
            return bytes.AsSpan(0, Math.Min(bytes.Length, 8));
        }
    }

    private sealed class Listener(UdpServer server) : ILiteNetEventListener
    {
        public void OnConnectionRequest(LiteConnectionRequest request) => request.AcceptIfKey(UdpNetwork.Key);

        public void OnPeerConnected(LiteNetPeer peer)
        {
            lock (server.gate)
                peer.Tag = server.rooms.Connect(new Peer(peer));
            if (peer.Tag is null)
                server.network.DisconnectPeer(peer, "The server is full."u8);
        }

        public void OnPeerDisconnected(LiteNetPeer peer, DisconnectInfo disconnectInfo)
        {
            if (peer.Tag is not Session session)
                return;
            lock (server.gate)
                server.rooms.Disconnect(session);
        }

        public void OnNetworkReceive(LiteNetPeer peer, NetPacketReader reader, DeliveryMethod deliveryMethod)
        {
            if (peer.Tag is not Session session)
                return;
            lock (server.gate)
                server.rooms.Receive(session, reader.GetRemainingBytesSegment());
        }

        public void OnNetworkError(IPEndPoint endPoint, SocketError socketError) { }

        public void OnNetworkLatencyUpdate(LiteNetPeer peer, int latency) { }

        public void OnNetworkReceiveUnconnected(IPEndPoint remoteEndPoint, NetPacketReader reader, UnconnectedMessageType messageType) { }
    }
}
