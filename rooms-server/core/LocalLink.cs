namespace Drelan.Rooms;

/// <summary>A line to a server in the same process and on the same thread. What is sent is handled inside the call.</summary>
public sealed class LocalLink : ILink, IPeer
{
    private readonly RoomsServer server;
    private readonly Action<byte[]>? deliver;
    private readonly Queue<byte[]> arrived = new();
    private readonly Session? session;

    /// <param name="deliver">Takes each answer inside the call that caused it; without it, they wait for <see cref="Receive"/>.</param>
    public LocalLink(RoomsServer server, Action<byte[]>? deliver = null)
    {
        (this.server, this.deliver) = (server, deliver);
        session = server.Connect(this);
        if (session is null)
            Ended = new(WasOpen: false);
    }

    public LinkEnd? Ended { get; private set; }

    public bool IsSilent { get; private set; }

    /// <summary>Nothing is heard of the game any more, as when its machine sleeps, or something is again.</summary>
    public void Sleep(bool isSilent)
    {
        IsSilent = isSilent;
        if (isSilent && !server.LetSleep(session!))
            Break();
    }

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

    /// <summary>The line breaks without a word, as when a cable is pulled.</summary>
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
