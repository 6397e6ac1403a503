namespace Drelan.Rooms;

/// <summary>A player who is in the room.</summary>
internal sealed record Member(Session Session, int Actor, GuestLine Line)
{
    public ServerTable Properties { get; } = new();
}

/// <summary>What is kept for a while for a player who is gone.</summary>
internal readonly record struct Place(string UserId, int Actor, double Until);
