using System.Numerics;
using Drelan.Kesh.Mission.NPC;

namespace Drelan.Kesh.Mission.MobManager;

/// <summary>
/// Leads a creature to its goal if its steering alone gets it no nearer, as out of a room or round a long fence. Only then, it searches for
/// a way.
/// </summary>
/// <param name="isBarred">Whether the creature has to keep from a step from one place to another. Null if it may go everywhere.</param>
internal sealed class Detour(Transform body, Func<Vector3, Vector3, bool>? isBarred = null)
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

    /// <summary>Number of steps that are tried in a frame.</summary>
    private const int StepsPerFrame = 15;

    /// <summary>
    /// Half the width that the creature needs between two walls, in metres. The search would miss the doorways if it had to be in their
    /// middle, but the largest creatures slide into them.
    /// </summary>
    private readonly float halfWidth = Math.Min(0.3f, body.SceneObject.Get<CapsuleCollider>()!.Radius);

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
    /// Returns the direction of the way to the goal, or null if the creature doesn't need one. Has to be called once a frame while the
    /// creature wants to get there.
    /// </summary>
    public Vector3? Find(Vector3 goal, float seconds)
    {
        var now = body.SceneObject.Engine.Clock.Time;
        if (now - lastTime > Memory)
            (search, route, IsLost, patience, before) = (null, null, false, Patience, body.Position);
        lastTime = now;
        patience -= seconds;
        if (search is null && NeedsWay(goal))
            search = new(body, goal, float.MinValue, halfWidth, isBarred);
        search?.ContinueSearch(StepsPerFrame);
        if (search?.Steps is { } found)
        {
            (route, search, next) = (search, null, 0);
            IsLost = !route.IsThere(found is [.., var last] ? last : body.Position);
            patience = IsLost ? Resignation : LongestStep;
        }
        if (route?.Steps is not { } steps || IsLost)
            return null;
        for (; next < steps.Count && Maths.Flat(steps[next] - body.Position).Length() < ReachedDistance; next++)
            patience = LongestStep;
        if (next < steps.Count && patience > 0)
            return Maths.Flat(steps[next] - body.Position);
        (route, patience, before) = (null, Patience, body.Position);
        return null;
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
