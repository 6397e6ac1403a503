using System.Numerics;

namespace Drelan.Kesh.Mission.Building;

/// <summary>What the player looks at.</summary>
/// <param name="Target">The piece there, or none.</param>
/// <param name="Eye">Where he looks from.</param>
internal readonly record struct Aim(AnchoredBuilding? Target, Vector3 Hit, Vector3 Normal, Vector3 Eye);

/// <summary>Puts the preview where the player looks: at a snap point of the piece there, or freely.</summary>
internal sealed class PreviewPlacing(GameEngine engine)
{
    private readonly List<RayHit> hits = [];

    /// <summary>The snap point that it has found, in the world.</summary>
    public Vector3? Point { get; private set; }

    /// <summary>False when there is no place for it to be shown at.</summary>
    /// <param name="turned">Degrees that the player has turned it by.</param>
    public bool Place(BuildingPreview preview, in Aim aim, bool isField, float turned)
    {
        Point = null;
        var plan = preview.Piece.Plan;
        if (aim.Target is not { } target || isField || plan.SnapsTo.Count == 0 || plan.SnapsTo.Contains(AnchorType.None)
            || !Snapping.Joins(plan.Kind, target.PartType))
        {
            PlaceFreely(preview, aim, turned);
            return true;
        }
        var placed = target.Placed;
        if (Snapping.Find(plan, placed, aim.Hit, SideSeen(aim, placed), FloorBelow, turned, point => IsFree(plan, target, point)) is not { } joint)
            return false;
        Point = joint.Point;
        preview.Place(joint.Piece.Position, joint.Piece.Yaw);
        return true;
    }

    private static void PlaceFreely(BuildingPreview preview, in Aim aim, float turned)
    {
        var plan = preview.Piece.Plan;
        // On bare ground it looks at the player; on a wall away from it; on a floor along with it.
        var yaw = aim.Target switch
        {
            null => Snapping.Heading(aim.Eye - aim.Hit),
            _ when plan.Kind == PartType.WallFurniture => Snapping.Heading(aim.Normal),
            { } target => target.Placed.Yaw + turned,
        };
        preview.Place(aim.Hit + Vector3.UnitY * (aim.Target is null ? plan.Raised : 0), yaw);
    }

    /// <summary>Another floor lies there already. Fences take no place away.</summary>
    private static bool IsFree(PiecePlan preview, AnchoredBuilding target, SnapPoint point)
    {
        if (preview.Kind != PartType.Floor || !IsRealFloor(target.Plan))
            return true;
        var place = target.Placed.ToWorld(point.Place);
        foreach (var neighbour in target.Neighbours)
        {
            if (!IsRealFloor(neighbour.Plan))
                continue;
            var placed = neighbour.Placed;
            foreach (var other in neighbour.Plan.Points)
                if (other.Group == point.Group && Vector3.DistanceSquared(placed.ToWorld(other.Place), place) < PiecePlan.Touching * PiecePlan.Touching)
                    return false;
        }
        return true;
    }

    private static bool IsRealFloor(PiecePlan plan)
    {
        if (plan.Kind == PartType.Floor)
            foreach (var point in plan.Points)
                if (point.Group == SnapGroup.Floor)
                    return true;
        return false;
    }

    /// <summary>Who looks at the top of a wall means the side on which he stands.</summary>
    private static Vector3 SideSeen(in Aim aim, in Placed target)
    {
        if (MathF.Abs(aim.Normal.Y) < 0.7f)
            return aim.Normal;
        var forward = Vector3.Transform(Vector3.UnitZ, Maths.Yaw(target.Yaw));
        return Vector3.Dot(aim.Eye - target.Position, forward) >= 0 ? forward : -forward;
    }

    private Placed? FloorBelow(Vector3 place)
    {
        engine.Physics.RaycastAll(place, -Vector3.UnitY, hits, 100, engine.Layers.Mask("Building"));
        foreach (var hit in hits)
            if (hit.Collider.SceneObject.GetAbove<AnchoredBuilding>() is { } below && IsRealFloor(below.Plan))
                return below.Placed;
        return null;
    }
}
