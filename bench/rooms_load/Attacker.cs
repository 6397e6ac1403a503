using System.Diagnostics;
using System.Net;
using System.Net.Sockets;
using Drelan.Rooms;
using LiteNetLib;
using LiteNetLib.Layers;

namespace Drelan.Kesh.Bench.RoomsLoad;

/// <summary>
/// An attacker from another address, who connects again each time that the server throws him out. He acts only when
/// <see cref="Advance"/> is called.
/// </summary>
internal sealed class Attacker : ILiteNetEventListener, IDisposable
{
    private static readonly IPAddress home = IPAddress.Parse("127.0.0.2");

    private readonly LiteNetManager network;
    private readonly WireWriter wire = new();
    private readonly int port;
    private long advancedAt = Stopwatch.GetTimestamp();

    /// <param name="breaksFragments">Whether messages that he sends in several pieces never become complete.</param>
    public Attacker(int port, bool breaksFragments = false)
    {
        this.port = port;
        network = new(this, breaksFragments ? new Breaker() : null) { AutoRecycle = true, DisconnectTimeout = 20_000 };
        network.StartInManualMode(home, IPAddress.IPv6Loopback, 0);
        network.Connect("127.0.0.1", port, "kesh rooms 1");
    }

    public LiteNetPeer? Line { get; private set; }

    /// <summary>Whether the server has accepted his hello.</summary>
    public bool IsGreeted { get; private set; }

    public bool IsInRoom { get; private set; }

    public void Advance()
    {
        network.PollEvents();
        var now = Stopwatch.GetTimestamp();
        network.ManualUpdate((float)Stopwatch.GetElapsedTime(advancedAt, now).TotalMilliseconds);
        advancedAt = now;
    }

    public void Greet() => Say(ToServer.Hello, hello =>
    {
        hello.Byte(Protocol.Version);
        hello.Text("us");
        hello.Block(Guid.NewGuid().ToByteArray());
        hello.Text("Mallory");
    });

    public void Create(string room) => Say(ToServer.Create, create =>
    {
        create.Text(room);
        create.Count(16);
        create.Int(0);
        create.Count(0);
    });

    public void Join(string room) => Say(ToServer.Join, join => join.Text(room));

    public void Say(ToServer kind, Action<WireWriter> write)
    {
        wire.Clear().Byte((byte)kind);
        write(wire);
        Send(wire.Written);
    }

    public void Send(ReadOnlySpan<byte> message) => Line?.Send(message, DeliveryMethod.ReliableOrdered);

    public void Dispose() => network.Stop();

    public void OnPeerConnected(LiteNetPeer peer) => Line = peer;

    public void OnPeerDisconnected(LiteNetPeer peer, DisconnectInfo disconnectInfo)
    {
        (Line, IsGreeted, IsInRoom) = (null, false, false);
        network.Connect("127.0.0.1", port, "kesh rooms 1");
    }

    public void OnNetworkReceive(LiteNetPeer peer, NetPacketReader reader, DeliveryMethod deliveryMethod)
    {
        var message = Packing.Unpack(reader.GetRemainingBytesSegment());
        IsGreeted |= message[0] == (byte)ToClient.Welcome;
        IsInRoom |= message[0] == (byte)ToClient.Joined;
    }

    public void OnConnectionRequest(LiteConnectionRequest request) => request.Reject();

    public void OnNetworkError(IPEndPoint endPoint, SocketError socketError) { }

    public void OnNetworkLatencyUpdate(LiteNetPeer peer, int latency) { }

    public void OnNetworkReceiveUnconnected(IPEndPoint remoteEndPoint, NetPacketReader reader, UnconnectedMessageType messageType) { }

    /// <summary>Claims in each fragment that its message has thousands of fragments.</summary>
    private sealed class Breaker() : PacketLayerBase(0)
    {
        private const byte IsFragment = 0x80;
        private const int PartAt = 6;

        public override void ProcessInboundPacket(ref IPEndPoint endPoint, ref byte[] data, ref int length) { }

        public override void ProcessOutBoundPacket(ref IPEndPoint endPoint, ref byte[] data, ref int offset, ref int length)
        {
            if ((data[offset] & IsFragment) == 0 || length < 100)
                return;
            BitConverter.TryWriteBytes(data.AsSpan(offset + PartAt), (ushort)0);
            BitConverter.TryWriteBytes(data.AsSpan(offset + PartAt + 2), (ushort)4000);
        }
    }
}
