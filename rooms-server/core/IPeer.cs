namespace Drelan.Rooms;

/// <summary>The server's connection to one player's game.</summary>
public interface IPeer
{
    /// <summary>A text that all games at one network address have in common; empty for a game on this machine.</summary>
    string Address => "";

    /// <summary>How many packets the game has not confirmed yet.</summary>
    int Waiting => 0;

    /// <summary>Sends a copy of the message. All reliable messages arrive, and in order; others arrive soon or never.</summary>
    void Send(ReadOnlySpan<byte> message, bool reliable);

    /// <summary>
    /// Sends a large message that is still to be compressed. That may happen on another thread, so that other players don't wait for it.
    /// Messages that are sent to this game afterwards still arrive after it.
    /// </summary>
    void SendLarge(Lazy<byte[]> message) => Send(message.Value, reliable: true);

    /// <param name="reason">Why the connection ends, as readable text for the player; may be empty.</param>
    void Close(string reason);
}
