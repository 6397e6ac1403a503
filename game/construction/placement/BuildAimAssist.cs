using System.Numerics;

namespace Drelan.Kesh.Mission.Building;

/// <summary>Aim assist for building: finds the piece that the player means when he looks only near it.</summary>
internal sealed class BuildAimAssist(GameEngine engine, SnapFinder snapFinder, NearbyPieces nearby, Gables gables)
{
    /// <summary>
    /// How far a floor is pulled towards another one along each axis, in metres. Nobody leaves so small a gap on purpose.
    /// </summary>
    private const float ToFloor = 1.25f;

    /// <summary>How far from the middle of a floor's edge the player may look at the ground to mean that edge, in metres.</summary>
    private const float ToEdge = 2;

    /// <summary>
    /// How far a fence is pulled towards another one, in metres. Less than for floors, as fences often stand side by side.
    /// </summary>
    private const float ToFence = 0.8f;

    /// <summary>How far from the middle of a doorway the player may look to mean it, in metres.</summary>
    private const float ToDoorway = 1;

    /// <summary>Half the width of a doorway, in metres.</summary>
    private const float HalfDoorway = 0.5f;

    /// <summary>
    /// Weight of the height difference between a doorway and the point that the player looks at. Small, as he may look up and down within
    /// the doorway, but enough to rule out other storeys.
    /// </summary>
    private const float HeightWeight = 0.15f;

    /// <summary>
    /// Weight of the distance by which a doorway lies behind the point that the player looks at, as it may belong to another room.
    /// </summary>
    private const float DepthWeight = 0.5f;

    private const float SearchRadius = 2.6f;

    /// <summary>Least height of an upper floor above the ground, in metres.</summary>
    private const float UpperFloorHeight = 1;

    /// <summary>Distance before a wall at which the floor of the room is searched, in metres.</summary>
    private const float BeforeWall = 0.3f;

    /// <summary>Gap between a wall and the furniture before it, in metres.</summary>
    private const float WallGap = 0.05f;

    private readonly List<Collider> near = [];

    /// <param name="turned">Degrees by which the player has turned the piece.</param>
    public Aim Assist(BuildingPreview preview, in Aim aim, float turned) => (aim.Target, preview.Piece.Plan) switch
    {
        (_, { Kind: PartType.Door } plan) => AimAtDoorways(aim, plan, turned),
        // Doors support nothing, but the walls that they hang in do. Another wall, or things that hang on a wall, would block the door.
        ({ PartType: PartType.Door } door, { Kind: not (PartType.Wall or PartType.WallFurniture) })
            when door.Neighbours.Find(neighbour => neighbour.IsWall()) is { } doorway =>
            Assist(preview, aim with { Target = doorway }, turned),
        (null or { PartType: PartType.Floor }, { Kind: PartType.Roof or PartType.RoofAngle } plan) => AimAtDoorways(aim, plan, turned),
        (null, var plan) when Gables.IsGable(plan) && AimAtWalls(aim, plan, turned) is { Target: not null } top => top,
        (null, var plan) when plan.SnapsTo.Count > 0 && !plan.SnapsTo.Contains(AnchorType.None) => AimAtFloors(aim, plan, turned),
        ({ } target, var plan) when Gables.IsGable(plan) && (target.IsRoof() || Gables.IsGable(target.Plan)) =>
            AimAtWalls(aim, plan, turned),
        ({ PartType: PartType.Wall } wall, { IsRealFloor: true } plan) when snapFinder.Find(plan, aim, turned) is null =>
            AimOverWall(aim, wall),
        // In a small room, the player mostly looks at walls: use the floor before the wall. Without a roof, the camera may see the top or
        // the outer side of a wall beside the player: use the floor on the player's side.
        ({ PartType: PartType.Wall } wall, { Kind: PartType.Stair })
            when (FloorBefore(aim, BeforeWall)
                ?? FloorBefore(aim with { Normal = SnapFinder.SideOf(aim.Eye, wall.Placed) }, BeforeWall)) is { } floor =>
            BeforeCeiling(preview.Piece.Plan, aim, floor),
        // A player who looks up at a ceiling or its edge means stairs that lead there, not stairs on it: use the floor of the room.
        ({ PartType: PartType.Floor }, { Kind: PartType.Stair })
            when aim.Way.Y > 0 && FloorBefore(aim, BeforeWall) is { } floor => BeforeCeiling(preview.Piece.Plan, aim, floor),
        ({ PartType: PartType.Wall } or { Plan.IsFence: true }, { Kind: PartType.FloorFurniture })
            when FloorBefore(aim, BeforeWall) is { } floor =>
            OnFloor(aim, floor, preview.ReachTo(-aim.Normal) + WallGap),
        // Nothing can stand on the sides of furniture, and only a player who looks down on it means its top: use the floor before it.
        ({ PartType: PartType.FloorFurniture }, { Kind: PartType.FloorFurniture })
            when (aim.Normal.Y < SnapFinder.StandableNormal || aim.Way.Y > -SnapFinder.StandableNormal)
                && FloorBefore(aim, WallGap) is { } floor =>
            OnFloor(aim, floor),
        ({ PartType: PartType.WallFurniture } other, { Kind: PartType.WallFurniture }) => AimAtItsWall(aim, other.Transform),
        _ => aim,
    };

    /// <summary>
    /// Snaps to a floor or fence near the ground that the player looks at. On an upper floor, the player may look past the edge at the
    /// ground far below: the point at the height of the floor counts first.
    /// </summary>
    private Aim AimAtFloors(in Aim aim, PiecePlan plan, float turned) =>
        aim.Way.Y < 0 && nearby.FloorUnder(aim.Eye + Vector3.UnitY * BeforeWall) is { } floor
            && floor.Transform.Position.Y - aim.Hit.Y is > UpperFloorHeight and var height
            && AimAtNearestFloor(aim with { Hit = aim.Hit + aim.Way * (height / aim.Way.Y) }, plan, turned) is { Target: not null } edge
            ? edge : AimAtNearestFloor(aim, plan, turned);

    private Aim AimAtNearestFloor(in Aim aim, PiecePlan plan, float turned)
    {
        var isFence = plan.IsFence;
        var (found, least) = (aim, isFence ? ToFence : plan.Kind == PartType.Floor ? ToFloor : ToEdge);
        // Previews are triggers.
        engine.Physics.OverlapBox(aim.Hit, new(2 * SearchRadius, 1, 2 * SearchRadius), Quaternion.Identity, near, triggers: true);
        foreach (var collider in near)
            if (collider.SceneObject.GetAbove<AnchoredBuilding>() is { IsPutUp: true, PartType: PartType.Floor } floor
                && floor.Plan.IsRealFloor != isFence)
                // A fence goes on in several directions from the same end: the one counts that leads to where the player looks.
                foreach (var hit in isFence ? floor.Plan.Points.Select(end => floor.Placed.ToWorld(end.Place)) : [aim.Hit])
                    if (snapFinder.Find(plan, aim with { Target = floor, Hit = hit }, turned, besideWalls: true) is { } joint
                        && Beside(joint.Piece, aim.Hit) is var away && away < least
                        && !(plan.Kind == PartType.Wall && IsBehindWall(joint.Piece, aim.Hit))
                        && !(plan.Kind == PartType.Stair && IsBehindWall(floor.Transform.Position, aim)))
                        (found, least) = (aim with { Target = floor, Hit = joint.Point }, away);
        return found;
    }

    /// <summary>Whether a wall of a closed room separates the place that the player looks at from the piece.</summary>
    private bool IsBehindWall(in Placed wall, Vector3 place)
    {
        var side = Vector3.Transform(Vector3.UnitZ, Maths.Yaw(wall.Yaw)) * BeforeWall;
        return nearby.AreApart(place, wall.Position + (Vector3.Dot(place - wall.Position, side) > 0 ? side : -side), wall.Position.Y);
    }

    /// <summary>Whether walls separate a floor both from the player and from the place that he looks at.</summary>
    private bool IsBehindWall(Vector3 floor, in Aim aim) => nearby.AreApart(aim.Eye, floor, floor.Y)
        && nearby.AreApart(aim.Hit + Maths.Normal(Maths.Flat(aim.Eye - aim.Hit)) * BeforeWall, floor, floor.Y);

    /// <summary>
    /// Distance between a place on the ground and the middle of a piece, in metres. For floors, the larger of the distances along its two
    /// axes, as floors are square.
    /// </summary>
    private static float Beside(in Placed piece, Vector3 place)
    {
        var way = Vector3.Transform(Maths.Flat(place - piece.Position), Maths.Yaw(-piece.Yaw));
        return piece.Plan.IsRealFloor ? Math.Max(MathF.Abs(way.X), MathF.Abs(way.Z)) : way.Length();
    }

    /// <summary>
    /// Finds the place for a floor when the player looks at a wall from outside. If a floor meets the wall at the height that he looks at,
    /// he means a porch or balcony before it, otherwise the floor of the storey above.
    /// </summary>
    private static Aim AimOverWall(in Aim aim, AnchoredBuilding wall)
    {
        var (foot, top) = (wall.Transform.Position.Y, wall.Plan.Points.Max(point => point.Place.Y));
        var edge = wall.Transform.Position with { Y = aim.Hit.Y > foot + top / 2 ? foot + top : foot };
        return wall.Neighbours.Where(piece => piece.Plan.IsRealFloor && MathF.Abs(piece.Transform.Position.Y - edge.Y) < PiecePlan.Touching)
            .MinBy(piece => Vector3.Distance(piece.Transform.Position, edge)) is { } floor
            ? aim with { Target = floor, Hit = (aim.Hit + aim.Normal * BeforeWall) with { Y = edge.Y } }
            : aim with { Hit = aim.Hit - aim.Normal * 2 * BeforeWall };
    }

    /// <summary>Wall furniture holds nothing: moves the aim to the wall behind it.</summary>
    private static Aim AimAtItsWall(in Aim aim, Transform hanging)
    {
        var outwards = hanging.Forward;
        return Vector3.Dot(aim.Way, outwards) is < -0.1f and var towards
            ? aim with { Hit = aim.Hit + aim.Way * (Vector3.Dot(hanging.Position - aim.Hit, outwards) / towards), Normal = outwards } : aim;
    }

    /// <summary>Snaps a gable to the open end of the roof that the player aims at, from either side.</summary>
    private Aim AimAtWalls(in Aim aim, PiecePlan plan, float turned)
    {
        var (found, least, way) = (aim, ToFloor, aim.Point - aim.Eye);
        engine.Physics.OverlapBox(aim.Eye + way / 2, Vector3.Abs(way) + new Vector3(3 * SearchRadius), Quaternion.Identity, near);
        foreach (var collider in near)
            if (collider.SceneObject.GetAbove<AnchoredBuilding>() is { IsPreview: false, PartType: PartType.Wall } wall
                && !Gables.IsGable(wall.Plan)
                && aim with { Target = wall, Hit = wall.Transform.Position + Vector3.UnitY * SearchRadius } is var top
                && snapFinder.Find(plan, top, turned) is { } joint && !SnapFinder.HasWall(wall, joint.Piece.Position)
                && aim.AwayFrom(joint.Piece.Position + Vector3.UnitY) is var away && away < least
                && gables.UnderRoof(joint.Piece) is not null)
                (found, least) = (top, away);
        return found;
    }

    /// <summary>
    /// Snaps to the doorway that the player looks through, or to the wall without a roof that he looks over, whatever is behind it.
    /// </summary>
    private Aim AimAtDoorways(in Aim aim, PiecePlan plan, float turned)
    {
        var (found, best, way) = (aim, (IsBeside: true, Away: ToDoorway), aim.Hit - aim.Eye);
        engine.Physics.OverlapBox(aim.Eye + way / 2,
            new(MathF.Abs(way.X) + SearchRadius, 2 * SearchRadius, MathF.Abs(way.Z) + SearchRadius), Quaternion.Identity, near);
        foreach (var collider in near)
            if (collider.SceneObject.GetAbove<AnchoredBuilding>() is { IsPreview: false, PartType: PartType.Wall } wall
                && aim with { Target = wall } is var doorway && snapFinder.Find(plan, doorway, turned) is not null
                && BesideDoorway(aim, wall.Transform.Position) is var beside && beside < ToDoorway
                && (beside < HalfDoorway ? (false, Vector3.Distance(aim.Eye, wall.Transform.Position)) : (true, beside)) is var rank
                && rank.CompareTo(best) < 0)
                (found, best) = (doorway, rank);
        return found;
    }

    /// <summary>Weighted distance between the middle of a doorway and the line along which the player looks, in metres.</summary>
    private static float BesideDoorway(in Aim aim, Vector3 doorway)
    {
        var (gap, onwards) = (doorway - aim.Hit, Vector3.Normalize(Maths.Flat(aim.Hit - aim.Eye)));
        return Vector3.Cross(Maths.Flat(gap), onwards).Length() + Math.Max(0, Vector3.Dot(gap, onwards)) * DepthWeight
            + MathF.Abs(gap.Y) * HeightWeight;
    }

    /// <summary>Returns the floor at a distance before the surface that the player looks at, or null.</summary>
    private AnchoredBuilding? FloorBefore(in Aim aim, float metres) =>
        nearby.FloorUnder(aim.Hit + aim.Normal * metres) is { } floor && floor.Transform.Position.Y > aim.Hit.Y - SearchRadius
            ? floor
            : null;

    /// <summary>
    /// Puts stairs on a floor. If a ceiling above leaves no room for them, uses the next floor without one on the way to the player, from
    /// which the stairs can lead up to the ceiling.
    /// </summary>
    private Aim BeforeCeiling(PiecePlan stairs, in Aim aim, AnchoredBuilding floor)
    {
        var (way, head) = (Maths.Flat(aim.Eye - aim.Hit), floor.Transform.Position.Y + stairs.Points.Max(point => point.Place.Y));
        for (var metres = 0f; metres < way.Length(); metres += BeforeWall)
        {
            var hit = aim.Hit + Maths.Normal(way) * metres;
            if (nearby.FloorUnder((hit + aim.Normal * BeforeWall) with { Y = head + BeforeWall }) is { } open
                && MathF.Abs(open.Transform.Position.Y - floor.Transform.Position.Y) < PiecePlan.Touching)
                return OnFloor(aim with { Hit = hit }, open);
        }
        return OnFloor(aim, floor);
    }

    private static Aim OnFloor(in Aim aim, AnchoredBuilding floor, float before = 0) =>
        aim with { Target = floor, Hit = (aim.Hit + aim.Normal * before) with { Y = floor.Transform.Position.Y }, Normal = Vector3.UnitY };
}
