using System.Numerics;

namespace Drelan.Kesh.Mission.Building;

/// <summary>Finds out what the player means who looks only near it.</summary>
internal sealed class Leaning(GameEngine engine, Joining joining, Surroundings around, Gables gables)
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

    /// <summary>Metres from an upper floor to the ground, at least.</summary>
    private const float Upstairs = 1;

    /// <summary>Metres before a wall where the floor of the room surely is.</summary>
    private const float BeforeWall = 0.3f;

    /// <summary>And between it and what stands before it.</summary>
    private const float Gap = 0.05f;

    private readonly List<Collider> near = [];

    /// <param name="turned">Degrees that the player has turned it by.</param>
    public Aim Lean(BuildingPreview preview, in Aim aim, float turned) => (aim.Target, preview.Piece.Plan) switch
    {
        (_, { Kind: PartType.Door } plan) => LeanOnDoorways(aim, plan, turned),
        (null or { PartType: PartType.Floor }, { Kind: PartType.Roof or PartType.RoofAngle } plan) => LeanOnDoorways(aim, plan, turned),
        (null, var plan) when Gables.Are(plan) && LeanOnWalls(aim, plan, turned) is { Target: not null } top => top,
        (null, var plan) when plan.SnapsTo.Count > 0 && !plan.SnapsTo.Contains(AnchorType.None) => LeanOnFloors(aim, plan, turned),
        ({ } target, var plan) when Gables.Are(plan) && (target.IsRoof() || Gables.Are(target.Plan)) => LeanOnWalls(aim, plan, turned),
        ({ PartType: PartType.Wall } wall, { IsRealFloor: true } plan) when joining.Find(plan, aim, turned) is null => LeanOverWall(aim, wall),
        // In a small room one mostly sees walls.
        ({ PartType: PartType.Wall }, { Kind: PartType.Stair }) when FloorBefore(aim, BeforeWall) is { } floor => OnFloor(aim, floor),
        ({ PartType: PartType.Wall } or { Plan.IsFence: true }, { Kind: PartType.FloorFurniture }) when FloorBefore(aim, BeforeWall) is { } floor =>
            OnFloor(aim, floor, preview.ReachTo(-aim.Normal) + Gap),
        // What stands there has sides too, at which nothing can hang, and only who looks down on it means its top.
        ({ PartType: PartType.FloorFurniture }, { Kind: PartType.FloorFurniture })
            when (aim.Normal.Y < Joining.Upwards || aim.Way.Y > -Joining.Upwards) && FloorBefore(aim, Gap) is { } floor =>
            OnFloor(aim, floor),
        ({ PartType: PartType.WallFurniture } other, { Kind: PartType.WallFurniture }) => LeanOnItsWall(aim, other.Transform),
        // Doors carry nothing, but hang in walls that do.
        ({ PartType: PartType.Door } door, { Kind: PartType.Roof or PartType.RoofAngle })
            when door.Neighbours.Find(neighbour => neighbour.IsWall()) is { } doorway => aim with { Target = doorway },
        _ => aim,
    };

    /// <summary>
    /// Who looks at the ground right beside a floor, or where a fence would go on, means these. Upstairs, he may look past an edge and see the
    /// ground far below it.
    /// </summary>
    private Aim LeanOnFloors(in Aim aim, PiecePlan plan, float turned) =>
        aim.Way.Y < 0 && around.FloorUnder(aim.Eye + Vector3.UnitY * BeforeWall) is { } floor
            && floor.Transform.Position.Y - aim.Hit.Y is > Upstairs and var height
            && LeanOnFloorsAt(aim with { Hit = aim.Hit + aim.Way * (height / aim.Way.Y) }, plan, turned) is { Target: not null } edge
            ? edge : LeanOnFloorsAt(aim, plan, turned);

    private Aim LeanOnFloorsAt(in Aim aim, PiecePlan plan, float turned)
    {
        var isFence = plan.IsFence;
        var (found, least) = (aim, isFence ? ToFence : plan.Kind == PartType.Floor ? ToFloor : ToEdge);
        engine.Physics.OverlapBox(aim.Hit, new(2 * Reach, 1, 2 * Reach), Quaternion.Identity, near);
        foreach (var collider in near)
            if (collider.SceneObject.GetAbove<AnchoredBuilding>() is { IsPreview: false, PartType: PartType.Floor } floor
                && floor.Plan.IsRealFloor != isFence
                && joining.Find(plan, aim with { Target = floor }, turned, besideWalls: true) is { } joint
                && Beside(joint.Piece, aim.Hit) is var away && away < least
                && !(plan.Kind == PartType.Wall && IsBehindWall(joint.Piece, aim.Hit)))
                (found, least) = (aim with { Target = floor, Hit = joint.Point }, away);
        return found;
    }

    /// <summary>Who stands outside means no wall of a room that is closed on his side.</summary>
    private bool IsBehindWall(in Placed wall, Vector3 place)
    {
        var side = Vector3.Transform(Vector3.UnitZ, Maths.Yaw(wall.Yaw)) * BeforeWall;
        return around.AreApart(place, wall.Position + (Vector3.Dot(place - wall.Position, side) > 0 ? side : -side), wall.Position.Y);
    }

    /// <summary>Metres between a place on the ground and the middle of a piece: for a floor, all of the square that it would fill is near.</summary>
    private static float Beside(in Placed piece, Vector3 place)
    {
        var way = Vector3.Transform(Maths.Flat(place - piece.Position), Maths.Yaw(-piece.Yaw));
        return piece.Plan.IsRealFloor ? Math.Max(MathF.Abs(way.X), MathF.Abs(way.Z)) : way.Length();
    }

    /// <summary>
    /// Who looks at a wall from outside means the floor of the storey above when he looks at its upper half, and a porch or a balcony before
    /// it where he looks at the edge of a floor.
    /// </summary>
    private static Aim LeanOverWall(in Aim aim, AnchoredBuilding wall)
    {
        var (foot, top) = (wall.Transform.Position.Y, wall.Plan.Points.Max(point => point.Place.Y));
        var edge = wall.Transform.Position with { Y = aim.Hit.Y > foot + top / 2 ? foot + top : foot };
        return wall.Neighbours.Where(piece => piece.Plan.IsRealFloor && MathF.Abs(piece.Transform.Position.Y - edge.Y) < PiecePlan.Touching)
            .MinBy(piece => Vector3.Distance(piece.Transform.Position, edge)) is { } floor
            ? aim with { Target = floor, Hit = (aim.Hit + aim.Normal * BeforeWall) with { Y = edge.Y } }
            : aim with { Hit = aim.Hit - aim.Normal * 2 * BeforeWall };
    }

    /// <summary>What hangs there holds nothing else: the place is on the wall behind it.</summary>
    private static Aim LeanOnItsWall(in Aim aim, Transform hanging)
    {
        var outwards = hanging.Forward;
        return Vector3.Dot(aim.Way, outwards) is < -0.1f and var towards
            ? aim with { Hit = aim.Hit + aim.Way * (Vector3.Dot(hanging.Position - aim.Hit, outwards) / towards), Normal = outwards } : aim;
    }

    /// <summary>Who looks into the open end of a roof, or out of it, means its gable.</summary>
    private Aim LeanOnWalls(in Aim aim, PiecePlan plan, float turned)
    {
        var (found, least, way) = (aim, ToFloor, aim.Point - aim.Eye);
        engine.Physics.OverlapBox(aim.Eye + way / 2, Vector3.Abs(way) + new Vector3(3 * Reach), Quaternion.Identity, near);
        foreach (var collider in near)
            if (collider.SceneObject.GetAbove<AnchoredBuilding>() is { IsPreview: false, PartType: PartType.Wall } wall && !Gables.Are(wall.Plan)
                && aim with { Target = wall, Hit = wall.Transform.Position + Vector3.UnitY * Reach } is var top
                && joining.Find(plan, top, turned) is { } joint && !Joining.HasWall(wall, joint.Piece.Position)
                && aim.AwayFrom(joint.Piece.Position + Vector3.UnitY) is var away && away < least
                && gables.UnderRoof(joint.Piece) is not null)
                (found, least) = (top, away);
        return found;
    }

    /// <summary>
    /// Who looks through a doorway, or over a wall that is to have a roof, means it, whatever lies behind, be it another one.
    /// </summary>
    private Aim LeanOnDoorways(in Aim aim, PiecePlan plan, float turned)
    {
        var (found, best, way) = (aim, (IsBeside: true, Away: ToDoorway), aim.Hit - aim.Eye);
        engine.Physics.OverlapBox(aim.Eye + way / 2, new(MathF.Abs(way.X) + Reach, 2 * Reach, MathF.Abs(way.Z) + Reach), Quaternion.Identity, near);
        foreach (var collider in near)
            if (collider.SceneObject.GetAbove<AnchoredBuilding>() is { IsPreview: false, PartType: PartType.Wall } wall
                && aim with { Target = wall } is var doorway && joining.Find(plan, doorway, turned) is not null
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

    /// <summary>What one stands on before that at which he looks.</summary>
    private AnchoredBuilding? FloorBefore(in Aim aim, float metres) =>
        around.FloorUnder(aim.Hit + aim.Normal * metres) is { } floor && floor.Transform.Position.Y > aim.Hit.Y - Reach ? floor : null;

    private static Aim OnFloor(in Aim aim, AnchoredBuilding floor, float before = 0) =>
        aim with { Target = floor, Hit = (aim.Hit + aim.Normal * before) with { Y = floor.Transform.Position.Y }, Normal = Vector3.UnitY };
}
