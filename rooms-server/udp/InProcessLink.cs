using System.Collections.Concurrent;

namespace Drelan.Rooms.Udp;

/// <summary>
/// The connection of a game to the server that it runs itself. Without a network in between, the connection never times out: however long
/// the machine sleeps, the game stays in its room.
/// </summary>
internal sealed class InProcessLink : ILink, IPeer
{
    private readonly ConcurrentQueue<byte[]> arrived = new();
    private readonly SerialWorkQueue toGame = new();
    private readonly SerialWorkQueue fromGame = new();
    private readonly UdpServer server;
    private readonly Session? session;
    private volatile LinkEnd? ended;

    public InProcessLink(UdpServer server)
    {
        this.server = server;
        session = server.Connect(this);
        if (session is null)
            ended = new(WasOpen: false);
    }

    public LinkEnd? Ended => arrived.IsEmpty ? ended : null;

    public void Send(ReadOnlySpan<byte> message, bool reliable)
    {
        if (session is not null)
            server.Receive(session, message.ToArray(), fromGame);
    }

    public byte[]? Receive() => arrived.TryDequeue(out var message) ? message : null;

    public void Dispose()
    {
        if (session is not null)
            server.Disconnect(session);
    }

    void IPeer.Send(ReadOnlySpan<byte> message, bool reliable)
    {
        var copy = message.ToArray();
        if (toGame.Count == 0)
            arrived.Enqueue(copy);
        else
            toGame.Add(() => arrived.Enqueue(copy));
    }

    void IPeer.SendLarge(Lazy<byte[]> message) => toGame.Add(() => arrived.Enqueue(message.Value));

    void IPeer.Close(string reason) => ended ??= new(WasOpen: true, reason);
}
