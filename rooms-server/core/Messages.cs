namespace Drelan.Rooms;

public static class Protocol
{
    /// <summary>Both ends have to speak the same one.</summary>
    public const byte Version = 1;

    /// <summary>Objects below this count that belong to the room stand in its scene from the start.</summary>
    public const long FirstSpawned = 1000;

    /// <summary>The largest message that is taken, unpacked.</summary>
    public const int LargestMessage = 48 << 20;

    /// <summary>The actor whose number is in an object's id; 0 for the room.</summary>
    public static int ActorOf(long objectId) => (int)(objectId >> 32);
}

/// <summary>What a player's game sends. The first byte of each message.</summary>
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

    /// <summary>A state that must arrive, for those who have just joined.</summary>
    FullStream,
    GiveOwner,
    Nickname,
    Ping,
    Packed = 255,
}

/// <summary>What the server sends.</summary>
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

/// <summary>What the server vouches for about a sender, at the moment of sending.</summary>
[Flags]
public enum Standing : byte
{
    None = 0,
    Master = 1,

    /// <summary>Controls the object the message is about.</summary>
    Controller = 2,
}
