namespace Drelan.Rooms;

/// <summary>A game's connection to a rooms server.</summary>
public interface ILink : IDisposable
{
    /// <summary>
    /// Why the connection has ended; null while it can be used. Messages that arrived before the end can still be received.
    /// </summary>
    LinkEnd? Ended { get; }

    /// <summary>Sends a copy of the message. All reliable messages arrive, and in order; others arrive soon or never.</summary>
    void Send(ReadOnlySpan<byte> message, bool reliable);

    /// <summary>Returns the next message that has arrived, or null if there is none.</summary>
    byte[]? Receive();
}

/// <param name="WasOpen">Whether the server had answered before the connection ended.</param>
/// <param name="Reason">Why the server ended the connection, as readable text; empty if the connection was lost.</param>
public sealed record LinkEnd(bool WasOpen, string Reason = "");

/// <summary>Connects games to a rooms server.</summary>
public interface IRoomsNetwork
{
    /// <summary>The server address that friends need to find the same rooms; null while the server is on this machine.</summary>
    string? Address => null;

    /// <summary>Opens a connection. Reliable messages can be sent at once, and are delivered when the server has answered.</summary>
    /// <param name="mayHost">Whether to start a server inside this game if none answers and the address is this machine.</param>
    ILink Connect(bool mayHost);
}
