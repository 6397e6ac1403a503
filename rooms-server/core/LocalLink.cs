namespace Drelan.Rooms;

/// <summary>
/// A connection to a server in the same process and on the same thread. Each message is handled inside the call that sends it.
/// </summary>
public sealed class LocalLink : ILink, IPeer
{
    private readonly RoomsServer server;
    private readonly Action<byte[]>? deliver;
    private readonly Queue<byte[]> arrived = new();
    private readonly Session? session;

    /// <param name="deliver">Receives each answer inside the call that caused it. If null, answers wait for <see cref="Receive"/>.</param>
    public LocalLink(RoomsServer server, Action<byte[]>? deliver = null)
    {
        (this.server, this.deliver) = (server, deliver);
        session = server.Connect(this);
        if (session is null)
            Ended = new(WasOpen: false);
    }

    public LinkEnd? Ended { get; private set; }

    public void Send(ReadOnlySpan<byte> message, bool reliable)
    {
        if (session is not null)
            server.Receive(session, message.ToArray());
    }

    void IPeer.Send(ReadOnlySpan<byte> message, bool reliable)
    {
        if (deliver is null)
            arrived.Enqueue(message.ToArray());
        else
            deliver(message.ToArray());
    }

    public byte[]? Receive() => arrived.TryDequeue(out var message) ? message : null;

    /// <summary>Ends the connection without a reason, as when a cable is pulled.</summary>
    public void Break() => End(new(WasOpen: true));

    void IPeer.Close(string reason) => Ended ??= new(WasOpen: true, reason);

    public void Dispose() => End(new(WasOpen: true));

    private void End(LinkEnd end)
    {
        Ended ??= end;
        if (session is not null)
            server.Disconnect(session);
    }
}
