using System.Security.Cryptography;

namespace Drelan.Rooms;

/// <summary>What the server knows about one connected game.</summary>
public sealed class Session
{
    private RateLimiter messages;
    private RateLimiter bytes;

    private readonly AddressLimits? addressLimits;

    /// <param name="addressLimits">What limits all games at the same network address; null for a game on this machine.</param>
    internal Session(IPeer peer, AddressLimits? addressLimits, RoomsLimits limits, double now)
    {
        (Peer, this.addressLimits, Since) = (peer, addressLimits, now);
        messages = new(limits.MessagesPerSecond, limits.Burst, now);
        bytes = new(limits.BytesPerSecond, limits.Burst, now);
    }

    internal IPeer Peer { get; }

    /// <summary>When the game connected, in seconds on the server's clock.</summary>
    internal double Since { get; }

    internal bool Greeted { get; private set; }

    internal bool Ended { get; set; }

    internal string Region { get; private set; } = "";

    /// <summary>
    /// Identifies the player to the others. Computed from a secret that only his own game knows, so that nobody can pose as him.
    /// </summary>
    internal string UserId { get; private set; } = "";

    internal string Nickname { get; set; } = "";

    internal ServerRoom? Room { get; set; }

    internal int Actor { get; set; }

    internal void Greet(string region, byte[] secret, string nickname)
    {
        Region = region;
        UserId = Convert.ToHexStringLower(SHA256.HashData(secret).AsSpan(0, 12));
        Nickname = nickname;
        Greeted = true;
    }

    internal bool MaySend(double length, double now) => 
        messages.Take(1, now) && bytes.Take(length, now) && addressLimits?.MaySend(length, now) != false;
}
