using System.Numerics;

namespace Drelan.Kesh.Mission.Building;

/// <summary>
/// Tells which two buildings can't both stand. The preview shows a player what is in his way, except for what another player puts up at
/// the same moment.
/// </summary>
internal sealed class BuildingConflicts(GameEngine engine)
{
    /// <summary>
    /// Distance between the middles of two floors from which they can't overlap, in metres. More than a floor's diagonal.
    /// </summary>
    private const float FloorReach = 3.5f;

    /// <summary>
    /// Least distance between the middles of two floors on the ground, in metres along the ground. Nearer ones overlap, as the smallest
    /// floor is 1.2 m wide.
    /// </summary>
    private const float FloorsApart = 1;

    /// <summary>Height between two floors on the ground from which one may reach over the other, in metres.</summary>
    private const float FloorsAbove = 0.5f;

    /// <summary>
    /// Whether both buildings are pieces of the same type at the same place, whatever their material and shape, or floors on the same
    /// ground.
    /// </summary>
    public bool Exists(in BuildingState one, in BuildingState other) =>
        IsSamePlace(one, other) ? PieceOf(one)?.PartType == PieceOf(other)?.PartType
        : one.grounded && other.grounded && Vector3.DistanceSquared(one.position, other.position) < FloorReach * FloorReach
            && PieceOf(one) is { Plan.IsRealFloor: true } floor && PieceOf(other) is { Plan.IsRealFloor: true } otherFloor
            && (IsSameGround(one, other) || Overlap(floor, one, otherFloor, other));

    private static bool IsSamePlace(in BuildingState one, in BuildingState other) =>
        Vector3.DistanceSquared(one.position, other.position) < 1e-6f && Maths.Angle(one.rotation, other.rotation) < 1;

    private static bool IsSameGround(in BuildingState one, in BuildingState other) =>
        MathF.Abs(one.position.Y - other.position.Y) < FloorsAbove
        && Vector2.Distance(new(one.position.X, one.position.Z), new(other.position.X, other.position.Z)) < FloorsApart;

    /// <summary>Whether two floors reach into each other by more than the preview allows.</summary>
    private bool Overlap(AnchoredBuilding floor, in BuildingState one, AnchoredBuilding otherFloor, in BuildingState other) =>
        engine.Physics.Penetration(
            floor.SceneObject.Get<Collider>()!, one.position, one.rotation, otherFloor.SceneObject.Get<Collider>()!, other.position,
            other.rotation, out _, out var depth)
        && depth >= PlacementOverlap.Allowed(PlacedAt(floor, one), PlacedAt(otherFloor, other));

    private static Placed PlacedAt(AnchoredBuilding piece, in BuildingState state) =>
        new(piece.Plan, state.position, Snapping.Heading(Vector3.Transform(Vector3.UnitZ, state.rotation)));

    /// <summary>The piece in the building's template.</summary>
    private AnchoredBuilding? PieceOf(in BuildingState state) =>
        engine.Templates.TryFind(state.buildingName, out var template) ? template.Model.Get<AnchoredBuilding>() : null;
}
