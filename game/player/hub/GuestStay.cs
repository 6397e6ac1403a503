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

    /// <summary>Metres between two who stand side by side.</summary>
    private const float Beside = 1.5f;

    /// <summary>Metres over the ground at which something is in the way.</summary>
    private const float Chest = 1.2f;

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
        return Vector3.Distance(host.Transform.Position, from) > Near ? PlaceBeside(host.Transform) : null;
    }

    public void Note(Transform player, DateTime now) => book.Note(room, new()
    {
        Host = rooms.Master?.Nickname ?? "",
        Time = new DateTimeOffset(now, TimeSpan.Zero).ToUnixTimeMilliseconds(),
        Position = player.Position,
        Rotation = player.Rotation,
    });

    /// <summary>At his side, where nobody hides the world from him; behind him when both sides are blocked: he has come from there.</summary>
    private static Vector3 PlaceBeside(Transform host)
    {
        var physics = GameEngine.Current.Physics;
        var way = IsFree(host.Right) ? host.Right : IsFree(-host.Right) ? -host.Right : -host.Forward;
        return host.Position + way * Beside;

        // The ray begins outside of the host himself.
        bool IsFree(Vector3 side) => !physics.Raycast(host.Position + side * 0.5f + new Vector3(0, Chest, 0), side, out _, Beside);
    }
}
