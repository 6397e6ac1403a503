using System.Numerics;

namespace Drelan.Kesh.Mission.Building;

/// <summary>Places the preview where the player looks: at a snap point of the piece there, or freely.</summary>
internal sealed class PreviewPlacing
{
    /// <summary>Distance within which floors are aligned with each other, in metres.</summary>
    private const float AlignDistance = 2.6f;

    /// <summary>Floors whose heights differ by less than this many metres are put on the same level.</summary>
    private const float SameLevel = 0.4f;

    /// <summary>
    /// Greatest height of a table above its foot, in metres. Furniture can't stand on higher surfaces of other furniture, such as the edge
    /// of a board or a chimney.
    /// </summary>
    private const float HighestTable = 1.1f;

    private readonly List<Collider> near = [];
    private readonly GameEngine engine;
    private readonly Gables gables;
    private readonly Stairways stairways;
    private readonly SnapFinder snapFinder;
    private readonly BuildAimAssist aimAssist;

    public PreviewPlacing(GameEngine engine)
    {
        var nearby = new NearbyPieces(engine);
        (this.engine, gables, stairways, snapFinder) = (engine, new(engine), new(nearby.FloorBelow, nearby.IsWalled), new(nearby));
        aimAssist = new(engine, snapFinder, nearby, gables);
    }

    /// <summary>The snap point that the preview uses, in world coordinates; null when it is placed freely.</summary>
    public Vector3? Point { get; private set; }

    /// <summary>Whether the preview is a gable that doesn't fit the slope of the roof.</summary>
    public bool IsThroughRoof { get; private set; }

    /// <inheritdoc cref="PlacementFacts.LacksHold"/>
    public bool LacksHold { get; private set; }

    /// <inheritdoc cref="BuildAimAssist.Assist"/>
    public Aim Assist(BuildingPreview preview, in Aim aim, float turned) => aimAssist.Assist(preview, aim, turned);

    /// <summary>Places the preview. Returns false when there is no place to show it at.</summary>
    /// <param name="turned">Degrees by which the player has turned the piece.</param>
    public bool Place(BuildingPreview preview, in Aim aim, bool isField, float turned)
    {
        (Point, IsThroughRoof) = (null, false);
        var plan = preview.Piece.Plan;
        LacksHold = plan.Kind switch
        {
            PartType.FloorFurniture => aim.Normal.Y < SnapFinder.StandableNormal || aim.Target?.Plan.IsFence == true
                || aim.Target is { PartType: PartType.FloorFurniture } table && aim.Hit.Y - table.Transform.Position.Y > HighestTable,
            PartType.WallFurniture => MathF.Abs(aim.Normal.Y) > SnapFinder.StandableNormal
                || aim.Target is { PartType: PartType.Wall } wall && IsEnd(wall, aim.Normal),
            _ => false,
        };
        if (aim.Target is not { } target || isField || plan.SnapsTo.Count == 0 || plan.SnapsTo.Contains(AnchorType.None)
            || !Snapping.Joins(plan.Kind, target.PartType))
        {
            PlaceFreely(preview, aim, turned);
            return true;
        }
        if (snapFinder.Find(plan, aim, turned) is not { } joint)
            return false;
        if (plan.Kind == PartType.Stair)
            joint = stairways.Find(plan, target.Placed, aim, turned);
        Point = joint.Point;
        var place = joint.Piece;
        if (Gables.IsGable(plan))
            (IsThroughRoof, place) = gables.UnderRoof(place) is { } fitting ? (false, fitting) : (true, place);
        preview.Place(place.Position, place.Yaw);
        return true;
    }

    /// <summary>Whether the normal belongs to the narrow end of a wall, where nothing can hang.</summary>
    private static bool IsEnd(AnchoredBuilding wall, Vector3 normal) =>
        MathF.Abs(Vector3.Dot(normal, wall.Transform.Right)) > SnapFinder.StandableNormal;

    private void PlaceFreely(BuildingPreview preview, in Aim aim, float turned)
    {
        var plan = preview.Piece.Plan;
        if (aim.Target is null && plan.IsRealFloor && InLine(plan, aim.Hit + Vector3.UnitY * plan.Raised) is { } placed)
        {
            preview.Place(placed.Position, placed.Yaw);
            return;
        }
        // On bare ground, the piece faces the player, and a fence shows him its flank; on a wall, the piece faces away from it; on other
        // pieces, it turns with them.
        var yaw = aim.Target switch
        {
            null => Snapping.Heading(aim.Eye - aim.Hit) + (plan.IsFence ? 90 : 0),
            _ when plan.Kind == PartType.WallFurniture => Snapping.Heading(aim.Normal),
            { PartType: PartType.Floor } floor => AlongFloor(preview, floor.Placed.Yaw, Snapping.Heading(aim.Eye - aim.Hit)) + turned,
            { } target => target.Placed.Yaw + turned,
        };
        preview.Place(aim.Hit + Vector3.UnitY * (aim.Target is null ? plan.Raised : 0), yaw);
    }

    /// <summary>
    /// Rotation of a piece on a floor, in degrees. Floors look the same in all four directions: the piece faces the player when it is first
    /// shown on a floor, and keeps that direction.
    /// </summary>
    private static float AlongFloor(BuildingPreview preview, float floor, float towards)
    {
        var along = Maths.Repeat(floor + 45, 90) - 45;
        preview.Quarters ??= (int)MathF.Round(Maths.AngleDelta(along, towards) / 90);
        return along + 90 * preview.Quarters.Value;
    }

    /// <summary>
    /// Returns the place for a floor in line with the nearest one, so that no gap remains that nothing fits into. Null when a whole floor
    /// fits between them.
    /// </summary>
    private Placed? InLine(PiecePlan plan, Vector3 place)
    {
        var (floor, least) = ((AnchoredBuilding?)null, float.MaxValue);
        // Previews are triggers.
        engine.Physics.OverlapBox(
            place, new(4 * AlignDistance, 2 * AlignDistance, 4 * AlignDistance), Quaternion.Identity, near, triggers: true);
        foreach (var collider in near)
            if (collider.SceneObject.GetAbove<AnchoredBuilding>() is { IsPutUp: true } other && other.Plan.IsRealFloor
                && Vector3.Distance(other.Transform.Position, place) is var away && away < least)
                (floor, least) = (other, away);
        if (floor is null)
            return null;
        var (own, others) = (WidthOf(plan), WidthOf(floor.Plan));
        var (touching, step) = ((own + others) / 2, Math.Min(own, others));
        var way = Vector3.Transform(Maths.Flat(place - floor.Transform.Position), Maths.Yaw(-floor.Placed.Yaw));
        if (Math.Max(MathF.Abs(way.X), MathF.Abs(way.Z)) > touching + own)
            return null;
        var joined = floor.Placed.ToWorld(new(Round(way.X), 0, Round(way.Z)));
        // On a slope, each floor follows the ground.
        return new(plan, MathF.Abs(joined.Y - place.Y) < SameLevel ? joined : joined with { Y = place.Y }, floor.Placed.Yaw);

        float Round(float along) => touching % step + step * MathF.Round((along - touching % step) / step);
    }

    private static float WidthOf(PiecePlan floor) => 2 * floor.Points.Max(point => point.Place.X);
}
