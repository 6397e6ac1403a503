using System.Numerics;

namespace Drelan.Kesh.Mission.Building;

/// <summary>Turns stairs so that they lead up to a floor if there is one, otherwise away from the player.</summary>
/// <param name="below">Returns the floor straight below a place, or null.</param>
/// <param name="isWalled">Whether a wall bars a place.</param>
internal sealed class Stairways(Func<Vector3, Placed?> below, Func<Vector3, bool> isWalled)
{
    /// <summary>
    /// Edges from which the stairs lead to a floor count as this much nearer, in metres. This is the distance between two edges.
    /// </summary>
    private const float FloorBonus = 2.4f;

    /// <summary>The edge whose mark the player looks at counts as this much nearer, in metres: it comes before all others.</summary>
    private const float MarkBonus = 10;

    /// <summary>Of the two directions at an edge, the one along the player's view counts as nearer, by up to this many metres.</summary>
    private const float ViewBonus = 0.2f;

    /// <param name="turned">Degrees by which the player has turned the stairs.</param>
    public Joint Find(PiecePlan stairs, in Placed floor, in Aim aim, float turned)
    {
        var (best, least) = (default(Joint), float.MaxValue);
        var half = Vector3.UnitY * (stairs.Points.Max(point => point.Place.Y) / 2);
        foreach (var edge in Snapping.Of(floor.Plan, AnchorType.Stair))
        {
            var foot = floor.ToWorld(edge.Place);
            var beside = Vector3.Distance(foot, aim.Hit);
            if (beside < 0.01f)
                beside -= MarkBonus;
            // A player in the room would not see stairs that lead away behind its wall.
            foreach (var way in isWalled(foot + half) ? new[] { 0 } : [0, 180])
            {
                var placed = new Placed(stairs, foot, floor.Yaw + edge.Yaw + way);
                var onwards = Vector3.Dot(Vector3.Transform(Vector3.UnitZ, Maths.Yaw(placed.Yaw)), aim.Way);
                var away = beside - ViewBonus * onwards - FloorBonus * Use(placed);
                if (away < least)
                    (best, least) = (new(placed with { Yaw = placed.Yaw + turned }, foot), away);
            }
        }
        return best;
    }

    /// <summary>
    /// How useful stairs are at a place: 1 if they end at a floor, -2 if a floor or a wall blocks them, -0.5 if they end at a wall, where
    /// the player can still step aside, otherwise 0.
    /// </summary>
    private float Use(in Placed stairs)
    {
        var top = stairs.Plan.Points.MaxBy(point => point.Place.Y).Place;
        var (head, half) = (stairs.ToWorld(top), Vector3.UnitY * (top.Y / 2));
        if (HasFloor(stairs.ToWorld(top with { Z = top.Z / 2 })) || isWalled(stairs.Position + half))
            return -2;
        return HasFloor(stairs.ToWorld(top + new Vector3(0, 0, 0.3f))) ? 1 : isWalled(head - half) || isWalled(head + half) ? -0.5f : 0;

        bool HasFloor(Vector3 place) =>
            below(place + Vector3.UnitY * 0.2f) is { } floor && MathF.Abs(floor.Position.Y - head.Y) < PiecePlan.Touching;
    }
}
