namespace Drelan.Rooms;

/// <summary>A player who is in the room.</summary>
internal sealed record Member(Session Session, int Actor, GuestQuota Quota)
{
    public ServerTable Properties { get; } = new();
}

/// <summary>The place that is reserved for a player who has left, until the given time in seconds on the server's clock.</summary>
internal readonly record struct Place(string UserId, int Actor, double Until);
