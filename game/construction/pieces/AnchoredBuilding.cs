namespace Drelan.Kesh.Mission.Building;

/// <summary>On every piece, placed or about to be: what it is, what it touches, and how firmly it stands.</summary>
public sealed class AnchoredBuilding : Component
{
    private readonly List<AnchoredBuilding> neighbours = [];

    public PiecePlan Plan { get; set; } = new(PartType.None);

    public PartType PartType => Plan.Kind;

    /// <summary>It is shown where it could stand, and stands nowhere yet.</summary>
    public bool IsPreview { get; set; }

    public float Mass => Plan.Mass;

    public float Strength => Plan.Strength;

    /// <summary>Id of its building; empty for a preview.</summary>
    public string Guid { get; set; } = "";

    /// <summary>Tag of its building.</summary>
    public string BuildingName { get; set; } = "";

    /// <summary>Written by the solver: 0 falls, <see cref="Strength"/> is the most.</summary>
    public float Stability { get; set; }

    public float NormalizedStability => Strength <= 0 ? 1 : Math.Clamp(Stability / Strength, 0, 1);

    /// <summary>It stands on the ground.</summary>
    public bool IsGrounded { get; set; }

    /// <summary>The record it shows.</summary>
    public BuildingInstance? BuildingInstance { get; set; }

    public string? LinkedBuildingGuid => BuildingInstance?.linkedBuildingGuid;

    public bool IsGeneralBuilding() => PartType is not (PartType.BoundaryPost or PartType.WallFurniture or PartType.FloorFurniture);

    public bool IsFurniture() => PartType is PartType.WallFurniture or PartType.FloorFurniture;

    public bool IsFloor() => PartType == PartType.Floor;

    public bool IsWall() => PartType == PartType.Wall;

    public bool IsRoof() => PartType is PartType.Roof or PartType.RoofAngle;

    /// <summary>The placed pieces that it touches.</summary>
    public IReadOnlyList<AnchoredBuilding> GetNeighbours() => neighbours;

    public AnchoredBuilding? GetNearestFloor() => neighbours.Find(piece => piece.IsFloor());
}
