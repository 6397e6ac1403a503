using System.Numerics;

namespace Drelan.Kesh.Mission.Building;

/// <summary>
/// Finds the snap point where a piece joins the one that the player looks at, considering the pieces that stand there already.
/// </summary>
internal sealed class SnapFinder(NearbyPieces nearby)
{
    /// <summary>Things can stand on a surface if the y component of its normal is above this.</summary>
    public const float StandableNormal = 0.7f;

    /// <summary>Distance beside a wall at which the floor next to it is searched, in metres.</summary>
    private const float BesideWall = 0.3f;

    /// <summary>Floors whose centres are nearer than this many metres share an edge. Diagonal neighbours are farther away.</summary>
    private const float NextTo = 2.5f;

    /// <summary>A free edge of a floor is preferred to one with a wall if it is at most this much farther away, in metres.</summary>
    private const float FreeEdgeBonus = 0.5f;

    /// <param name="turned">Degrees by which the player has turned the piece.</param>
    /// <param name="besideWalls">Whether to skip points where a wall stands already.</param>
    public Joint? Find(PiecePlan plan, in Aim aim, float turned, bool besideWalls = false)
    {
        if (besideWalls || plan.Kind != PartType.Wall || !aim.Target!.Plan.IsRealFloor)
            return Nearest(plan, aim, turned, besideWalls);
        var (any, free) = (Nearest(plan, aim, turned, besideWalls: false), Nearest(plan, aim, turned, besideWalls: true));
        return any is { } one
            && free is { } other
            && Vector3.Distance(other.Point, aim.Hit) < Vector3.Distance(one.Point, aim.Hit) + FreeEdgeBonus
            ? free
            : any;
    }

    /// <summary>Whether no other floor lies at the snap point yet. Fences don't take the place of a floor.</summary>
    public static bool IsFree(PiecePlan preview, AnchoredBuilding target, SnapPoint point)
    {
        if (!preview.IsRealFloor || !target.Plan.IsRealFloor)
            return true;
        var place = target.Placed.ToWorld(point.Place);
        foreach (var neighbour in target.Neighbours)
        {
            if (!neighbour.Plan.IsRealFloor)
                continue;
            var placed = neighbour.Placed;
            foreach (var other in neighbour.Plan.Points)
                if (other.Group == point.Group
                    && Vector3.DistanceSquared(placed.ToWorld(other.Place), place) < PiecePlan.Touching * PiecePlan.Touching)
                    return false;
        }
        return true;
    }

    /// <summary>Whether a wall that touches the piece stands at this place already.</summary>
    public static bool HasWall(AnchoredBuilding piece, Vector3 place) =>
        piece.Neighbours.Exists(neighbour =>
            neighbour.IsWall() && Vector3.Distance(neighbour.Transform.Position, place) < PiecePlan.Touching);

    /// <summary>The side of a wall on which a place lies, as the normal of that side.</summary>
    public static Vector3 SideOf(Vector3 place, in Placed wall)
    {
        var forward = Vector3.Transform(Vector3.UnitZ, Maths.Yaw(wall.Yaw));
        return Vector3.Dot(place - wall.Position, forward) >= 0 ? forward : -forward;
    }

    private Joint? Nearest(PiecePlan plan, in Aim aim, float turned, bool besideWalls)
    {
        var (target, placed) = (aim.Target!, aim.Target!.Placed);
        var found = Snapping.Find(plan, placed, aim.Hit, SideSeen(aim, placed), nearby.FloorBelow, turned,
            point => IsFree(plan, target, point)
                && !(besideWalls && plan.Kind == PartType.Wall && HasWall(target, placed.ToWorld(point.Place))));
        return found is { } wall && plan is { Kind: PartType.Wall, Turns: RotationType.None } && target.Plan.IsRealFloor
            ? wall with { Piece = Outwards(wall.Piece, target, aim.Eye) } : found;
    }

    /// <summary>
    /// Turns a wall between two floors so that its outer side faces the one that is less of a house, such as a porch: the floor with fewer
    /// walls, else the one with fewer floors around it. If they are equal, the outer side faces away from the player.
    /// </summary>
    private Placed Outwards(in Placed wall, AnchoredBuilding floor, Vector3 builder)
    {
        var inwards = Vector3.Transform(Vector3.UnitZ, Maths.Yaw(wall.Yaw));
        if (nearby.FloorUnder(wall.Position - inwards * BesideWall + Vector3.UnitY * BesideWall) is not { } other || !IsLevel(other, floor))
            return wall;
        var order = HouseAround(floor).CompareTo(HouseAround(other));
        return order > 0 || order == 0 && Vector3.Dot(builder - wall.Position, inwards) >= 0 ? wall : wall with { Yaw = wall.Yaw + 180 };
    }

    private static (int Walls, int Floors) HouseAround(AnchoredBuilding floor) => (
        floor.Neighbours.Count(piece => piece.IsWall() && IsLevel(piece, floor)),
        floor.Neighbours.Count(piece =>
            piece.Plan.IsRealFloor && Vector3.Distance(piece.Transform.Position, floor.Transform.Position) < NextTo));

    private static bool IsLevel(AnchoredBuilding piece, AnchoredBuilding other) =>
        MathF.Abs(piece.Transform.Position.Y - other.Transform.Position.Y) < PiecePlan.Touching;

    /// <summary>The side of the target that the player looks at. If he looks at the top of a wall, the side on which he stands.</summary>
    private static Vector3 SideSeen(in Aim aim, in Placed target) =>
        MathF.Abs(aim.Normal.Y) < StandableNormal ? aim.Normal : SideOf(aim.Eye, target);
}
