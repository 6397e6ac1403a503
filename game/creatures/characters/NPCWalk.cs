using System.Numerics;

namespace Drelan.Kesh.Mission.NPC;

/// <summary>Takes a villager to a place on foot. If there is no way, he may never arrive.</summary>
/// <param name="lowest">Height in the world below which the ground is too wet for the villager to walk on.</param>
internal sealed class NPCWalk(Transform body, float lowest)
{
    /// <summary>Walking speed, in metres a second.</summary>
    public const float WalkSpeed = 1.5f;

    private const float DegreesPerSecond = 240;

    /// <summary>
    /// Distance in metres from which the villager may leave out a point of his route, if he can walk straight to the next one. This cuts
    /// corners.
    /// </summary>
    private const float SkipDistance = 0.7f;

    /// <summary>Distance in metres at which the villager has reached a point of his route.</summary>
    private const float ReachedDistance = 0.1f;

    /// <summary>Distance in metres that a villager keeps from anybody in his way, and seconds for which he waits there.</summary>
    private const float KeptDistance = 0.35f, WaitSeconds = 0.6f;

    /// <summary>Distance in metres by which a villager has to come nearer to the goal. Otherwise, he counts as lost.</summary>
    private const float MinProgress = 0.5f;

    /// <summary>Size of the box that is moved ahead of the villager to feel obstacles, and its centre above his feet.</summary>
    private static readonly Vector3 size = new(0.4f, 1, 0.1f), middle = new(0, 0.8f, 0);

    /// <summary>Where the feet look for ground: below their middle, and beside it if the ground there is too low.</summary>
    private static readonly Vector3[] feet = [default, new(0.1f, 0, 0), new(-0.1f, 0, 0), new(0, 0, 0.1f), new(0, 0, -0.1f)];

    private readonly Physics physics = body.SceneObject.Engine.Physics;
    private readonly int firm = ~body.SceneObject.Engine.Layers.Mask(GameLayers.Terrain, GameLayers.Preview, GameLayers.Border);
    private readonly int ground = body.SceneObject.Engine.Layers.Mask([.. GameLayers.Ground]);
    private WalkRoute? route;
    private int next;
    private float nearest = float.PositiveInfinity;
    private float waited;

    /// <summary>Seconds for which the villager has come no nearer to the goal. Infinite if no way leads there.</summary>
    public float AstrayFor { get; private set; }

    /// <returns>True when the villager has arrived.</returns>
    public bool Proceed(Vector3 place, Quaternion turn, float seconds)
    {
        if (route?.Goal != place)
            LookRound(place);
        if (route!.IsThere(body.Position))
        {
            body.SetPose(Maths.MoveTowards(body.Position, place, WalkSpeed * seconds),
                Maths.RotateTowards(body.Rotation, turn, DegreesPerSecond * seconds));
            return body.Position == place && Maths.Angle(body.Rotation, turn) < 1;
        }
        var left = Maths.Flat(place - body.Position).Length();
        AstrayFor = left < nearest - MinProgress ? 0 : AstrayFor + seconds;
        nearest = AstrayFor == 0 ? left : nearest;

        if (route.Steps is not { } steps)
            route.ContinueSearch();
        else if (Follow(steps, seconds))
        {
            if (!route.LeadsOn)
                AstrayFor = float.PositiveInfinity;
            LookRound(place);
        }
        return false;
    }

    private void LookRound(Vector3 place) => (route, next, waited) = (new(body, place, lowest), 0, 0);

    /// <returns>True at the end of the steps, or when the villager has to search for another way.</returns>
    private bool Follow(IReadOnlyList<Vector3> steps, float seconds)
    {
        while (next < steps.Count && Maths.Flat(steps[next] - body.Position).Length() is var left
            && (left < ReachedDistance || left < SkipDistance && next + 1 < steps.Count && IsClear(steps[next + 1])))
        {
            // A villager who has stepped off the stairs has to search for another way.
            if (left < ReachedDistance && MathF.Abs(steps[next].Y - body.Position.Y) > WalkRoute.LedgeHeight)
                return true;
            next++;
        }
        if (next == steps.Count)
            return true;
        var way = Maths.Flat(steps[next] - body.Position);
        var turned = Maths.RotateTowards(body.Rotation, Maths.Look(way), DegreesPerSecond * seconds);
        // The villager turns before he walks off.
        var pace = MathF.Min(way.Length(), WalkSpeed * Math.Clamp(1.5f - Maths.Angle(turned, Maths.Look(way)) / 45, 0, 1) * seconds);
        // The steps lead around fixed obstacles, so only movable ones are checked here.
        var place = body.Position + Maths.Normal(way) * Math.Clamp(Feel(way, 2 * KeptDistance, firm & ~ground) - KeptDistance, 0, pace);
        if (FindGround(place, out var height))
            place.Y = Maths.MoveTowards(place.Y, height, 2 * WalkSpeed * seconds);
        waited = pace > 0 && Maths.Flat(place - body.Position).Length() < pace / 2 ? waited + seconds : 0;
        body.SetPose(place, turned);
        return waited > WaitSeconds;
    }

    /// <summary>
    /// Finds the height of the land or floor at a place. The feet are wider than the gap between stairs and the floor beside them.
    /// </summary>
    private bool FindGround(Vector3 place, out float height)
    {
        height = float.MinValue;
        foreach (var aside in feet)
            if (height < place.Y - WalkRoute.LedgeHeight
                && physics.Raycast(place + aside + Vector3.UnitY * 0.56f, -Vector3.UnitY, out var hit, 4, ground))
                height = MathF.Max(height, hit.Point.Y);
        return height > float.MinValue;
    }

    /// <summary>Whether the villager can walk straight to a place: over no edge, as between stairs and the floor above them.</summary>
    private bool IsClear(Vector3 place)
    {
        var (way, height) = (place - body.Position, body.Position.Y);
        for (var part = 0.25f; part <= 1; part += 0.25f)
        {
            var before = height;
            if (!FindGround(body.Position + way * part, out height) || MathF.Abs(height - before) > WalkRoute.LedgeHeight)
                return false;
        }
        way = Maths.Flat(way);
        return Feel(way, way.Length(), firm) == way.Length();
    }

    /// <returns>Free distance in this direction, in metres, up to the given reach.</returns>
    private float Feel(Vector3 way, float reach, int mask) =>
        physics.SweepBox(body.Position + middle, size, Maths.Look(way), Maths.Normal(way), out var hit, reach, mask) ? hit.Distance : reach;
}
