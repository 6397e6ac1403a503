using System.Diagnostics;
using System.Net;
using System.Net.Sockets;
using Drelan.Rooms;
using LiteNetLib;

namespace Drelan.Kesh.Bench.RoomsLoad;

/// <summary>A player who only sends states, and measures the delay of those that arrive.</summary>
internal sealed class Player : ILiteNetEventListener, IDisposable
{
    private const int StateBytes = 60;

    private readonly LiteNetManager network;
    private readonly WireWriter wire = new();
    private readonly List<double> delays;
    private readonly string? room;
    private readonly int group;
    private LiteNetPeer? peer;
    private long ownObject;

    /// <param name="delays">Gets the delay of each state that arrives, in milliseconds.</param>
    public Player(int port, int group, bool inRooms, List<double> delays)
    {
        (this.group, this.delays, room) = (group, delays, inRooms ? $"room {group}" : null);
        network = new(this) { AutoRecycle = true, DisconnectTimeout = 20_000 };
        network.StartInManualMode(0);
        network.Connect("127.0.0.1", port, "kesh rooms 1");
    }

    /// <summary>Whether the player is in his group and can send.</summary>
    public bool IsReady { get; private set; }

    public int Received { get; private set; }

    /// <summary>Handles what has arrived, and sends what waits.</summary>
    public void Advance(float milliseconds)
    {
        network.PollEvents();
        network.ManualUpdate(milliseconds);
    }

    public void SendState()
    {
        wire.Clear();
        if (room is not null)
        {
            wire.Byte((byte)ToServer.Stream);
            wire.Long(ownObject);
        }
        wire.Long(Stopwatch.GetTimestamp());
        wire.Take(StateBytes - wire.Length);
        peer!.Send(wire.Written, DeliveryMethod.Unreliable);
    }

    /// <summary>Writes into the table of the room. Everybody in the room is told, this player included.</summary>
    public void SendWrite()
    {
        Begin(ToServer.SetProperties).Int(0);
        wire.Int(1);
        wire.Bool(false);
        wire.Count(1);
        wire.Text($"{ownObject}");
        wire.BlockOrNone(BitConverter.GetBytes(Stopwatch.GetTimestamp()));
        Send();
    }

    public void Dispose() => network.Stop();

    public void OnPeerConnected(LiteNetPeer peer)
    {
        this.peer = peer;
        if (room is null)
        {
            peer.Send(BitConverter.GetBytes(group), DeliveryMethod.ReliableOrdered);
            IsReady = true;
            return;
        }
        Begin(ToServer.Hello).Byte(Protocol.Version);
        wire.Text("us");
        wire.Block(Guid.NewGuid().ToByteArray());
        wire.Text("Player");
        Send();
    }

    public void OnNetworkReceive(LiteNetPeer peer, NetPacketReader reader, DeliveryMethod deliveryMethod)
    {
        var message = new WireReader(reader.GetRemainingBytesSegment());
        if (room is null)
            Take(message.Long());
        else
            switch ((ToClient)message.Byte())
            {
                case ToClient.Stream:
                    message.Take(12);
                    Take(message.Long());
                    break;
                case ToClient.Properties:
                    message.Take(4);
                    // The writer gets his own change too, but only the way to others counts.
                    if (message.Int() == Protocol.ActorOf(ownObject))
                        break;
                    message.Take(5);
                    message.Text();
                    Take(BitConverter.ToInt64(message.BlockOrNone()));
                    break;
                case ToClient.Welcome:
                    Create();
                    break;
                case ToClient.CreateFailed:
                    Begin(ToServer.Join).Text(room);
                    Send();
                    break;
                case ToClient.Joined:
                    Spawn(message.Int());
                    break;
            }
    }

    public void OnConnectionRequest(LiteConnectionRequest request) => request.Reject();

    public void OnPeerDisconnected(LiteNetPeer peer, DisconnectInfo disconnectInfo) => IsReady = false;

    public void OnNetworkError(IPEndPoint endPoint, SocketError socketError) { }

    public void OnNetworkLatencyUpdate(LiteNetPeer peer, int latency) { }

    public void OnNetworkReceiveUnconnected(IPEndPoint remoteEndPoint, NetPacketReader reader, UnconnectedMessageType messageType) { }

    private void Take(long sent)
    {
        Received++;
        delays.Add(Stopwatch.GetElapsedTime(sent).TotalMilliseconds);
    }

    private void Create()
    {
        Begin(ToServer.Create).Text(room!);
        wire.Count(4);
        wire.Int(0);
        wire.Count(0);
        Send();
    }

    private void Spawn(int actor)
    {
        ownObject = ((long)actor << 32) | 1;
        Begin(ToServer.Spawn).Long(ownObject);
        Send();
        IsReady = true;
    }

    private WireWriter Begin(ToServer kind)
    {
        wire.Clear().Byte((byte)kind);
        return wire;
    }

    private void Send() => peer!.Send(wire.Written, DeliveryMethod.ReliableOrdered);
}
