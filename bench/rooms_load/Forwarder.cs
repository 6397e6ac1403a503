using System.Net;
using System.Net.Sockets;
using LiteNetLib;

namespace Drelan.Kesh.Bench.RoomsLoad;

/// <summary>
/// The simplest server possible, with which the rooms server is compared: it passes each message on to the others of the sender's
/// group.
/// </summary>
internal sealed class Forwarder : ILiteNetEventListener, IDisposable
{
    private readonly LiteNetManager network;
    private readonly Dictionary<int, List<LiteNetPeer>> groups = [];
    private readonly Lock gate = new();

    public Forwarder()
    {
        network = new(this) { AutoRecycle = true, UnsyncedEvents = true, UpdateTime = 2 };
        network.Start(IPAddress.Loopback, IPAddress.IPv6Loopback, 0);
    }

    public int Port => network.LocalPort;

    public void Dispose() => network.Stop();

    public void OnNetworkReceive(LiteNetPeer peer, NetPacketReader reader, DeliveryMethod deliveryMethod)
    {
        var message = reader.GetRemainingBytesSegment();
        lock (gate)
            if (peer.Tag is not List<LiteNetPeer> group)
            {
                var number = BitConverter.ToInt32(message);
                if (!groups.TryGetValue(number, out group!))
                    groups.Add(number, group = []);
                group.Add(peer);
                peer.Tag = group;
            }
            else
                foreach (var other in group)
                    if (other != peer)
                        other.Send(message, deliveryMethod);
    }

    public void OnConnectionRequest(LiteConnectionRequest request) => request.Accept();

    public void OnPeerConnected(LiteNetPeer peer) { }

    public void OnPeerDisconnected(LiteNetPeer peer, DisconnectInfo disconnectInfo) { }

    public void OnNetworkError(IPEndPoint endPoint, SocketError socketError) { }

    public void OnNetworkLatencyUpdate(LiteNetPeer peer, int latency) { }

    public void OnNetworkReceiveUnconnected(IPEndPoint remoteEndPoint, NetPacketReader reader, UnconnectedMessageType messageType) { }
}
