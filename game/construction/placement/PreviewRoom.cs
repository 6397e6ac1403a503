using System.Numerics;

namespace Drelan.Kesh.Mission.Building;

/// <summary>Finds out whether there is room for a piece where it is shown. Depths are worked out in the same frame.</summary>
internal sealed class PreviewRoom(GameEngine engine)
{
    private const string BuildingTag = "Building";
    private const string SceneryTag = "Static";

    /// <summary>Whoever stands at the edge of a bush is not in its way.</summary>
    private const float Scenery = 0.05f;

    /// <summary>How far a piece of furniture may reach into one of its own kind.</summary>
    private const float Twins = 0.05f;

    private readonly List<Collider> near = [];

    /// <summary>
    /// Where a piece was put up last. A guest's stands there when the host has agreed; until then, it takes its place all the same.
    /// </summary>
    private (string Building, Placed Place)? awaited;

    /// <summary>How far a piece may reach into another one: metres. Parts that are meant to meet may do so.</summary>
    public static float Allowed(in Placed piece, in Placed other) => (piece.Plan.Kind, other.Plan.Kind) switch
    {
        (PartType.Wall, PartType.Wall) or (PartType.Floor, PartType.Floor) =>
            MathF.Abs(Maths.AngleDelta(piece.Yaw, other.Yaw)) < 1 ? 0.075f : 0.15f,
        (PartType.Floor, PartType.Wall) or (PartType.Wall, PartType.Floor) => 0.3f,
        // There is only one, and it moves.
        (PartType.BoundaryPost, PartType.BoundaryPost) => float.MaxValue,
        (PartType.FloorFurniture, PartType.Floor) => other.Plan.IsFence ? 0.075f : float.MaxValue,
        (PartType.FloorFurniture, PartType.FloorFurniture) or (PartType.WallFurniture, PartType.Wall) => float.MaxValue,
        (PartType.FloorFurniture, PartType.Wall) or (PartType.Wall, PartType.WallFurniture or PartType.FloorFurniture) => 0.075f,
        _ => 0.15f,
    };

    /// <summary>The piece is put up where it is shown now.</summary>
    public void Take(AnchoredBuilding piece) => awaited = (piece.BuildingName, piece.Placed);

    /// <param name="solids">Stand for all of the piece.</param>
    public bool IsTaken(AnchoredBuilding piece, IReadOnlyList<Collider> solids)
    {
        var meetsOthers = MeetsOthers(piece, solids);
        // It has come, or nobody looks at its place any more.
        if (meetsOthers || !MeetsAwaited(piece, solids))
            awaited = null;
        return meetsOthers || awaited is not null;
    }

    private bool MeetsOthers(AnchoredBuilding piece, IReadOnlyList<Collider> solids)
    {
        foreach (var solid in solids)
            if (IsTaken(piece, solid))
                return true;
        return false;
    }

    private bool MeetsAwaited(AnchoredBuilding piece, IReadOnlyList<Collider> solids)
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
        if (other.SceneObject.Tag == SceneryTag)
            return depth > Scenery;
        if (other.SceneObject.Tag != BuildingTag || other.SceneObject.GetAbove<AnchoredBuilding>() is not { IsPreview: false } standing)
            return false;
        return IsInTheWay(piece, standing.BuildingName, standing.Placed, depth);
    }

    /// <summary>A bench goes under a table, but no table into another one.</summary>
    private static bool IsInTheWay(AnchoredBuilding piece, string building, in Placed other, float depth) =>
        piece.IsFurniture() && piece.BuildingName == building && depth >= Twins
        || depth >= Allowed(piece.Placed, other) || IsSame(piece.Placed, other);

    /// <summary>Thin things, such as doors, may lie in each other without being deep in each other.</summary>
    private static bool IsSame(in Placed piece, in Placed other) =>
        piece.Plan.Kind == other.Plan.Kind && piece.Plan.Kind != PartType.FloorFurniture
        && Vector3.Distance(piece.Position, other.Position) < PiecePlan.Touching && MathF.Abs(Maths.AngleDelta(piece.Yaw, other.Yaw)) < 1;

    private float Depth(Collider solid, Collider other) =>
        other.SceneObject.Tag is BuildingTag or SceneryTag && engine.Physics.Penetration(
            solid, solid.Transform.Position, solid.Transform.Rotation, other, other.Transform.Position, other.Transform.Rotation, out _, out var depth)
            ? depth : 0;
}
