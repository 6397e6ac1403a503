using System.Numerics;

namespace Drelan.Kesh.Mission.Building;

/// <summary>The place where a piece joins another one.</summary>
/// <param name="Point">The snap point that was used, in world coordinates.</param>
public readonly record struct Joint(Placed Piece, Vector3 Point);

/// <summary>Works out where a piece joins the one that the player looks at.</summary>
internal static class Snapping
{
    /// <summary>Returns the place of a piece at the target; null when no snap point fits.</summary>
    /// <param name="normal">Normal of the surface that the player looks at.</param>
    /// <param name="below">Returns the floor straight below a place, or null.</param>
    /// <param name="turned">Degrees by which the player has turned the piece.</param>
    /// <param name="isFree">Returns false for points that are taken. Null allows all.</param>
    public static Joint? Find(PiecePlan preview, in Placed target, Vector3 hit, Vector3 normal, Func<Vector3, Placed?> below,
        float turned = 0, Func<SnapPoint, bool>? isFree = null) =>
        Joins(preview.Kind, target.Plan.Kind) && Nearest(preview, target, hit, isFree) is { } point
            ? Join(preview, target, point, normal, below, turned)
            : null;

    /// <summary>Returns the place of a piece at one snap point of the target; null when the piece doesn't fit there.</summary>
    /// <param name="normal">Normal of the side of the target on which the player is.</param>
    /// <param name="below">Returns the floor straight below a place, or null.</param>
    /// <param name="turned">Degrees by which the player has turned the piece.</param>
    public static Joint? Join(
        PiecePlan preview, in Placed target, SnapPoint point, Vector3 normal, Func<Vector3, Placed?> below, float turned = 0)
    {
        var place = target.ToWorld(point.Place);
        return PlaceAt(place, preview, target, point, normal, below, turned) is { } found ? new(found, place) : null;
    }

    /// <summary>Returns the points of a piece that match an anchor type.</summary>
    public static IEnumerable<SnapPoint> Of(PiecePlan piece, AnchorType type) => type switch
    {
        AnchorType.All => piece.Points,
        AnchorType.CentralEdge or AnchorType.Stair => In(piece, SnapGroup.CentralEdge),
        AnchorType.Side => In(piece, SnapGroup.SideEdge),
        AnchorType.Angular => In(piece, SnapGroup.Angular),
        AnchorType.Cross => In(piece, SnapGroup.Cross),
        AnchorType.Diagonal => In(piece, SnapGroup.Diagonal),
        AnchorType.Pillar => In(piece, SnapGroup.Pillar),
        AnchorType.Roof => In(piece, SnapGroup.RoofCentral).Concat(In(piece, SnapGroup.RoofSide)),
        AnchorType.RoofCentral => In(piece, SnapGroup.RoofCentral),
        AnchorType.RoofSide => In(piece, SnapGroup.RoofSide),
        AnchorType.RoofAngle => In(piece, SnapGroup.AngleRoof),
        AnchorType.RoofAngleInner => In(piece, SnapGroup.AngleInnerRoof),
        AnchorType.Door => In(piece, SnapGroup.Door),
        AnchorType.Center => In(piece, SnapGroup.Main),
        AnchorType.Floor => In(piece, SnapGroup.Floor),
        AnchorType.FloorSmall => In(piece, SnapGroup.SmallFloor),
        AnchorType.Wall => Or(In(piece, SnapGroup.Wall), In(piece, SnapGroup.CentralEdge)),
        AnchorType.SmallWall => Or(In(piece, SnapGroup.SideWall), In(piece, SnapGroup.SideEdge)),
        _ => [],
    };

    /// <summary>Whether a piece of one type may join a piece of another.</summary>
    public static bool Joins(PartType preview, PartType target) => preview switch
    {
        PartType.WallFurniture or PartType.Roof or PartType.RoofAngle or PartType.RoofAngleInner or PartType.PillarHorizontal =>
            target == PartType.Wall,
        PartType.FloorFurniture or PartType.Stair or PartType.Pillar => target == PartType.Floor,
        _ => true,
    };

    public static float Heading(Vector3 way) => MathF.Atan2(way.X, way.Z) * Maths.ToDegrees;

    private static Placed? PlaceAt(Vector3 place, PiecePlan preview, in Placed target, SnapPoint point, Vector3 normal,
        Func<Vector3, Placed?> below, float turned)
    {
        if (preview.Kind == PartType.Floor && target.Plan.Kind == PartType.Floor)
            place.Y = target.Position.Y;
        var yaw = Facing(preview.Kind, point, target, place) + turned;
        if (preview.Kind is not (PartType.Floor or PartType.Roof or PartType.RoofAngle or PartType.Pillar))
            return new(preview, place, preview.Kind == PartType.PillarHorizontal ? Heading(normal) + turned : yaw);

        // Uses the piece's own local points, so that the result doesn't depend on where the preview was before.
        var own = OwnPoint(preview);
        if (preview.Kind == PartType.Pillar)
            return new(preview, place - new Vector3(0, own.Y, 0), target.Yaw + turned);
        var length = Maths.Flat(own).Length();
        if (preview.Kind != PartType.Floor)
            return new(preview, place + target.Forward(point) * length, yaw);
        if (target.Plan.Kind is PartType.Floor or PartType.Stair)
            return new(preview, place - target.Forward(point) * length, yaw);
        if (preview.SnapsToAimedSide)
            return new(preview, place + Maths.Normal(Maths.Flat(normal)) * length, yaw);
        return below(place) is { } floor ? new(preview, floor.Position with { Y = place.Y }, floor.Yaw) : null;
    }

    private static SnapPoint? Nearest(PiecePlan preview, in Placed target, Vector3 hit, Func<SnapPoint, bool>? isFree)
    {
        var (nearest, least) = ((SnapPoint?)null, float.MaxValue);
        foreach (var type in preview.SnapsTo)
            foreach (var point in Of(target.Plan, type))
                if (Vector3.DistanceSquared(target.ToWorld(point.Place), hit) is var away && away < least && isFree?.Invoke(point) != false)
                    (nearest, least) = (point, away);
        return nearest;
    }

    private static Vector3 OwnPoint(PiecePlan preview) =>
        Of(preview, preview.Kind is PartType.Roof or PartType.RoofAngle ? AnchorType.CentralEdge : AnchorType.All)
            .MinBy(own => own.Place.Length()).Place;

    private static IEnumerable<SnapPoint> In(PiecePlan piece, SnapGroup group) => piece.Points.Where(point => point.Group == group);

    private static IEnumerable<SnapPoint> Or(IEnumerable<SnapPoint> points, IEnumerable<SnapPoint> others) =>
        points.Any() ? points : others;

    private static float Facing(PartType kind, SnapPoint point, in Placed target, Vector3 place) => kind switch
    {
        PartType.Door or PartType.Pillar => target.Yaw,
        PartType.RoofAngleInner => Heading(target.Position - place),
        _ => target.Yaw + point.Yaw,
    };
}
