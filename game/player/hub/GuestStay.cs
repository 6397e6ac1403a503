using System.Numerics;
using Drelan.Kesh.Global.GameStart;

namespace Drelan.Kesh.Mission.PlayerManager;

/// <summary>
/// The local player's stay in a friend's world. He comes back to where he stood there last; the first time he is brought to
/// his host. His place at home stays as he left it.
/// </summary>
internal sealed class GuestStay(IRoomsClient rooms, VisitBook book)
{
    /// <summary>Metres to the host that a guest may have to walk.</summary>
    private const float Near = 12;

    private readonly string room = rooms.CurrentRoom!.Name;
    private bool seeksHost = book.Find(rooms.CurrentRoom!.Name) is null;

    /// <summary>Where he stood last; none the first time.</summary>
    public Visit? Last => book.Find(room);

    public static GuestStay? Begin(IRoomsClient rooms, VisitBook book) =>
        rooms is { InRoom: true, OfflineMode: false, IsMaster: false } ? new(rooms, book) : null;

    /// <summary>The place beside the host, once, if he is too far away to be seen.</summary>
    public Vector3? WayTo(NetworkPlayer host, Vector3 from)
    {
        if (!seeksHost)
            return null;
        seeksHost = false;
        return Vector3.Distance(host.Transform.Position, from) > Near ? host.Transform.Position - host.Transform.Forward * 1.3f : null;
    }

    public void Note(Transform player, DateTime now) => book.Note(room, new()
    {
        Host = rooms.Master?.Nickname ?? "",
        Time = new DateTimeOffset(now, TimeSpan.Zero).ToUnixTimeMilliseconds(),
        Position = player.Position,
        Rotation = player.Rotation,
    });
}
