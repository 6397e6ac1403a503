using System.Globalization;
using System.Net;
using System.Net.Sockets;

namespace Drelan.Rooms.Udp;

/// <summary>
/// The address of a rooms server, written as "host", "host:port" or nothing at all for this machine. An IPv6 address with a port is written
/// as "[address]:port".
/// </summary>
public sealed record RoomsAddress(string Host, int Port)
{
    public const int DefaultPort = 27655;

    /// <summary>The environment variable with the address of the server that games connect to.</summary>
    public const string Variable = "KESH_ROOMS";

    public static readonly RoomsAddress ThisMachine = new("127.0.0.1", DefaultPort);

    public bool IsThisMachine => Host.Equals("localhost", StringComparison.OrdinalIgnoreCase)
        || (IPAddress.TryParse(Host, out var address) && IPAddress.IsLoopback(address));

    /// <summary>Returns null if the text is no address.</summary>
    public static RoomsAddress? Parse(string? text)
    {
        if (string.IsNullOrWhiteSpace(text))
            return ThisMachine;
        // The colons of an IPv6 address do not begin a port.
        if (IPEndPoint.TryParse(text.Trim(), out var point) && point.AddressFamily == AddressFamily.InterNetworkV6)
            return new(point.Address.ToString(), point.Port > 0 ? point.Port : DefaultPort);
        var parts = text.Trim().Split(':', 2);
        var (host, port) = (parts[0].Length > 0 ? parts[0] : ThisMachine.Host, DefaultPort);
        var hasPort = parts.Length == 1
            || int.TryParse(parts[1], NumberStyles.None, CultureInfo.InvariantCulture, out port) && port is > 0 and < 65536;
        return hasPort && Uri.CheckHostName(host) != UriHostNameType.Unknown ? new(host, port) : null;
    }

    public override string ToString() => Host.Contains(':') ? $"[{Host}]:{Port}" : $"{Host}:{Port}";
}
