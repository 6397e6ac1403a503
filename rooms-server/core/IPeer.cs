namespace Drelan.Rooms;

/// <summary>The server's line to one player's game.</summary>
public interface IPeer
{
    /// <summary>Where it is; empty for a game on this machine.</summary>
    string Address => "";

    /// <summary>Packets that the game has not confirmed yet.</summary>
    int Waiting => 0;

    /// <summary>Sends a copy of the message. Reliable messages arrive all and in order; others soon or never.</summary>
    void Send(ReadOnlySpan<byte> message, bool reliable);

    /// <summary>
    /// Sends a large message, which still has to be packed. Where others are served at the same time, they don't wait for that; what
    /// is sent to this game later arrives later all the same.
    /// </summary>
    void SendLarge(Lazy<byte[]> message) => Send(message.Value, reliable: true);

    /// <param name="reason">In words for the player; empty when there is nothing to say.</param>
    void Close(string reason);
}
