using System.Globalization;
using System.Net;

namespace Drelan.Rooms.Udp;

/// <summary>The address of a rooms server, written as "host", "host:port" or nothing at all for this machine.</summary>
public sealed record RoomsAddress(string Host, int Port)
{
    public const int DefaultPort = 27655;

    /// <summary>The environment variable with the address of the server that games connect to.</summary>
    public const string Variable = "KESH_ROOMS";

    public static readonly RoomsAddress ThisMachine = new("127.0.0.1", DefaultPort);

    public bool IsThisMachine => Host.Equals("localhost", StringComparison.OrdinalIgnoreCase)
        || (IPAddress.TryParse(Host, out var address) && IPAddress.IsLoopback(address));

    public static RoomsAddress FromEnvironment() => Parse(Environment.GetEnvironmentVariable(Variable));

    /// <summary>Throws a <see cref="FormatException"/> if the port is invalid.</summary>
    public static RoomsAddress Parse(string? text)
    {
        if (string.IsNullOrWhiteSpace(text))
            return ThisMachine;
        var parts = text.Trim().Split(':', 2);
        if (parts.Length == 1)
            return new(parts[0], DefaultPort);
        return int.TryParse(parts[1], NumberStyles.None, CultureInfo.InvariantCulture, out var port) && port is > 0 and < 65536
            ? new(parts[0].Length > 0 ? parts[0] : ThisMachine.Host, port)
            : throw new FormatException($"'{text}' is no address. Write it as host:port, such as 192.168.0.5:{DefaultPort}.");
    }

    public override string ToString() => $"{Host}:{Port}";
}
