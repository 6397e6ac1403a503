namespace Drelan.Rooms;

/// <summary>A game's line to a server.</summary>
public interface ILink : IDisposable
{
    /// <summary>Set once it can't be used any more. What had arrived before can still be received.</summary>
    LinkEnd? Ended { get; }

    /// <summary>Sends a copy of the message. Reliable messages arrive all and in order; others soon or never.</summary>
    void Send(ReadOnlySpan<byte> message, bool reliable);

    /// <summary>The next message that has arrived; none when there is none yet.</summary>
    byte[]? Receive();
}

/// <param name="WasOpen">False when no server has answered at all.</param>
/// <param name="Reason">What the server said when it sent the player away; empty when the line was lost.</param>
public sealed record LinkEnd(bool WasOpen, string Reason = "");

/// <summary>The way to a server.</summary>
public interface IRoomsNetwork
{
    /// <summary>What friends have to know to find the same rooms; none while these are on this machine.</summary>
    string? Address => null;

    /// <summary>Opens a line; messages sent before it stands are delivered then.</summary>
    /// <param name="mayHost">If no server answers and the address is this machine, one may be started inside this game.</param>
    ILink Connect(bool mayHost);
}
