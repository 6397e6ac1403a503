using System.Numerics;
using Drelan.Kesh.Mission.Building;

namespace Drelan.Kesh.Mission.MobManager;

/// <summary>
/// Lifts a walking creature on to floors, beds and other low things in its way, and stops it before doorways, so that players are safe in
/// a house even with its door open. A creature inside may leave. Its sensors notice neither steps nor doorways. If it ran against the edge
/// of a floor, it would get stuck or be thrown into the air.
/// </summary>
internal sealed class StepClimber(SceneObject creature)
{
    /// <summary>Heights of the lowest and of the highest thing that a creature climbs, in metres.</summary>
    private const float Lowest = 0.03f, Highest = 0.4f;

    /// <summary>How far before the body steps and doorways are always found, in metres.</summary>
    private const float Search = 0.05f;

    /// <summary>How long before the arrival at a step or a doorway a moving creature finds it, in seconds.</summary>
    private const float Foresight = 0.12f;

    /// <summary>How fast a creature climbs, in metres a second.</summary>
    private const float ClimbingSpeed = 2.5f;

    /// <summary>Speed in metres a second below which a creature doesn't climb, as it would float before the step.</summary>
    private const float Slowest = 0.3f;

    /// <summary>Height of the middle of a lintel above the floor, in metres.</summary>
    private const float Lintel = 2.25f;

    /// <summary>Height above the floor at which walls are open only where they have a doorway, in metres.</summary>
    private const float Knees = 0.5f;

    /// <summary>Largest thickness of a wall, in metres.</summary>
    private const float WallDepth = 0.3f;

    /// <summary>
    /// How far from a wall the other walls of its room are at most, in metres: without and with a ceiling. Where there is none,
    /// walls as far away as those of a hall belong to other houses.
    /// </summary>
    private const float LargestRoom = 14, LargestHall = 25;

    /// <summary>How long a creature doesn't turn back to a doorway, in seconds. It would turn to and fro before it otherwise.</summary>
    private const float Shyness = 1;

    private readonly Physics physics = creature.Engine.Physics;
    private readonly int built = creature.Engine.Layers.Mask(GameLayers.Building);
    private readonly Body body = creature.Get<Body>()!;
    private readonly Animator animator = creature.Get<Animator>()!;
    private readonly CapsuleCollider legs = creature.Get<CapsuleCollider>()!;
    private readonly List<RayHit> hits = [];

    /// <summary>Distance from the creature's middle to the front of its breast, in metres.</summary>
    private readonly float front = creature.Get<SphereCollider>() is { } breast ? breast.Offset.Z + breast.Radius : 0;

    private bool isClimbing;
    private Vector3 outwards;
    private double shyUntil;

    /// <summary>Has to be called in each physics step while the creature hunts or flees.</summary>
    /// <returns>Whether the creature is at a doorway or a wall, and has to turn away.</returns>
    public bool Update()
    {
        if (!animator.AppliesMotion)
            return false;
        var (feet, forward, pace) = (creature.Transform.Position, creature.Transform.Forward, Maths.Flat(animator.Velocity).Length());
        var ahead = Search + pace * Foresight;
        var threshold = StepBefore(feet, forward * (front + ahead));
        if (physics.Raycast(feet + Vector3.UnitY * (threshold + Lintel), forward, out var wall, front + ahead, built)
            && WallOf(wall) is { } piece)
        {
            if (IsOutside(wall, piece))
            {
                StopBefore(wall, forward, pace);
                return true;
            }
            // The sensors begin before the head. If the creature has turned its head into a wall, they don't notice the wall.
            if (physics.Raycast(feet + Vector3.UnitY * (threshold + Knees), forward, out var closed, front, built)
                && WallOf(closed) is not null)
                return true;
        }
        var climbed = isClimbing;
        isClimbing = pace > Slowest && StepBefore(feet, forward * (legs.Radius + ahead)) > 0;
        if (isClimbing)
            body.Velocity = body.Velocity with { Y = ClimbingSpeed };
        else if (climbed)
            // At the top, the creature would fly on.
            body.Velocity = body.Velocity with { Y = Math.Min(0, body.Velocity.Y) };
        return false;
    }

    /// <summary>Whether a direction leads back to the doorway from which the creature has just turned away.</summary>
    /// <param name="yaw">Angle between this direction and the one in which the creature looks, in degrees.</param>
    public bool LeadsBack(float yaw) => creature.Engine.Clock.Time < shyUntil
        && Vector3.Dot(Vector3.Transform(creature.Transform.Forward, Maths.Yaw(yaw)), outwards) < 0;

    private static AnchoredBuilding? WallOf(in RayHit hit) =>
        hit.Collider.SceneObject.GetAbove<AnchoredBuilding>() is { PartType: PartType.Wall } wall ? wall : null;

    private void StopBefore(in RayHit wall, Vector3 forward, float pace)
    {
        (outwards, shyUntil) = (wall.Normal, creature.Engine.Clock.Time + Shyness);
        // The head stays outside, or it would get caught in the doorway when the creature turns.
        var slant = -Vector3.Dot(outwards, forward);
        var room = Math.Max(0, wall.Distance * slant - front);
        body.Velocity = forward * pace + outwards * Math.Max(0, slant * pace - room / GameClock.PhysicsStep)
            + Vector3.UnitY * Math.Min(0, body.Velocity.Y);
    }

    /// <summary>
    /// Whether the side of a wall that was hit is out of doors. Players can build a wall either way round, so the side that has walls all
    /// around is the room. If both sides have them, or neither, the front of the wall is outside.
    /// </summary>
    private bool IsOutside(in RayHit hit, AnchoredBuilding wall)
    {
        var isRoomBehind = IsRoom(hit.Point - hit.Normal * (WallDepth + Search), -hit.Normal);
        return IsRoom(hit.Point + hit.Normal * Search, hit.Normal) == isRoomBehind
            ? Vector3.Dot(hit.Normal, wall.Transform.Forward) < 0
            : isRoomBehind;
    }

    /// <summary>Whether there are walls in all directions from a place beside a wall. Ceilings and pillars don't count.</summary>
    /// <param name="place">A point right beside the wall, at the height of its lintel.</param>
    /// <param name="away">Direction from the wall to that point.</param>
    private bool IsRoom(Vector3 place, Vector3 away)
    {
        // Search for the ceiling a metre away from the wall, beyond the eaves, and from below the lintel, as some are as low as that.
        var size = physics.Raycast(place + away - Vector3.UnitY, Vector3.UnitY, out _, mask: built) ? LargestHall : LargestRoom;
        for (var yaw = -90; yaw <= 90; yaw += 45)
        {
            physics.RaycastAll(place, Vector3.Transform(away, Maths.Yaw(yaw)), hits, size, built);
            if (hits.TrueForAll(hit => WallOf(hit) is null))
                return false;
        }
        return true;
    }

    /// <summary>Returns the height of the step in the creature's way, in metres. 0 if there is none.</summary>
    private float StepBefore(Vector3 feet, Vector3 way)
    {
        var knees = feet + Vector3.UnitY * Highest;
        return physics.Raycast(knees + way, -Vector3.UnitY, out var top, Highest - Lowest, built) && top.Normal.Y > 0.99f
            && !physics.Raycast(knees, way, out _, way.Length(), built) ? Highest - top.Distance : 0;
    }
}
