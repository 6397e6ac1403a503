namespace Drelan.Kesh.Mission.Building;

/// <summary>On every piece, placed or about to be: what it is, what it touches, and how firmly it stands.</summary>
public sealed class AnchoredBuilding : Component
{
    /// <summary>Tag of the trigger by which a roof is pointed at where it hangs over.</summary>
    public const string Eaves = "Eaves";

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

    /// <summary>Written by the solver: 0 holds nowhere, <see cref="Strength"/> is the most.</summary>
    public float Stability { get; set; }

    public float NormalizedStability => Strength <= 0 ? 1 : Math.Clamp(Stability / Strength, 0, 1);

    /// <summary>It stands on the ground.</summary>
    public bool IsGrounded { get; set; }

    /// <summary>The record it shows.</summary>
    public BuildingInstance? BuildingInstance { get; set; }

    public string? LinkedBuildingGuid => BuildingInstance?.linkedBuildingGuid;

    /// <summary>Where it is now.</summary>
    public Placed Placed => new(Plan, Transform.Position, Snapping.Heading(Transform.Forward));

    /// <summary>Others can stand on it. What weighs something has to be held itself, also when it is a fence, which holds nothing.</summary>
    internal bool Carries { get; set; }

    /// <summary>The neighbour that holds it best.</summary>
    internal AnchoredBuilding? Carrier { get; set; }

    /// <summary>The placed pieces that it touches or is linked to.</summary>
    internal List<AnchoredBuilding> Neighbours { get; } = [];

    public bool IsGeneralBuilding() => PartType is not PartType.BoundaryPost && !IsFurniture();

    public bool IsFurniture() => PartType is PartType.WallFurniture or PartType.FloorFurniture;

    public bool IsFloor() => PartType == PartType.Floor;

    public bool IsWall() => PartType == PartType.Wall;

    public bool IsRoof() => PartType is PartType.Roof or PartType.RoofAngle;

    /// <inheritdoc cref="Neighbours"/>
    public IReadOnlyList<AnchoredBuilding> GetNeighbours() => Neighbours;

    public AnchoredBuilding? GetNearestFloor() => Neighbours.Find(piece => piece.IsFloor());

    /// <summary>It touches nothing that has to be held.</summary>
    public bool IsConnectedToFieldBuilding() => !Neighbours.Exists(piece => piece.Mass > 0);
}
