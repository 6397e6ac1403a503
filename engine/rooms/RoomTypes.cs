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

/// <summary>Why a room could not be entered or made.</summary>
public static class RoomErrors
{
    public const short RoomFull = ErrorCodes.RoomFull;
    public const short RoomExists = ErrorCodes.RoomExists;
    public const short RoomClosed = ErrorCodes.RoomClosed;
    public const short NoSuchRoom = ErrorCodes.NoSuchRoom;
}

/// <param name="Region">Rooms of one name can exist in several regions. Players look in the default one first.</param>
/// <param name="Hosting">Start a server inside this game when none answers and the address is this machine.</param>
public sealed record RoomsSettings(string Region = "us", bool Hosting = false);

public sealed record RoomOptions
{
    public int MaxPlayers { get; init; } = 4;

    /// <summary>How long the place of a player who is gone stays his, in milliseconds.</summary>
    public int PlayerTimeToLive { get; init; } = 10_000;

    public IReadOnlyDictionary<string, object?> Properties { get; init; } = new Dictionary<string, object?>();

    /// <summary>Whether others may come in from the first moment on. See <see cref="IRoomsClient.SetOpen"/>.</summary>
    public bool IsOpen { get; init; } = true;

    /// <summary>What in the room's table begins with one of these, the host alone can write.</summary>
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

    /// <summary>As long as the sender's place in the room lasts.</summary>
    WhileSenderStays,

    /// <summary>As long as the room lasts.</summary>
    ForRoom,
}

/// <summary>Who may send an event or a remote call. What others send is dropped and logged.</summary>
public enum SentBy
{
    Anyone,

    /// <summary>Whoever controls the object: its owner, or the host for what belongs to the room.</summary>
    Owner,

    Host,
}

/// <param name="Sender">Actor number, vouched for by the server. The player may be gone by now.</param>
/// <param name="SentByHost">The sender was the host when it was sent.</param>
public readonly record struct RoomEvent(byte Code, int Sender, bool SentByHost, object? Content);
