namespace Drelan.Kesh.Mission.Building;

/// <summary>On every piece, placed or previewed: its plan, its neighbours and its stability.</summary>
public sealed class AnchoredBuilding : Component
{
    /// <summary>Tag of the trigger below the overhang of a roof, by which the player can point at the roof.</summary>
    public const string Eaves = "Eaves";

    public PiecePlan Plan { get; set; } = new(PartType.None);

    public PartType PartType => Plan.Kind;

    /// <summary>Whether the piece is a preview, which only shows where a building could stand.</summary>
    public bool IsPreview { get; set; }

    public float Mass => Plan.Mass;

    public float Strength => Plan.Strength;

    /// <summary>Id of the building; empty for a preview, unless the piece was put up and the host has yet to agree.</summary>
    public string Guid { get; set; } = "";

    /// <summary>Whether the piece stands, or will stand once the host has agreed.</summary>
    public bool IsPutUp => !IsPreview || Guid.Length > 0;

    /// <summary>Whether the player has taken the piece down. It still stands until the room has confirmed that.</summary>
    public bool IsTakenDown { get; set; }

    /// <summary>Tag of the building.</summary>
    public string BuildingName { get; set; } = "";

    /// <summary>Written by the solver: 0 means no support, <see cref="Strength"/> is the most.</summary>
    public float Stability { get; set; }

    public float NormalizedStability => Strength <= 0 ? 1 : Math.Clamp(Stability / Strength, 0, 1);

    /// <summary>Whether the piece stands on the ground.</summary>
    public bool IsGrounded { get; set; }

    /// <summary>The record that the piece shows.</summary>
    public BuildingInstance? BuildingInstance { get; set; }

    public string? LinkedBuildingGuid => BuildingInstance?.linkedBuildingGuid;

    /// <summary>The plan of the piece with its current place.</summary>
    public Placed Placed => new(Plan, Transform.Position, Snapping.Heading(Transform.Forward));

    /// <summary>Whether other pieces can stand on this one. Fences carry nothing, although they have a mass and need support.</summary>
    internal bool Carries { get; set; }

    /// <summary>The neighbour that supports the piece best.</summary>
    internal AnchoredBuilding? Carrier { get; set; }

    /// <summary>The placed pieces that this one touches or is linked to.</summary>
    internal List<AnchoredBuilding> Neighbours { get; } = [];

    public bool IsGeneralBuilding() => PartType is not PartType.BoundaryPost && !IsFurniture();

    public bool IsFurniture() => PartType is PartType.WallFurniture or PartType.FloorFurniture;

    public bool IsFloor() => PartType == PartType.Floor;

    public bool IsWall() => PartType == PartType.Wall;

    public bool IsRoof() => PartType is PartType.Roof or PartType.RoofAngle;

    /// <inheritdoc cref="Neighbours"/>
    public IReadOnlyList<AnchoredBuilding> GetNeighbours() => Neighbours;

    public AnchoredBuilding? GetNearestFloor() => Neighbours.Find(piece => piece.IsFloor());

    /// <summary>Whether no neighbour of the piece needs support.</summary>
    public bool IsConnectedToFieldBuilding() => !Neighbours.Exists(piece => piece.Mass > 0);
}
