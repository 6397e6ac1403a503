using System.Diagnostics;
using System.Net;
using System.Net.Sockets;
using System.Text;
using LiteNetLib;

namespace Drelan.Rooms.Udp;

/// <summary>The rooms server on a UDP port. Runs on threads of its own until it is disposed.</summary>
public sealed class UdpServer : IDisposable
{
    /// <summary>
    /// Messages to one player within this many milliseconds share datagrams, as sending many datagrams is what costs most.
    /// </summary>
    private const int MillisecondsTogether = 2;

    /// <summary>
    /// How many datagrams one message may take: some 6 MB, compressed. A new player gets the whole room in one message, and guests can fill
    /// 4 MB of a room with data that can't be compressed.
    /// </summary>
    private const ushort MostFragments = 6000;

    private readonly RoomsServer rooms;
    private readonly LiteNetManager network;
    private readonly Lock gate = new();
    private readonly Timer timer;

    /// <summary>
    /// Silences the network library. It would write a line to the console for each unreadable packet, and anybody can send those.
    /// </summary>
    static UdpServer() => NetDebug.Logger = new Silence();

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

    /// <summary>Called when something went wrong with a player, on any thread.</summary>
    public event Action<string>? Complained
    {
        add => rooms.Complained += value;
        remove => rooms.Complained -= value;
    }

    public int Port => network.LocalPort;

    /// <summary>Starts a server. Returns null if the port is taken, usually by another server.</summary>
    /// <param name="everywhere">Whether players on other machines can connect too.</param>
    /// <param name="port">0 takes any free port.</param>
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

    /// <summary>How many rooms and players there are, and how many messages have arrived so far.</summary>
    public (int Rooms, int Players, long Messages) Count()
    {
        lock (gate)
            return (rooms.Rooms, rooms.Players, rooms.Messages);
    }

    /// <summary>Adds a game, however it is connected. Returns null if there is no space for it.</summary>
    internal Session? Connect(IPeer peer)
    {
        lock (gate)
            return rooms.Connect(peer);
    }

    internal void Disconnect(Session session)
    {
        lock (gate)
            rooms.Disconnect(session);
    }

    /// <param name="message">The bytes are valid only during the call.</param>
    /// <param name="waiting">Holds the messages of this game that have to wait while a large one is being unpacked.</param>
    internal void Receive(Session session, ArraySegment<byte> message, SerialWorkQueue waiting)
    {
        lock (gate)
            if (!rooms.MayReceive(session, message))
                return;
        if (waiting.Count == 0 && Packing.UnpackedLength(message) < Packing.Large)
        {
            Handle(session, message);
            return;
        }
        var copy = message.ToArray();
        waiting.Add(() => Handle(session, Unpack(copy)));
    }

    public void Dispose()
    {
        timer.Dispose();
        network.Stop(sendDisconnectMessages: true);
    }

    /// <summary>Returns an empty message if this one is damaged. The server then rejects it.</summary>
    private static ArraySegment<byte> Unpack(byte[] message)
    {
        try
        {
            return Packing.Unpack(message);
        }
        catch (WireException)
        {
            return new([]);
        }
    }

    private void Handle(Session session, ArraySegment<byte> message)
    {
        lock (gate)
            rooms.Handle(session, message);
    }

    private void Tick()
    {
        lock (gate)
            rooms.Tick();
    }

    private sealed class Silence : INetLogger
    {
        public void WriteNet(NetLogLevel level, string str, params object[] args) { }
    }

    private sealed class Peer(LiteNetPeer peer) : IPeer
    {
        private readonly int largestSingle = peer.GetMaxSinglePacketSize(DeliveryMethod.Unreliable);
        private readonly SerialWorkQueue toGame = new();

        /// <summary>Null if there was no space for this game.</summary>
        public Session? Session { get; set; }

        /// <summary>Messages from the game that have to wait while a large one is being unpacked.</summary>
        public SerialWorkQueue FromGame { get; } = new();

        public string Address { get; } = peer.Address.Equals(IPAddress.Loopback) || peer.Address.Equals(IPAddress.IPv6Loopback)
            ? "" : Convert.ToHexString(HouseOf(peer.Address));

        public int Waiting => peer.GetPacketsCountInReliableQueue(ordered: true) + toGame.Count;

        public void Send(ReadOnlySpan<byte> message, bool reliable)
        {
            if (toGame.Count == 0)
            {
                SendNow(message, reliable);
                return;
            }
            var copy = message.ToArray();
            toGame.Add(() => SendNow(copy, reliable));
        }

        public void SendLarge(Lazy<byte[]> message) => toGame.Add(() => SendNow(message.Value, reliable: true));

        public void Close(string reason) => peer.NetManager.DisconnectPeer(peer, Encoding.UTF8.GetBytes(reason));

        private void SendNow(ReadOnlySpan<byte> message, bool reliable)
        {
            try
            {
                peer.Send(message, reliable || message.Length > largestSingle ? DeliveryMethod.ReliableOrdered : DeliveryMethod.Unreliable);
            }
            catch (TooBigPacketException)
            {
                // Without this message, the game would wait forever.
                Close("The room is too large.");
            }
        }

        /// <summary>
        /// The part of an address that identifies a household. With IPv6, everybody has countless addresses, but their first half is the
        /// same.
        /// </summary>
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
            var line = new Peer(peer);
            peer.Tag = line;
            line.Session = server.Connect(line);
            if (line.Session is null)
                server.network.DisconnectPeer(peer, "The server is full."u8);
        }

        public void OnPeerDisconnected(LiteNetPeer peer, DisconnectInfo disconnectInfo)
        {
            if (peer.Tag is Peer { Session: { } session })
                server.Disconnect(session);
        }

        public void OnNetworkReceive(LiteNetPeer peer, NetPacketReader reader, DeliveryMethod deliveryMethod)
        {
            if (peer.Tag is Peer { Session: { } session } line)
                server.Receive(session, reader.GetRemainingBytesSegment(), line.FromGame);
        }

        public void OnNetworkError(IPEndPoint endPoint, SocketError socketError) { }

        public void OnNetworkLatencyUpdate(LiteNetPeer peer, int latency) { }

        public void OnNetworkReceiveUnconnected(IPEndPoint remoteEndPoint, NetPacketReader reader, UnconnectedMessageType messageType) { }
    }
}
