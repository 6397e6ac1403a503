namespace Drelan.Rooms;

/// <summary>
/// Limits what a player or a room may use of the server. Requests beyond the limits are refused; a player who sends too much is
/// disconnected.
/// </summary>
public sealed record RoomsLimits
{
    /// <summary>For a player who is alone: lifts the limits that protect players from each other.</summary>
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

    /// <summary>
    /// How many games may connect from one network address. Together they may send four times as much as one player. Games on this machine
    /// are not counted.
    /// </summary>
    public int SessionsPerAddress { get; init; } = 32;

    /// <summary>Seconds after connecting within which a game has to say who the player is.</summary>
    public double HelloSeconds { get; init; } = 5;

    /// <summary>How many unconfirmed packets may wait for a player before the server disconnects him.</summary>
    public int PacketsWaiting { get; init; } = 20_000;

    public int PlayersPerRoom { get; init; } = 16;

    public double MessagesPerSecond { get; init; } = 4000;

    public double BytesPerSecond { get; init; } = 4 << 20;

    /// <summary>How many seconds' worth of messages may come at once.</summary>
    public double Burst { get; init; } = 12;

    public int ValueBytes { get; init; } = 4 << 20;

    /// <summary>
    /// How many bytes a room may keep: its table, its players' tables, objects, buffered calls and cached events. Less than
    /// <see cref="Protocol.LargestMessage"/>, as a new player gets it all in one. Guests together can fill a quarter, one alone two thirds
    /// of that.
    /// </summary>
    public long RoomBytes { get; init; } = 16 << 20;

    /// <summary>How many bytes all rooms may keep together.</summary>
    public long TotalBytes { get; init; } = 1L << 30;

    public int RoomEntries { get; init; } = 200_000;

    public int ObjectsPerPlayer { get; init; } = 100;

    public int NameBytes { get; init; } = 256;

    /// <summary>Size in bytes from which messages are compressed.</summary>
    public int PackAbove { get; init; } = 2048;
}
