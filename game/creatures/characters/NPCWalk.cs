using System.Numerics;
using Drelan.Kesh.Mission.MobManager;

namespace Drelan.Kesh.Mission.NPC;

/// <summary>
/// Takes a villager somewhere on foot: over floors and steps, and round trees, stones and walls as far as three feelers tell. It
/// finds no paths, so it may come to nothing.
/// </summary>
/// <param name="lowest">Height of the world below which the ground is too wet for him.</param>
internal sealed class NPCWalk(Transform body, float lowest)
{
    /// <summary>Metres a second.</summary>
    public const float Pace = 1.5f;

    /// <summary>Metres to which he feels before himself and to the sides, and degrees between.</summary>
    private const float Reach = 1.3f, SideReach = 0.9f, Side = 40;

    /// <summary>Metres. What is lower he steps on, and nearer than that he comes to nothing.</summary>
    private const float Step = 0.28f, Gap = 0.35f;

    /// <summary>Metres before the end from which on he minds nothing but how he stands or sits down there.</summary>
    private const float Arrival = 0.9f;

    private const float DegreesPerSecond = 240;

    /// <summary>Of what he pushes before himself to feel what is there.</summary>
    private static readonly Vector3 size = new(0.5f, 1, 0.1f);

    private readonly Physics physics = body.SceneObject.Engine.Physics;
    private readonly Steering steering = new(rotationSpeed: 1.5f, avoidanceAngle: 45, body.SceneObject.Engine.Random);
    private readonly int firm = ~body.SceneObject.Engine.Layers.Mask("Terrain", "Preview", "Border");
    private readonly int ground = body.SceneObject.Engine.Layers.Mask("Terrain", "Building", "Scenery");
    private float nearest = float.PositiveInfinity;

    /// <summary>Seconds for which he has come no nearer.</summary>
    public float AstrayFor { get; private set; }

    /// <returns>True when he stands there.</returns>
    public bool Proceed(Vector3 place, Quaternion turn, float seconds)
    {
        var way = Maths.Flat(place - body.Position);
        var left = way.Length();
        if (left < Arrival)
        {
            body.SetPose(Maths.MoveTowards(body.Position, place, Pace * seconds), Maths.RotateTowards(body.Rotation, turn, DegreesPerSecond * seconds));
            return body.Position == place && Maths.Angle(body.Rotation, turn) < 1;
        }
        AstrayFor = left < nearest ? 0 : AstrayFor + seconds;
        nearest = MathF.Min(nearest, left);

        // Whatever stands behind the place is in nobody's way.
        var ahead = Feel(0, MathF.Min(Reach, left));
        steering.Feel(ahead < Reach && ahead < left, Feel(-Side, SideReach) < SideReach, Feel(Side, SideReach) < SideReach);
        var next = body.Position + body.Forward * Math.Clamp(ahead - Gap, 0, Pace * seconds);
        if (FindGround(next, out var height))
            next.Y = Maths.MoveTowards(next.Y, height, 2 * Pace * seconds);
        steering.Steer(body.Forward, way, seconds);
        body.SetPose(next, Maths.Look(steering.Forward));
        return false;
    }

    /// <summary>The height of what one stands on there: the land, or a floor.</summary>
    private bool FindGround(Vector3 place, out float height)
    {
        var isFound = physics.Raycast(place + Vector3.UnitY * 2 * Step, -Vector3.UnitY, out var hit, 4, ground);
        height = hit.Point.Y;
        return isFound;
    }

    /// <returns>Metres that are free in that direction, up to the reach.</returns>
    private float Feel(float yaw, float reach)
    {
        var turn = body.Rotation * Maths.Yaw(yaw);
        var way = Vector3.Transform(Vector3.UnitZ, turn);
        // Doors open before who walks into them.
        var isFree = !physics.SweepBox(body.Position + Vector3.UnitY * (Step + size.Y / 2), size, turn, way, out var hit, reach, firm)
            || hit.Collider.SceneObject.Get<Hinge>() is not null;
        if (isFree && body.Position.Y < lowest + reach && FindGround(body.Position + way * reach, out var height) && height < MathF.Min(lowest, body.Position.Y))
            return 0;
        return isFree ? reach : hit.Distance;
    }
}
