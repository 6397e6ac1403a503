namespace Drelan.Rooms;

public static class Protocol
{
    /// <summary>Version of the messages. The server refuses games with another one.</summary>
    public const byte Version = 1;

    /// <summary>The lowest id of spawned objects that belong to the room. Lower ids are for objects that are part of a scene.</summary>
    public const long FirstSpawned = 1000;

    /// <summary>Size in bytes of the largest message that is accepted, after unpacking.</summary>
    public const int LargestMessage = 48 << 20;

    /// <summary>The actor number in an object's id, which is that of its first owner; 0 for objects that belong to the room.</summary>
    public static int ActorOf(long objectId) => (int)(objectId >> 32);
}

/// <summary>The first byte of each message from a game to the server.</summary>
public enum ToServer : byte
{
    Hello = 1,
    Create,
    Join,
    Leave,
    SetProperties,
    Event,
    SetOpen,
    Scene,
    Spawn,
    Despawn,
    Call,
    Stream,

    /// <summary>A state that must arrive, because somebody has just joined.</summary>
    FullStream,
    GiveOwner,
    Nickname,
    Ping,
    Packed = 255,
}

/// <summary>The first byte of each message from the server to a game.</summary>
public enum ToClient : byte
{
    Welcome = 1,
    CreateFailed,
    JoinFailed,
    Joined,
    PlayerIn,
    PlayerOut,
    Master,
    Properties,
    Event,
    Open,
    Scene,
    Spawn,
    Despawn,
    Call,
    Stream,
    Owner,
    GiveFailed,
    Nickname,
    Error,
    Pong,
    Packed = 255,
}

public static class ErrorCodes
{
    public const short RoomFull = 32765;
    public const short RoomExists = 32766;
    public const short RoomClosed = 32764;
    public const short NoSuchRoom = 32758;

    /// <summary>
    /// The text that comes with <see cref="RoomFull"/> if the room is full only because it keeps the places of players who have left.
    /// </summary>
    public const string PlaceKept = "A place is kept for a player who has left.";

    /// <summary>Why the server ends a player's connection when he joins the same room again, perhaps on another machine.</summary>
    public const string JoinedElsewhere = "This player has joined elsewhere.";
}

public enum Audience : byte
{
    Others,
    All,
    Master,
    Chosen,
}

public enum Cache : byte
{
    None,
    WhileSenderStays,
    ForRoom,
}

/// <summary>What the server confirms about the sender of a message, as of the moment of sending.</summary>
[Flags]
public enum Standing : byte
{
    None = 0,
    Master = 1,

    /// <summary>The sender controls the object that the message is about.</summary>
    Controller = 2,
}
