using System.Numerics;

namespace Drelan.Kesh.Mission.Building;

/// <summary>
/// Checks whether there is room for a piece where it is shown. Overlaps are computed at once, without waiting for a physics step.
/// </summary>
internal sealed class PlacementOverlap(GameEngine engine)
{
    /// <summary>How far a piece may reach into scenery such as bushes, in metres.</summary>
    private const float SceneryOverlap = 0.05f;

    /// <summary>How far a piece of furniture may reach into another one of its kind, in metres.</summary>
    private const float SameKindOverlap = 0.05f;

    private readonly List<Collider> near = [];

    /// <summary>
    /// The last piece that was put up, until it exists. A guest's piece exists only when the host has agreed, but its place counts as taken
    /// at once.
    /// </summary>
    private (string Building, Placed Place)? awaited;

    /// <summary>How far a piece may reach into another one, in metres. Parts that are meant to meet may overlap.</summary>
    public static float Allowed(in Placed piece, in Placed other) => (piece.Plan.Kind, other.Plan.Kind) switch
    {
        (PartType.Wall, PartType.Wall) or (PartType.Floor, PartType.Floor) =>
            MathF.Abs(Maths.AngleDelta(piece.Yaw, other.Yaw)) < 1 ? 0.075f : 0.15f,
        (PartType.Floor, PartType.Wall) or (PartType.Wall, PartType.Floor) => 0.3f,
        // There is only one boundary post, and it is being moved.
        (PartType.BoundaryPost, PartType.BoundaryPost) => float.MaxValue,
        (PartType.FloorFurniture, PartType.Floor) => other.Plan.IsFence ? 0.075f : float.MaxValue,
        (PartType.FloorFurniture, PartType.FloorFurniture) or (PartType.WallFurniture, PartType.Wall) => float.MaxValue,
        (PartType.FloorFurniture, PartType.Wall) or (PartType.Wall, PartType.WallFurniture or PartType.FloorFurniture) => 0.075f,
        _ => 0.15f,
    };

    /// <summary>Marks the current place of the piece as taken, because the piece is being put up.</summary>
    public void Take(AnchoredBuilding piece) => awaited = (piece.BuildingName, piece.Placed);

    /// <param name="solids">The colliders that cover the whole piece.</param>
    public bool IsTaken(AnchoredBuilding piece, IReadOnlyList<Collider> solids)
    {
        var overlapsOthers = OverlapsOthers(piece, solids);
        // The piece exists by now, or the player looks elsewhere.
        if (overlapsOthers || !OverlapsAwaited(piece, solids))
            awaited = null;
        return overlapsOthers || awaited is not null;
    }

    /// <summary>Whether a standing piece or scenery takes the place.</summary>
    /// <inheritdoc cref="IsTaken(AnchoredBuilding, IReadOnlyList{Collider})"/>
    public bool OverlapsOthers(AnchoredBuilding piece, IReadOnlyList<Collider> solids)
    {
        foreach (var solid in solids)
            if (IsTaken(piece, solid))
                return true;
        return false;
    }

    private bool OverlapsAwaited(AnchoredBuilding piece, IReadOnlyList<Collider> solids)
    {
        if (awaited is not { } other || other.Building != piece.BuildingName)
            return false;
        foreach (var solid in solids)
            foreach (var twin in solids)
                if (engine.Physics.Penetration(solid, solid.Transform.Position, solid.Transform.Rotation,
                        twin, other.Place.Position, Maths.Yaw(other.Place.Yaw), out _, out var depth)
                    && IsInTheWay(piece, other.Building, other.Place, depth))
                    return true;
        return false;
    }

    private bool IsTaken(AnchoredBuilding piece, Collider solid)
    {
        var (low, high) = solid.Bounds;
        engine.Physics.OverlapBox((low + high) / 2, high - low, Quaternion.Identity, near);
        foreach (var other in near)
            if (Depth(solid, other) is > 0 and var depth && IsInTheWay(piece, other, depth))
                return true;
        return false;
    }

    private static bool IsInTheWay(AnchoredBuilding piece, Collider other, float depth)
    {
        if (other.SceneObject.Tag == ObjectTags.Scenery)
            return depth > SceneryOverlap;
        if (other.SceneObject.Tag != ObjectTags.Building
            || other.SceneObject.GetAbove<AnchoredBuilding>() is not { IsPreview: false, IsTakenDown: false } standing)
            return false;
        return IsInTheWay(piece, standing.BuildingName, standing.Placed, depth);
    }

    /// <summary>
    /// Whether a piece that overlaps another one is blocked by it. A bench may stand under a table, but a table not in another table.
    /// </summary>
    private static bool IsInTheWay(AnchoredBuilding piece, string building, in Placed other, float depth) =>
        piece.IsFurniture() && piece.BuildingName == building && depth >= SameKindOverlap
        || depth >= Allowed(piece.Placed, other) || IsSame(piece.Placed, other);

    /// <summary>
    /// Whether both pieces have the same type and place. Needed for thin pieces, such as doors, which overlap too little to be found by
    /// depth.
    /// </summary>
    private static bool IsSame(in Placed piece, in Placed other) =>
        piece.Plan.Kind == other.Plan.Kind && piece.Plan.Kind != PartType.FloorFurniture
        && Vector3.Distance(piece.Position, other.Position) < PiecePlan.Touching && MathF.Abs(Maths.AngleDelta(piece.Yaw, other.Yaw)) < 1;

    private float Depth(Collider solid, Collider other) =>
        other.SceneObject.Tag is ObjectTags.Building or ObjectTags.Scenery && engine.Physics.Penetration(
            solid, solid.Transform.Position, solid.Transform.Rotation, other, other.Transform.Position, other.Transform.Rotation, out _,
            out var depth)
            ? depth : 0;
}
