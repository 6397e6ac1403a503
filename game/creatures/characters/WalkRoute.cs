using System.Numerics;

namespace Drelan.Kesh.Mission.NPC;

/// <summary>
/// Searches for the way of a villager or an animal: around obstacles, over floors and stairs, and through doors. The search is spread over
/// several frames, and reaches no farther than players can see.
/// </summary>
/// <param name="lowest">Height in the world below which the ground is too wet to walk on.</param>
/// <param name="halfWidth">Half the width that the villager or animal needs between two walls, in metres.</param>
/// <param name="isBarred">Whether an animal has to keep from a step from one place to another. Null for villagers.</param>
internal sealed class WalkRoute(
    Transform body, Vector3 goal, float lowest, float halfWidth = WalkRoute.HalfWidth, Func<Vector3, Vector3, bool>? isBarred = null)
{
    /// <summary>
    /// Distance to the goal, in metres, from which only walls count as obstacles, as the villager may have to stand or sit among other
    /// things.
    /// </summary>
    public const float GoalRadius = 0.9f;

    /// <summary>Height of a ledge that a villager can step onto, in metres.</summary>
    public const float LedgeHeight = 0.28f;

    /// <summary>A goal that is this much higher or lower than a place, in metres, is on another storey.</summary>
    private const float StoreyGap = 1;

    /// <summary>Distance from the start at which the steps towards a farther goal end, in metres.</summary>
    private const float MaxDistance = 16;

    /// <summary>Distance between two steps, in metres.</summary>
    private const float StepLength = 0.4f;

    /// <summary>Height by which two ways above each other differ at least, in metres. A cat walks below stairs, and up on them.</summary>
    private const float StoreyHeight = 0.5f;

    /// <summary>Number of steps that are tried in a frame for a villager, and in the whole search for him or an animal.</summary>
    private const int StepsPerFrame = 100, MaxVillagerSteps = 8000, MaxSteps = 4000;

    /// <summary>The most that a slope may rise with each step, in metres.</summary>
    private const float MaxRise = 0.5f;

    /// <summary>Half the width that a villager needs between two walls, in metres.</summary>
    private const float HalfWidth = 0.3f;

    /// <summary>Height of a villager's eyes, in metres.</summary>
    private const float EyeHeight = 1.4f;

    /// <summary>
    /// Length of the detour that a villager prefers to squeezing through, or to waiting until somebody gets out of his way, in metres.
    /// </summary>
    private const float SqueezePenalty = 4;

    /// <summary>Number of steps that a villager keeps from somebody who stands in his way, so that the other can pass him.</summary>
    private const int StepsBefore = 3;

    /// <summary>Heights of a villager's knees and chest, where he may bump into something, in metres.</summary>
    private static readonly float[] heights = [LedgeHeight + HalfWidth, 1.3f];

    private static readonly (int X, int Z)[] ways = [(0, 1), (1, 1), (1, 0), (1, -1), (0, -1), (-1, -1), (-1, 0), (-1, 1)];

    private readonly Physics physics = body.SceneObject.Engine.Physics;
    private readonly int firm = ~body.SceneObject.Engine.Layers.Mask(GameLayers.Terrain, GameLayers.Preview, GameLayers.Border);
    private readonly int ground = body.SceneObject.Engine.Layers.Mask([.. GameLayers.Ground]);
    private readonly int walls = body.SceneObject.Engine.Layers.Mask(GameLayers.Building, GameLayers.Scenery);
    private readonly float tallness = body.SceneObject.Get<CapsuleCollider>()!.Height;
    private readonly Vector3 start = body.Position;
    private readonly PriorityQueue<Cell, float> open = new([(default, 0)]);
    private readonly Dictionary<Cell, Tried> tried = new() { [default] = new(body.Position, default, 0, false) };
    private readonly List<Collider> found = [];
    private Cell best;
    private bool isSomebodyThere;

    public Vector3 Goal => goal;

    /// <summary>The steps that the villager has to take. Null while the search is running.</summary>
    public IReadOnlyList<Vector3>? Steps { get; private set; }

    /// <summary>Whether the steps lead to the goal, or at least as far as the search reaches. If not, there is no way.</summary>
    public bool LeadsOn { get; private set; }

    /// <summary>
    /// Whether there is a way to the goal, even if somebody stands on it and the steps end before him. Also true if the steps lead towards
    /// a goal that is farther away than the search reaches.
    /// </summary>
    public bool LeadsToGoal { get; private set; }

    private bool IsBeyondReach => Level(goal - start) > MaxDistance;

    /// <summary>Whether the villager is so near the goal that only a wall could keep him from it, and there is none.</summary>
    public bool IsThere(Vector3 place) =>
        Level(goal - place) < GoalRadius && MathF.Abs(goal.Y - place.Y) < StoreyGap && IsOpen(place, goal);

    /// <summary>Continues the search. Has to be called once a frame until there are steps.</summary>
    /// <param name="most">Number of steps to try.</param>
    public void ContinueSearch(int most = StepsPerFrame)
    {
        for (var i = 0; i < most && Steps is null; i++)
            if (!open.TryDequeue(out var at, out _) || tried.Count > (isBarred is null ? MaxVillagerSteps : MaxSteps))
                Settle(best);
            else if (IsEnd(tried[at].Place))
            {
                (LeadsOn, LeadsToGoal) = (true, IsThere(tried[at].Place) || IsBeyondReach);
                Settle(at);
            }
            else
                Try(at);
    }

    private static float Level(Vector3 way) => Maths.Flat(way).Length();

    /// <summary>
    /// Whether the search ends at this place. If the goal is within <see cref="MaxDistance"/>, a villager's search ends only there:
    /// otherwise, he would walk on past a house that he can't enter.
    /// </summary>
    private bool IsEnd(Vector3 place) =>
        Level(place - start) > MaxDistance && (isBarred is not null || IsBeyondReach) || IsThere(place);

    private bool IsOpen(Vector3 from, Vector3 to)
    {
        var eyes = Vector3.UnitY * EyeHeight;
        return !physics.Raycast(from + eyes, to - from, out var hit, Vector3.Distance(from, to), walls)
            || hit.Collider.SceneObject.Get<Hinge>() is not null;
    }

    private void Try(Cell from)
    {
        var here = tried[from];
        if (Level(goal - here.Place) < Level(goal - tried[best].Place))
            best = from;
        var storey = (int)MathF.Round((here.Place.Y - start.Y) / StoreyHeight);
        foreach (var (x, z) in ways)
        {
            var to = new Cell(from.X + x, storey, from.Z + z);
            var cost = here.Cost + (x != 0 && z != 0 ? 1.414f : 1) * StepLength;
            var isKnown = tried.TryGetValue(to, out var there);
            var place = start + new Vector3(to.X * StepLength, 0, to.Z * StepLength);
            isSomebodyThere = there.IsTaken;
            if (!isKnown && (!FindPlace(here.Place, ref place) || isBarred?.Invoke(here.Place, place) == true))
            {
                // If there is no better way, a villager may squeeze out of the place where he sat among his things. Others can't get in
                // there. Animals don't squeeze, as that would lead them through forbidden doorways, and through walls that they stand at.
                if (isBarred is not null || Level(place - start) > GoalRadius || !IsOpen(start, place) || !IsFree(place, firm & ~ground))
                {
                    tried[to] = new(place, from, 0, false);
                    continue;
                }
                cost += SqueezePenalty;
            }
            cost += isSomebodyThere && !here.IsTaken ? SqueezePenalty : 0;
            if (isKnown && there.Cost <= cost)
                continue;
            tried[to] = new(isKnown ? there.Place : place, from, cost, isSomebodyThere);
            // Of ways with the same length, prefer the one closest to the straight line.
            var (gone, whole) = (place - start, goal - start);
            var aside = MathF.Abs(gone.X * whole.Z - gone.Z * whole.X) / MathF.Max(1, Level(whole));
            open.Enqueue(to, cost + Level(goal - place) + 0.02f * aside);
        }
    }

    /// <summary>Whether a villager can step from one place to another. Sets the height of the second one.</summary>
    private bool FindPlace(Vector3 from, ref Vector3 place)
    {
        place.Y = from.Y;
        if (!physics.Raycast(place + Vector3.UnitY * 2 * LedgeHeight, -Vector3.UnitY, out var hit, 2 * LedgeHeight + 2 * MaxRise, ground)
            || hit.Point.Y < MathF.Min(lowest, from.Y))
            return false;
        place.Y = hit.Point.Y;
        return place.Y - from.Y is > -MaxRise and < MaxRise && IsClimbable(from, place) && IsFree(place, firm);
    }

    /// <summary>Whether no high ledge is between two places. Stairs can be climbed from their foot, but not from the side.</summary>
    private bool IsClimbable(Vector3 from, Vector3 place)
    {
        if (place.Y - from.Y < LedgeHeight)
            return true;
        var middle = (from + place) / 2 + Vector3.UnitY * LedgeHeight;
        return physics.Raycast(middle, -Vector3.UnitY, out var hit, 2 * LedgeHeight, ground)
            && hit.Point.Y - from.Y < LedgeHeight && place.Y - hit.Point.Y < LedgeHeight;
    }

    /// <summary>Whether nothing is in this place, or only somebody who can walk away. Notes the latter.</summary>
    private bool IsFree(Vector3 place, int mask)
    {
        isSomebodyThere = false;
        foreach (var height in heights)
        {
            // Dogs and cats fit under stairs.
            if (height - halfWidth > tallness)
                break;
            physics.OverlapSphere(place + Vector3.UnitY * height, halfWidth, found, mask);
            foreach (var thing in found)
            {
                // Doors open for characters who walk into them.
                if (thing.SceneObject == body.SceneObject || thing.SceneObject.Get<Hinge>() is not null)
                    continue;
                if (thing.SceneObject.Get<Body>() is null)
                    return false;
                isSomebodyThere = true;
            }
        }
        return true;
    }

    private void Settle(Cell last)
    {
        var (steps, skipped) = (new List<Vector3>(), 0);
        for (var at = last; at != default; at = tried[at].From)
            if (tried[at].IsTaken)
            {
                steps.Clear();
                skipped = StepsBefore;
            }
            else if (skipped-- <= 0)
                steps.Add(tried[at].Place);
        steps.Reverse();
        Steps = steps;
    }

    /// <param name="Storey">The storey from which the cell was reached, as there may be a way above and one below.</param>
    private readonly record struct Cell(int X, int Storey, int Z);

    private readonly record struct Tried(Vector3 Place, Cell From, float Cost, bool IsTaken);
}
