using System.Numerics;
using Drelan.Kesh.Common;
using Drelan.Kesh.Global.GameStart;

namespace Drelan.Kesh.Mission.PlayerManager;

/// <summary>
/// The local player's stay in a friend's world. A guest starts where he last stood in that world. On his first visit, he is brought to the
/// host. His position in his own world doesn't change.
/// </summary>
internal sealed class GuestStay(string room, RoomPlayer host, VisitBook book)
{
    /// <summary>Distance to the host, in metres, up to which a new guest isn't moved.</summary>
    private const float NearHost = 12;

    /// <summary>Distance to the host, in metres, below which a new guest would stand inside him.</summary>
    private const float InsideHost = 1;

    /// <summary>Distance from the host at which a guest is placed, in metres.</summary>
    private const float HostDistance = 1.5f;

    /// <summary>Height above the ground at which obstacles beside the host are searched for, in metres.</summary>
    private const float SearchHeight = 1.2f;

    /// <summary>Smallest distance between a wall and the middle of a guest who is placed before it, in metres.</summary>
    private const float WallDistance = 0.5f;

    /// <summary>How much lower than the host a guest may be placed, in metres. Less than a storey.</summary>
    private const float DeepestStep = 2;

    private bool seeksHost = book.FindLast(room, host.UserId) is null;

    /// <summary>The guest's last position in this world. Null on his first visit.</summary>
    public Visit? Last => book.FindLast(room, host.UserId);

    public static GuestStay? Begin(IRoomsClient rooms, VisitBook book) =>
        rooms is { OfflineMode: false, IsMaster: false, CurrentRoom: { } room, Master: { } host } ? new(room.Name, host, book) : null;

    /// <summary>
    /// Returns a place beside the host if the guest is on his first visit, and too far away or on the host's own place. Every later call
    /// returns null.
    /// </summary>
    public Vector3? WayTo(NetworkPlayer avatar, Vector3 from)
    {
        if (!seeksHost)
            return null;
        seeksHost = false;
        return Vector3.Distance(avatar.Transform.Position, from) is < InsideHost or > NearHost ? PlaceBeside(avatar.Transform) : null;
    }

    public void Note(Vector3 position, Quaternion rotation, DateTime now) => book.Note(room, new()
    {
        Host = host.Nickname,
        HostId = host.UserId,
        Time = new DateTimeOffset(now, TimeSpan.Zero).ToUnixTimeMilliseconds(),
        Position = position,
        Rotation = rotation,
    });

    /// <summary>
    /// Returns a place to the right or left of the host, so that neither hides the view of the other. If there is more room behind or in
    /// front of him, the place is there.
    /// </summary>
    private static Vector3 PlaceBeside(Transform host)
    {
        var (physics, ground) = (GameEngine.Current.Physics, GameEngine.Current.Layers.Mask([.. GameLayers.Ground]));
        var chest = host.Position + new Vector3(0, SearchHeight, 0);
        var (way, room) = ((Vector3[])[host.Right, -host.Right, -host.Forward, host.Forward])
            .Select(way => (way, Room: RoomTowards(way))).MaxBy(side => side.Room);
        return host.Position + way * room;

        // The ray ignores the host's own collider, as it starts inside.
        float RoomTowards(Vector3 way)
        {
            var room = physics.Raycast(chest, way, out var wall, HostDistance + WallDistance) ? wall.Distance - WallDistance : HostDistance;
            // While the land there isn't loaded, not even the host has ground below him.
            return HasFloor(chest + way * room) || !HasFloor(chest) ? room : 0;
        }

        // The ray must ignore trees: beside a gallery, it would hit the top of a tree, where nobody can stand.
        bool HasFloor(Vector3 place) => physics.Raycast(place, -Vector3.UnitY, out _, SearchHeight + DeepestStep, ground);
    }
}
