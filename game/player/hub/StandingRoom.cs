using System.Numerics;
using Drelan.Kesh.Common;
using Drelan.Kesh.Mission.Building;

namespace Drelan.Kesh.Mission.PlayerManager;

/// <summary>
/// Moves the local avatar out of a building that was put up where it stands, to the nearest free place on the same side of all walls.
/// Physics would push it out on the shortest way, often through a wall.
/// </summary>
internal sealed class StandingRoom(NetworkPlayer player, int groundLayerMask)
{
    /// <summary>Farthest way to a free place, and the distance between two tries, in metres.</summary>
    private const float Farthest = 2, Step = 0.1f;

    /// <summary>Height of an avatar's knees, and how high above the ground it may be in a leap, in metres.</summary>
    private const float Knees = 0.6f, HighestLeap = 2;

    /// <summary>How much lower than the avatar a free place may be, in metres.</summary>
    private const float Lowest = 0.5f;

    /// <summary>Seconds until the next search if there was no free place. A search through all places takes long.</summary>
    private const float Pause = 0.25f;

    /// <summary>
    /// Width of a free place, and how much higher than the avatar it may be, in metres. Only in a narrow room, the avatar is put between
    /// furniture and a wall, or on furniture.
    /// </summary>
    private static readonly (float Width, float Highest)[] wishes = [(0.7f, 0.2f), (0.5f, 0.2f), (0.5f, 1)];

    private readonly Physics physics = player.Engine.Physics;
    private readonly CapsuleCollider body = player.SceneObject.Get<CapsuleCollider>()!;
    private readonly int built = player.Engine.Layers.Mask(GameLayers.Building);
    private readonly List<Collider> near = [];
    private readonly List<RayHit> hits = [];
    private double nextSearch;

    /// <summary>Called in each physics step.</summary>
    public void Make()
    {
        var now = player.Engine.Clock.Time;
        if (now < nextSearch || player.GetRigidbody().IsKinematic || !IsInBuilding())
            return;
        var from = player.Transform.Position;
        if (physics.Raycast(from + Vector3.UnitY / 10, -Vector3.UnitY, out var floor, HighestLeap, groundLayerMask))
            from = floor.Point;
        foreach (var (width, highest) in wishes)
            for (var distance = 0f; distance < Farthest; distance += Step)
                for (var yaw = 0; yaw < 360; yaw += 30)
                    if (Find(from, Vector3.Transform(distance * Vector3.UnitZ, Maths.Yaw(yaw)), width, highest) is { } room)
                    {
                        player.Transform.Position = room;
                        return;
                    }
        nextSearch = now + Pause;
    }

    /// <summary>
    /// Whether something is deeper in the avatar than the avatar could get into it by itself. A leap at a target takes it past low
    /// furniture so closely that its middle touches the edge.
    /// </summary>
    private bool IsInBuilding()
    {
        var (place, turn) = (player.Transform.Position, player.Transform.Rotation);
        physics.OverlapBox(place + body.Offset, new(2 * body.Radius, body.Height, 2 * body.Radius), turn, near, built);
        foreach (var solid in near)
            if (physics.Penetration(
                    body, place, turn, solid, solid.Transform.Position, solid.Transform.Rotation, out var way, out var depth)
                && depth > body.Radius
                // Floors and ceilings push the avatar up or down, which physics can do.
                && (MathF.Abs(way.Y) < 0.7f || solid.SceneObject.GetAbove<AnchoredBuilding>()?.IsFurniture() == true)
                // The leaf of a door gives way.
                && solid.SceneObject.GetAbove<Body>() is null)
                return true;
        return false;
    }

    /// <summary>Returns the ground at the end of a way if the avatar can stand there, and no wall or roof is in between.</summary>
    private Vector3? Find(Vector3 from, Vector3 way, float width, float highest)
    {
        if (!physics.Raycast(from + way + highest * Vector3.UnitY, -Vector3.UnitY, out var ground, highest + Lowest, groundLayerMask))
            return null;
        var (low, high) = (ground.Point.Y + body.Radius, ground.Point.Y + body.Offset.Y + body.Height / 2);
        if (physics.OverlapBox(ground.Point with { Y = (low + high) / 2 }, new(width, high - low, width), Quaternion.Identity, near,
            groundLayerMask) > 0)
            return null;
        way = ground.Point - from;
        physics.RaycastAll(from + Knees * Vector3.UnitY, way, hits, way.Length(), groundLayerMask);
        return hits.TrueForAll(hit => hit.Collider.SceneObject.GetAbove<AnchoredBuilding>()?.IsFurniture() == true) ? ground.Point : null;
    }
}
