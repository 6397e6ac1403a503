using System.Numerics;
using Drelan.Kesh.Mission.Building;

namespace Drelan.Kesh.Mission.MobManager;

/// <summary>
/// Stops a wild creature before the doorways of houses, so that players are safe inside even with their door open. A creature inside may go
/// from room to room, and leave.
/// </summary>
internal sealed class DoorwayGuard(SceneObject creature, StepClimber climber)
{
    /// <summary>Height of the middle of a lintel above the floor, in metres.</summary>
    private const float Lintel = 2.25f;

    /// <summary>Height above the floor at which walls are open only where they have a doorway, in metres.</summary>
    private const float Knees = 0.5f;

    /// <summary>Largest thickness of a wall, and how far beside it a place is examined, in metres.</summary>
    private const float WallDepth = 0.3f, Beside = 0.05f;

    /// <summary>How far roofs reach beyond their walls at most, and how high they are above a doorway, in metres.</summary>
    private const float Eaves = 0.6f, HighestRoof = 8;

    /// <summary>How far from a wall the other walls of a hall are found, in metres.</summary>
    private const float LargestHall = 25;

    /// <summary>How long a creature doesn't turn back to a doorway, in seconds. It would turn to and fro before it otherwise.</summary>
    private const float Shyness = 1;

    private readonly Physics physics = creature.Engine.Physics;
    private readonly int built = creature.Engine.Layers.Mask(GameLayers.Building);
    private readonly Body body = creature.Get<Body>()!;
    private readonly Animator animator = creature.Get<Animator>()!;
    private readonly List<RayHit> hits = [];

    /// <summary>Distance from the creature's middle to the front of its breast, in metres.</summary>
    private readonly float front = creature.Get<SphereCollider>() is { } breast ? breast.Offset.Z + breast.Radius : 0;

    private Vector3 outwards;
    private double shyUntil;

    /// <summary>Stops the creature if it is at a doorway. Has to be called in each physics step while it hunts or flees.</summary>
    /// <returns>Whether the creature is at a doorway or a wall, and has to turn away.</returns>
    public bool Update()
    {
        if (!animator.AppliesMotion)
            return false;
        var (feet, forward, ahead) = (creature.Transform.Position, creature.Transform.Forward, climber.Ahead(front));
        var floor = feet + Vector3.UnitY * climber.FindStep(ahead);
        if (!physics.Raycast(floor + Vector3.UnitY * Lintel, forward, out var wall, ahead, built) || WallOf(wall) is not { } piece)
            return false;
        if (IsOutside(wall, piece))
        {
            StopBefore(wall, forward);
            return true;
        }
        // The sensors begin before the head. If the creature has turned its head into a wall, they don't notice the wall.
        return physics.Raycast(floor + Vector3.UnitY * Knees, forward, out var closed, front, built) && WallOf(closed) is not null;
    }

    /// <summary>Whether a step from one place to another would lead into a house.</summary>
    public bool IsBarred(Vector3 place, Vector3 next)
    {
        var way = Maths.Flat(next - place);
        // The place may be on the doorstep already, right below the lintel. Rays don't notice what they begin in.
        var start = place - Maths.Normal(way) * WallDepth;
        return physics.Raycast(
            start with { Y = Math.Max(place.Y, next.Y) + Lintel }, way, out var wall, way.Length() + WallDepth, built)
            && WallOf(wall) is { } piece && IsOutside(wall, piece);
    }

    /// <summary>Whether a direction leads back to the doorway from which the creature has just turned away.</summary>
    /// <param name="yaw">Angle between this direction and the one in which the creature looks, in degrees.</param>
    public bool LeadsBack(float yaw) => creature.Engine.Clock.Time < shyUntil
        && Vector3.Dot(Vector3.Transform(creature.Transform.Forward, Maths.Yaw(yaw)), outwards) < 0;

    private static AnchoredBuilding? WallOf(in RayHit hit) =>
        hit.Collider.SceneObject.GetAbove<AnchoredBuilding>() is { PartType: PartType.Wall } wall ? wall : null;

    private void StopBefore(in RayHit wall, Vector3 forward)
    {
        (outwards, shyUntil) = (wall.Normal, creature.Engine.Clock.Time + Shyness);
        // The head stays outside, or it would get caught in the doorway when the creature turns.
        var (slant, pace) = (-Vector3.Dot(outwards, forward), Maths.Flat(animator.Velocity).Length());
        var room = Math.Max(0, wall.Distance * slant - front);
        body.Velocity = forward * pace + outwards * Math.Max(0, slant * pace - room / GameClock.PhysicsStep)
            + Vector3.UnitY * Math.Min(0, body.Velocity.Y);
    }

    /// <summary>
    /// Whether the side of a wall that was hit is out of doors, and the other one isn't. Players can build a wall either way round, so the
    /// side with a roof is the room, or else the one with walls all around. If neither has them, or both have them but no roof, as a house
    /// in a yard that isn't finished, the front of the wall is outside.
    /// </summary>
    private bool IsOutside(in RayHit hit, AnchoredBuilding wall)
    {
        var (here, behind) = (hit.Point + hit.Normal * Beside, hit.Point - hit.Normal * (WallDepth + Beside));
        var isCovered = IsCovered(here + hit.Normal * Eaves);
        if (isCovered != IsCovered(behind - hit.Normal * Eaves))
            return !isCovered;
        var isRoom = IsRoom(here, hit.Normal);
        return isRoom != IsRoom(behind, -hit.Normal) ? !isRoom
            : !(isRoom && isCovered) && Vector3.Dot(hit.Normal, wall.Transform.Forward) < 0;
    }

    /// <summary>Whether there is a ceiling or a roof above a place at the height of a lintel.</summary>
    private bool IsCovered(Vector3 place) =>
        // A flat ceiling begins right above the lintel.
        physics.Raycast(place - Vector3.UnitY / 2, Vector3.UnitY, out _, HighestRoof, built);

    /// <summary>Whether a place beside a wall has other walls all around. Ceilings and pillars don't count.</summary>
    /// <param name="away">Direction from the wall to the place.</param>
    private bool IsRoom(Vector3 place, Vector3 away)
    {
        for (var yaw = -90; yaw <= 90; yaw += 45)
        {
            physics.RaycastAll(place, Vector3.Transform(away, Maths.Yaw(yaw)), hits, LargestHall, built);
            if (!hits.Exists(static hit => WallOf(hit) is not null))
                return false;
        }
        return true;
    }
}
