using Drelan.Rooms;

namespace Drelan.Engine;

/// <summary>Why a connection ended. The names are shown to players.</summary>
public enum DisconnectCause
{
    None,
    DisconnectedByClient,
    ServerUnreachable,
    ConnectionLost,
    RefusedByServer,
}

/// <summary>Codes that say why a room could not be joined or created.</summary>
public static class RoomErrors
{
    public const short RoomFull = ErrorCodes.RoomFull;
    public const short RoomExists = ErrorCodes.RoomExists;
    public const short RoomClosed = ErrorCodes.RoomClosed;
    public const short NoSuchRoom = ErrorCodes.NoSuchRoom;

    /// <inheritdoc cref="ErrorCodes.PlaceKept"/>
    public const string PlaceKept = ErrorCodes.PlaceKept;

    /// <inheritdoc cref="ErrorCodes.JoinedElsewhere"/>
    public const string JoinedElsewhere = ErrorCodes.JoinedElsewhere;
}

/// <param name="Region">Rooms of one name can exist in several regions. Players look in the default one first.</param>
/// <param name="Hosting">Whether to start a server inside this game if none answers and the address is this machine.</param>
public sealed record RoomsSettings(string Region = "us", bool Hosting = false);

public sealed record RoomOptions
{
    public int MaxPlayers { get; init; } = 4;

    /// <summary>How long the place of a player who has left stays reserved, in milliseconds.</summary>
    public int PlayerTimeToLive { get; init; } = 10_000;

    public IReadOnlyDictionary<string, object?> Properties { get; init; } = new Dictionary<string, object?>();

    /// <summary>Whether players can join as soon as the room exists. See <see cref="IRoomsClient.SetOpen"/>.</summary>
    public bool IsOpen { get; init; } = true;

    /// <summary>Prefixes of those keys in the room's table that only the host can write.</summary>
    public IReadOnlyList<string> HostKeys { get; init; } = [];
}

/// <summary>Who gets an event or a remote call.</summary>
public enum Receivers
{
    Others,

    All,

    /// <summary>The host alone.</summary>
    Master,
}

/// <summary>Whether those who join later get an event too.</summary>
public enum EventCache
{
    None,

    /// <summary>Until the sender's place in the room is given up, see <see cref="RoomOptions.PlayerTimeToLive"/>.</summary>
    WhileSenderStays,

    /// <summary>As long as the room exists.</summary>
    ForRoom,
}

/// <summary>Who may send an event or a remote call. What others send is dropped and logged.</summary>
public enum SentBy
{
    Anyone,

    /// <summary>
    /// The object's controller: its owner, or the host if the object belongs to the room. For events, the same as <see cref="Anyone"/>.
    /// </summary>
    Owner,

    Host,

    /// <summary>Either of those that <see cref="Owner"/> and <see cref="Host"/> allow.</summary>
    OwnerOrHost,
}

/// <param name="Sender">Actor number of the sender, verified by the server. The player may have left since.</param>
/// <param name="SentByHost">Whether the sender was the host when he sent the event.</param>
public readonly record struct RoomEvent(byte Code, int Sender, bool SentByHost, object? Content);
