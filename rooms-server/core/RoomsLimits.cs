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
        TotalBytes = long.MaxValue,
        ObjectsPerPlayer = int.MaxValue,
        PackAbove = int.MaxValue,
    };

    public int Sessions { get; init; } = 4000;

    /// <summary>Players behind one address, who share four times what one may send. Those of this machine are not counted.</summary>
    public int SessionsPerAddress { get; init; } = 32;

    /// <summary>Seconds in which a game has to say who it is.</summary>
    public double HelloSeconds { get; init; } = 5;

    /// <summary>Packets that may wait for somebody who does not read them.</summary>
    public int PacketsWaiting { get; init; } = 20_000;

    public int PlayersPerRoom { get; init; } = 16;

    public double MessagesPerSecond { get; init; } = 4000;

    public double BytesPerSecond { get; init; } = 4 << 20;

    /// <summary>How many seconds' worth of messages may come at once.</summary>
    public double Burst { get; init; } = 12;

    public int ValueBytes { get; init; } = 4 << 20;

    /// <summary>
    /// All that a room keeps: its properties and those of its players, objects, buffered calls, cached events. Less than the largest
    /// message, which has to tell a new player all of it. Guests together can fill a quarter, and one of them two thirds of that.
    /// </summary>
    public long RoomBytes { get; init; } = 16 << 20;

    /// <summary>What all rooms keep together.</summary>
    public long TotalBytes { get; init; } = 1L << 30;

    public int RoomEntries { get; init; } = 200_000;

    public int ObjectsPerPlayer { get; init; } = 100;

    public int NameBytes { get; init; } = 256;

    /// <summary>How many bytes make it worthwhile to compress a message.</summary>
    public int PackAbove { get; init; } = 2048;
}
