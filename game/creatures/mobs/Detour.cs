using System.Numerics;
using Drelan.Kesh.Mission.NPC;

namespace Drelan.Kesh.Mission.MobManager;

/// <summary>
/// Leads a creature to its goal if its steering alone gets it no nearer, as out of a room or round a long fence. Only then, it searches for
/// a way.
/// </summary>
/// <param name="isBarred">Whether the creature has to keep from a step from one place to another.</param>
internal sealed class Detour(Transform body, Func<Vector3, Vector3, bool> isBarred)
{
    /// <summary>Seconds in which the creature has to get nearer by a number of metres, or it searches for a way.</summary>
    private const float Patience = 0.7f, MinProgress = 0.3f;

    /// <summary>Seconds until the creature searches again if there was no way.</summary>
    private const float Resignation = 4;

    /// <summary>Seconds after which the creature forgets its way if it has had nowhere to go since.</summary>
    private const float Memory = 3;

    /// <summary>Distance in metres at which a step of the way is reached, and seconds after which it counts as blocked.</summary>
    private const float ReachedDistance = 0.5f, LongestStep = 1;

    /// <summary>Distance in metres by which the goal may move before the creature searches for another way.</summary>
    private const float GoalTolerance = 2;

    /// <summary>Distance in metres by which the goal has to move before a waiting creature looks whether the way is free now.</summary>
    private const float SmallestMove = 0.7f;

    /// <summary>Height above the ground at which the creature looks for fences and walls in its way, in metres.</summary>
    private const float Knees = 0.5f;

    /// <summary>Number of steps that are tried in a second, whatever the frame rate. A search without success takes about 4000.</summary>
    private const int StepsPerSecond = 2000;

    /// <summary>
    /// Half the width that the creature needs between two walls, in metres. The search would miss the doorways if it had to be in their
    /// middle, but the largest creatures slide into them.
    /// </summary>
    private readonly float halfWidth = Math.Min(0.3f, body.SceneObject.Get<CapsuleCollider>()!.Radius);

    private readonly Physics physics = body.SceneObject.Engine.Physics;
    private readonly int firm = body.SceneObject.Engine.Layers.Mask(GameLayers.Building, GameLayers.Scenery);
    private WalkRoute? search;
    private WalkRoute? route;
    private int next;
    private float patience;
    private Vector3 before;
    private double lastTime = double.MinValue;

    /// <summary>Whether no way leads to the goal.</summary>
    public bool IsLost { get; private set; }

    /// <summary>Whether the creature should stand still, as it is still searching for a way, or there is none.</summary>
    public bool IsWaiting => IsLost || (search is not null && route is null);

    /// <summary>
    /// Whether a fence, a table, a post or another firm thing would stop the creature on the straight way to a player before it can hit
    /// him.
    /// </summary>
    /// <param name="reach">Distance from the front of the creature to a player whom it can just hit, in metres.</param>
    public bool IsHeldUp(Vector3 player, float reach)
    {
        // The creature rises on its way if the player stands up a slope, but not if he stands on a table.
        var way = player - body.Position;
        return IsBlocked(way, reach) || IsBlocked(Maths.Flat(way), reach);
    }

    /// <summary>Lets the creature search again at once if it has found no way, but the goal has moved since.</summary>
    public void Retry(Vector3 goal)
    {
        if (IsLost && Vector3.Distance(goal, route!.Goal) > SmallestMove)
            (IsLost, lastTime) = (false, double.MinValue);
    }

    /// <summary>
    /// Returns the direction of the way to the goal, or null if the creature doesn't need one. Has to be called once a frame while the
    /// creature wants to get there.
    /// </summary>
    public Vector3? Find(Vector3 goal, float seconds)
    {
        var now = body.SceneObject.Engine.Clock.Time;
        if (now - lastTime > Memory || (IsWaiting && HasComeOut(goal)))
            (search, route, IsLost, patience, before) = (null, null, false, Patience, body.Position);
        lastTime = now;
        patience -= seconds;
        if (search is null && NeedsWay(goal))
            search = new(body, goal, float.MinValue, halfWidth, isBarred);
        search?.ContinueSearch((int)(StepsPerSecond * seconds));
        if (search?.Steps is not null)
        {
            (route, search, next) = (search, null, 0);
            IsLost = !route.LeadsToGoal;
            patience = IsLost ? Resignation : LongestStep;
        }
        if (route?.Steps is not { } steps || IsLost)
            return null;
        for (; next < steps.Count && HasPassed(steps); next++)
            patience = LongestStep;
        if (next < steps.Count && patience > 0)
            return Maths.Flat(steps[next] - body.Position);
        (route, patience, before) = (null, Patience, body.Position);
        return null;
    }

    private bool IsBlocked(Vector3 way, float reach) =>
        way.Length() > reach
        && physics.SweepBox(body.Position + Vector3.UnitY * Knees, new(1.5f * halfWidth, 0.15f, 0.01f), Maths.Look(Maths.Flat(way)),
            way, out var hit, way.Length() - reach, firm)
        // Doors and gates give way.
        && hit.Collider.SceneObject.Get<Hinge>() is null;

    private float Distance(Vector3 place) => Maths.Flat(place - body.Position).Length();

    /// <summary>
    /// Whether the next step is reached, or lies behind the creature, as it may have walked on during the search. It would turn back
    /// otherwise. Steps on stairs can lie right above a creature that still has to go round to their foot.
    /// </summary>
    private bool HasPassed(IReadOnlyList<Vector3> steps) => Distance(steps[next]) is var left
        && (left < ReachedDistance
            || (next + 1 < steps.Count && Distance(steps[next + 1]) + MathF.Abs(steps[next + 1].Y - steps[next].Y) < left));

    /// <summary>Whether the goal has moved to where nothing is between it and the creature, as a player who leaves his house.</summary>
    private bool HasComeOut(Vector3 goal)
    {
        var way = goal - body.Position;
        return Vector3.Distance(goal, (search ?? route)!.Goal) > SmallestMove && !isBarred(body.Position, goal)
            && !physics.Raycast(body.Position + Vector3.UnitY * Knees, way, out _, way.Length(), firm);
    }

    private bool NeedsWay(Vector3 goal)
    {
        if (route is not null)
            return Vector3.Distance(goal, route.Goal) > GoalTolerance || IsLost && patience <= 0;
        if (patience > 0)
            return false;
        var progress = Maths.Flat(goal - before).Length() - Maths.Flat(goal - body.Position).Length();
        (patience, before) = (Patience, body.Position);
        return progress < MinProgress;
    }
}
