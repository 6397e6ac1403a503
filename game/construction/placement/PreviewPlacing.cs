using System.Numerics;

namespace Drelan.Kesh.Mission.Building;

/// <summary>What the player looks at.</summary>
/// <param name="Target">The piece there, or none.</param>
/// <param name="Eye">Where he stands.</param>
/// <param name="Way">Of his look.</param>
internal readonly record struct Aim(AnchoredBuilding? Target, Vector3 Hit, Vector3 Normal, Vector3 Eye, Vector3 Way);

/// <summary>Puts the preview where the player looks: at a snap point of the piece there, or freely.</summary>
internal sealed class PreviewPlacing
{
    /// <summary>Metres by which a floor moves along each of its edges to another one that is near: nobody leaves such a gap on purpose.</summary>
    private const float ToFloor = 1.25f;

    /// <summary>Metres to the middle of an edge from who looks at the ground along it.</summary>
    private const float ToEdge = 2;

    /// <summary>The same for fences, which may well run beside each other.</summary>
    private const float ToFence = 0.8f;

    /// <summary>Metres beside the middle of a doorway.</summary>
    private const float ToDoorway = 1;

    /// <summary>Half the width of one.</summary>
    private const float Doorway = 0.5f;

    /// <summary>How much the height of a doorway counts: one looks up and down at it, but not at that of another storey.</summary>
    private const float Storeys = 0.15f;

    /// <summary>How much it counts that a doorway is farther away than what one looks at: that may be the wall of another room.</summary>
    private const float Behind = 0.5f;

    private const float Reach = 2.6f;

    /// <summary>Metres between the heights of two floors that are meant to be one.</summary>
    private const float SameLevel = 0.4f;

    /// <summary>Metres before a wall where the floor of the room surely is.</summary>
    private const float BeforeWall = 0.3f;

    /// <summary>And between it and what stands before it.</summary>
    private const float Gap = 0.05f;

    /// <summary>What faces up more than this can be stood on.</summary>
    private const float Upwards = 0.7f;

    private readonly List<RayHit> hits = [];
    private readonly List<Collider> near = [];
    private readonly GameEngine engine;
    private readonly Gables gables;
    private readonly Stairways stairways;

    public PreviewPlacing(GameEngine engine) => (this.engine, gables, stairways) = (engine, new(engine), new(FloorBelow, IsWalled));

    /// <summary>The snap point that it has found, in the world.</summary>
    public Vector3? Point { get; private set; }

    /// <summary>It is a gable that no slope goes with.</summary>
    public bool IsThroughRoof { get; private set; }

    /// <inheritdoc cref="PlacementFacts.LacksHold"/>
    public bool LacksHold { get; private set; }

    /// <summary>False when there is no place for it to be shown at.</summary>
    /// <param name="turned">Degrees that the player has turned it by.</param>
    public bool Place(BuildingPreview preview, in Aim aim, bool isField, float turned)
    {
        (Point, IsThroughRoof) = (null, false);
        var plan = preview.Piece.Plan;
        LacksHold = plan.Kind switch
        {
            PartType.FloorFurniture => aim.Normal.Y < Upwards || aim.Target?.Plan.IsFence == true,
            PartType.WallFurniture => MathF.Abs(aim.Normal.Y) > Upwards,
            _ => false,
        };
        if (aim.Target is not { } target || isField || plan.SnapsTo.Count == 0 || plan.SnapsTo.Contains(AnchorType.None)
            || !Snapping.Joins(plan.Kind, target.PartType))
        {
            PlaceFreely(preview, aim, turned);
            return true;
        }
        if (Find(plan, aim, turned) is not { } joint)
            return false;
        if (plan.Kind == PartType.Stair)
            joint = stairways.Find(plan, target.Placed, aim, turned);
        Point = joint.Point;
        var place = joint.Piece;
        if (Gables.Are(plan))
            (IsThroughRoof, place) = gables.UnderRoof(place) is { } fitting ? (false, fitting) : (true, place);
        preview.Place(place.Position, place.Yaw);
        return true;
    }

    /// <summary>What he means who looks only near it.</summary>
    public Aim Lean(BuildingPreview preview, in Aim aim, float turned) => (aim.Target, preview.Piece.Plan) switch
    {
        (_, { Kind: PartType.Door } plan) => LeanOnDoorways(aim, plan, turned),
        (null, var plan) when plan.SnapsTo.Count > 0 && !plan.SnapsTo.Contains(AnchorType.None) => LeanOnFloors(aim, plan, turned),
        ({ } target, var plan) when Gables.Are(plan) && target.IsRoof() => LeanOnWalls(aim, plan, turned),
        // In a small room one mostly sees walls.
        ({ PartType: PartType.Wall }, { Kind: PartType.Stair }) when FloorBefore(aim, BeforeWall) is { } floor => OnFloor(aim, floor),
        ({ PartType: PartType.Wall } or { Plan.IsFence: true }, { Kind: PartType.FloorFurniture }) when FloorBefore(aim, BeforeWall) is { } floor =>
            OnFloor(aim, floor, preview.ReachTo(-aim.Normal) + Gap),
        // What stands there has sides too, at which nothing can hang, and only who looks down on it means its top.
        ({ PartType: PartType.FloorFurniture }, { Kind: PartType.FloorFurniture })
            when (aim.Normal.Y < Upwards || aim.Way.Y > -Upwards) && FloorBefore(aim, Gap) is { } floor =>
            OnFloor(aim, floor),
        ({ PartType: PartType.WallFurniture } other, { Kind: PartType.WallFurniture }) => LeanOnItsWall(aim, other.Transform),
        // Doors carry nothing, but hang in walls that do.
        ({ PartType: PartType.Door } door, { Kind: PartType.Roof or PartType.RoofAngle })
            when door.Neighbours.Find(neighbour => neighbour.IsWall()) is { } doorway => aim with { Target = doorway },
        _ => aim,
    };

    /// <summary>Who looks at the ground right beside a floor, or where a fence would go on, means these.</summary>
    private Aim LeanOnFloors(in Aim aim, PiecePlan plan, float turned)
    {
        var isFence = plan.IsFence;
        var (found, least) = (aim, isFence ? ToFence : plan.Kind == PartType.Floor ? ToFloor : ToEdge);
        engine.Physics.OverlapBox(aim.Hit, new(2 * Reach, 1, 2 * Reach), Quaternion.Identity, near);
        foreach (var collider in near)
            if (collider.SceneObject.GetAbove<AnchoredBuilding>() is { IsPreview: false, PartType: PartType.Floor } floor
                && floor.Plan.IsRealFloor != isFence
                && Find(plan, aim with { Target = floor }, turned, besideWalls: true) is { } joint
                && Beside(joint.Piece, aim.Hit) is var away && away < least)
                (found, least) = (aim with { Target = floor, Hit = joint.Point }, away);
        return found;
    }

    /// <summary>Metres between a place on the ground and the middle of a piece: for a floor, all of the square that it would fill is near.</summary>
    private static float Beside(in Placed piece, Vector3 place)
    {
        var way = Vector3.Transform(Maths.Flat(place - piece.Position), Maths.Yaw(-piece.Yaw));
        return piece.Plan.IsRealFloor ? Math.Max(MathF.Abs(way.X), MathF.Abs(way.Z)) : way.Length();
    }

    /// <summary>What hangs there holds nothing else: the place is on the wall behind it.</summary>
    private static Aim LeanOnItsWall(in Aim aim, Transform hanging)
    {
        var outwards = hanging.Forward;
        return Vector3.Dot(aim.Way, outwards) is < -0.1f and var towards
            ? aim with { Hit = aim.Hit + aim.Way * (Vector3.Dot(hanging.Position - aim.Hit, outwards) / towards), Normal = outwards } : aim;
    }

    /// <summary>Who looks into the open end of a roof means its gable.</summary>
    private Aim LeanOnWalls(in Aim aim, PiecePlan plan, float turned)
    {
        var (found, least) = (aim, ToFloor);
        engine.Physics.OverlapBox(aim.Hit, new(3 * Reach), Quaternion.Identity, near);
        foreach (var collider in near)
            if (collider.SceneObject.GetAbove<AnchoredBuilding>() is { IsPreview: false, PartType: PartType.Wall } wall && !Gables.Are(wall.Plan)
                && aim with { Target = wall, Hit = wall.Transform.Position + Vector3.UnitY * Reach } is var top
                && Find(plan, top, turned) is { } joint
                && AwayFrom(aim, joint.Piece.Position + Vector3.UnitY) is var away && away < least
                && gables.UnderRoof(joint.Piece) is not null)
                (found, least) = (top, away);
        return found;
    }

    /// <summary>Who looks through a doorway means it, whatever lies behind, be it another one.</summary>
    private Aim LeanOnDoorways(in Aim aim, PiecePlan plan, float turned)
    {
        var (found, best, way) = (aim, (IsBeside: true, Away: ToDoorway), aim.Hit - aim.Eye);
        engine.Physics.OverlapBox(aim.Eye + way / 2, new(MathF.Abs(way.X) + Reach, 2 * Reach, MathF.Abs(way.Z) + Reach), Quaternion.Identity, near);
        foreach (var collider in near)
            if (collider.SceneObject.GetAbove<AnchoredBuilding>() is { IsPreview: false, PartType: PartType.Wall } wall
                && aim with { Target = wall } is var doorway && Find(plan, doorway, turned) is not null
                && BesideDoorway(aim, wall.Transform.Position) is var beside && beside < ToDoorway
                && (beside < Doorway ? (false, Vector3.Distance(aim.Eye, wall.Transform.Position)) : (true, beside)) is var rank && rank.CompareTo(best) < 0)
                (found, best) = (doorway, rank);
        return found;
    }

    /// <summary>Metres between the middle of a doorway and where he looks through its wall.</summary>
    private static float BesideDoorway(in Aim aim, Vector3 doorway)
    {
        var (gap, onwards) = (doorway - aim.Hit, Vector3.Normalize(Maths.Flat(aim.Hit - aim.Eye)));
        return Vector3.Cross(Maths.Flat(gap), onwards).Length() + Math.Max(0, Vector3.Dot(gap, onwards)) * Behind + MathF.Abs(gap.Y) * Storeys;
    }

    /// <summary>Metres between a place and the line along which he looks.</summary>
    private static float AwayFrom(in Aim aim, Vector3 place) => Vector3.Cross(place - aim.Hit, aim.Way).Length();

    /// <param name="besideWalls">Leaves out where a wall stands already.</param>
    private Joint? Find(PiecePlan plan, in Aim aim, float turned, bool besideWalls = false)
    {
        var (target, placed) = (aim.Target!, aim.Target!.Placed);
        return Snapping.Find(plan, placed, aim.Hit, SideSeen(aim, placed), FloorBelow, turned,
            point => IsFree(plan, target, point) && !(besideWalls && plan.Kind == PartType.Wall && HasWall(target, placed.ToWorld(point.Place))));
    }

    private static bool HasWall(AnchoredBuilding floor, Vector3 place) =>
        floor.Neighbours.Exists(neighbour => neighbour.IsWall() && Vector3.Distance(neighbour.Transform.Position, place) < PiecePlan.Touching);

    private void PlaceFreely(BuildingPreview preview, in Aim aim, float turned)
    {
        var plan = preview.Piece.Plan;
        if (aim.Target is null && plan.IsRealFloor && InLine(plan, aim.Hit + Vector3.UnitY * plan.Raised) is { } placed)
        {
            preview.Place(placed.Position, placed.Yaw);
            return;
        }
        // On bare ground it looks at the player; on a wall away from it; on others along with them.
        var yaw = aim.Target switch
        {
            null => Snapping.Heading(aim.Eye - aim.Hit),
            _ when plan.Kind == PartType.WallFurniture => Snapping.Heading(aim.Normal),
            { PartType: PartType.Floor } floor => AlongFloor(preview, floor.Placed.Yaw, Snapping.Heading(aim.Eye - aim.Hit)) + turned,
            { } target => target.Placed.Yaw + turned,
        };
        preview.Place(aim.Hit + Vector3.UnitY * (aim.Target is null ? plan.Raised : 0), yaw);
    }

    /// <summary>
    /// Floors lie in any of four ways, and look the same in all. So it takes the one in which it looks at the player first, and keeps it
    /// wherever he carries it.
    /// </summary>
    private static float AlongFloor(BuildingPreview preview, float floor, float towards)
    {
        var along = Maths.Repeat(floor + 45, 90) - 45;
        preview.Quarters ??= (int)MathF.Round(Maths.AngleDelta(along, towards) / 90);
        return along + 90 * preview.Quarters.Value;
    }

    /// <summary>
    /// Beside a floor, another one lies in line with it: the two never leave a gap that nothing fits into. None where a whole one fits
    /// between them anyway.
    /// </summary>
    private Placed? InLine(PiecePlan plan, Vector3 place)
    {
        var (floor, least) = ((AnchoredBuilding?)null, float.MaxValue);
        engine.Physics.OverlapBox(place, new(4 * Reach, 2 * Reach, 4 * Reach), Quaternion.Identity, near);
        foreach (var collider in near)
            if (collider.SceneObject.GetAbove<AnchoredBuilding>() is { IsPreview: false } other && other.Plan.IsRealFloor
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
        // On a slope each goes with the ground.
        return new(plan, MathF.Abs(joined.Y - place.Y) < SameLevel ? joined : joined with { Y = place.Y }, floor.Placed.Yaw);

        float Round(float along) => touching % step + step * MathF.Round((along - touching % step) / step);
    }

    private static float WidthOf(PiecePlan floor) => 2 * floor.Points.Max(point => point.Place.X);

    /// <summary>Another floor lies there already. Fences take no place away.</summary>
    private static bool IsFree(PiecePlan preview, AnchoredBuilding target, SnapPoint point)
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
                if (other.Group == point.Group && Vector3.DistanceSquared(placed.ToWorld(other.Place), place) < PiecePlan.Touching * PiecePlan.Touching)
                    return false;
        }
        return true;
    }

    /// <summary>Who looks at the top of a wall means the side on which he stands.</summary>
    private static Vector3 SideSeen(in Aim aim, in Placed target)
    {
        if (MathF.Abs(aim.Normal.Y) < Upwards)
            return aim.Normal;
        var forward = Vector3.Transform(Vector3.UnitZ, Maths.Yaw(target.Yaw));
        return Vector3.Dot(aim.Eye - target.Position, forward) >= 0 ? forward : -forward;
    }

    private bool IsWalled(Vector3 place)
    {
        engine.Physics.OverlapBox(place, new(0.2f), Quaternion.Identity, near, engine.Layers.Mask("Building"));
        return near.Exists(static collider => collider.SceneObject.GetAbove<AnchoredBuilding>() is { IsPreview: false } piece && piece.IsWall());
    }

    /// <summary>What one stands on before that at which he looks.</summary>
    private AnchoredBuilding? FloorBefore(in Aim aim, float metres) =>
        FloorUnder(aim.Hit + aim.Normal * metres) is { } floor && floor.Transform.Position.Y > aim.Hit.Y - Reach ? floor : null;

    private static Aim OnFloor(in Aim aim, AnchoredBuilding floor, float before = 0) =>
        aim with { Target = floor, Hit = (aim.Hit + aim.Normal * before) with { Y = floor.Transform.Position.Y }, Normal = Vector3.UnitY };

    private Placed? FloorBelow(Vector3 place) => FloorUnder(place)?.Placed;

    private AnchoredBuilding? FloorUnder(Vector3 place)
    {
        engine.Physics.RaycastAll(place, -Vector3.UnitY, hits, 100, engine.Layers.Mask("Building"));
        foreach (var hit in hits)
            if (hit.Collider.SceneObject.GetAbove<AnchoredBuilding>() is { } below && below.Plan.IsRealFloor)
                return below;
        return null;
    }
}
