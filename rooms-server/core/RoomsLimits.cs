namespace Drelan.Rooms;

/// <summary>What one player or room may take of the server. What goes beyond is refused; a flood ends the connection.</summary>
public sealed record RoomsLimits
{
    /// <summary>For a world of one, where there is nobody to be protected from.</summary>
    public static readonly RoomsLimits None = new()
    {
        MessagesPerSecond = double.PositiveInfinity,
        BytesPerSecond = double.PositiveInfinity,
        ValueBytes = int.MaxValue,
        RoomBytes = long.MaxValue,
        RoomEntries = int.MaxValue,
        PackAbove = int.MaxValue,
    };

    public int Sessions { get; init; } = 4000;

    public int PlayersPerRoom { get; init; } = 16;

    public double MessagesPerSecond { get; init; } = 4000;

    public double BytesPerSecond { get; init; } = 4 << 20;

    /// <summary>How many seconds' worth of messages may come at once.</summary>
    public double Burst { get; init; } = 12;

    public int ValueBytes { get; init; } = 4 << 20;

    /// <summary>All that a room keeps: its properties and those of its players, objects, buffered calls, cached events.</summary>
    public long RoomBytes { get; init; } = 128 << 20;

    public int RoomEntries { get; init; } = 200_000;

    public int NameBytes { get; init; } = 256;

    /// <summary>How many bytes make it worthwhile to compress a message.</summary>
    public int PackAbove { get; init; } = 2048;
}
