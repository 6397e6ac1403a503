namespace Drelan.Kesh.Mission.Building;

/// <summary>The facts that decide whether a piece can be put up where it is shown.</summary>
internal readonly record struct PlacementFacts
{
    public PartType Piece { get; init; }

    /// <summary>Whether the piece stands only on bare ground.</summary>
    public bool IsField { get; init; }

    /// <summary>Whether the piece is the existing boundary post, which is being moved.</summary>
    public bool MovesPost { get; init; }

    /// <summary>Whether there is a village.</summary>
    public bool HasPost { get; init; }

    /// <summary>Type of the piece that the player looks at; null for bare ground.</summary>
    public PartType? Target { get; init; }

    /// <summary>
    /// Whether the target can't hold the piece at this point. Furniture stands on top of floors and tables, or hangs on the flanks of
    /// walls.
    /// </summary>
    public bool LacksHold { get; init; }

    public bool IsOverlapped { get; init; }

    /// <summary>Whether the piece is a fire or a camp bed, and would stand in water.</summary>
    public bool IsUnderWater { get; init; }

    /// <summary>Whether the piece has found a snap point.</summary>
    public bool IsSnapped { get; init; }

    public bool IsInVillage { get; init; }

    /// <summary>Whether the village would keep all of its buildings if its post moved here.</summary>
    public bool PostCanMove { get; init; }

    /// <summary>Whether the piece is no workshop, or is far enough from other workshops.</summary>
    public bool WorkshopFits { get; init; }

    /// <summary>0 for a piece that would fall, 1 for full stability.</summary>
    public float Stability { get; init; }

    public bool HasResources { get; init; }

    public bool IsLimitReached { get; init; }

    /// <summary>Whether a tutorial wants the building to be nearer.</summary>
    public bool IsTooFarOut { get; init; }

    /// <summary>Whether the village may have another building of this kind.</summary>
    public bool MayHaveMore { get; init; }

    /// <summary>Whether a larger village could have more buildings of this kind, and this one can be enlarged.</summary>
    public bool CouldHaveMore { get; init; }
}

/// <summary>Decides whether a piece can be put up, and which reason to tell the player if it can't.</summary>
internal static class PlacementRules
{
    /// <summary>Whether pieces of this type stand only on other pieces.</summary>
    public static bool NeedsBuilding(PartType piece) =>
        piece is not (PartType.None or PartType.Floor or PartType.BoundaryPost or PartType.Stair);

    /// <summary>Whether the piece can stand at its place. Whether the player can pay for it is not considered.</summary>
    public static bool CanBePlaced(in PlacementFacts facts) =>
        !facts.IsOverlapped && !facts.IsUnderWater && !facts.LacksHold && FitsTarget(facts)
        && (facts.IsField || IsAnchored(facts) && facts.IsInVillage && facts.WorkshopFits)
        && (facts.Piece != PartType.BoundaryPost || (facts.MovesPost ? facts.PostCanMove : !facts.HasPost))
        && !LacksVillage(facts) && facts.Stability > 0;

    /// <summary>Text key of the first reason why the piece can't be put up; null when it can.</summary>
    public static string? Refusal(in PlacementFacts facts)
    {
        if (LacksVillage(facts))
            return "DONT_HAVE_BOUNDARY_POST";
        if (!facts.MayHaveMore)
            return VillageLimit(facts);
        if (facts.IsTooFarOut)
            return "BUILD_CLOSER_TO_SPAWN";
        if (!CanBePlaced(facts) && FindReason(facts) is { } reason)
            return reason;
        if (!facts.MovesPost && !facts.HasResources)
            return "NOT_ENOUGH_RESOURCES";
        return !facts.MovesPost && facts.IsLimitReached ? VillageLimit(facts) : null;
    }

    /// <summary>Text key of what is missing when a piece finds no snap point at the target.</summary>
    public static string MissingSupport(PartType piece, PartType? target) => piece switch
    {
        _ when StandsOnGround(target) || target == PartType.Door => "PLACE_ALREADY_TAKEN",
        PartType.Door => "DOOR_NEEDS_DOORWAY",
        PartType.Floor when target is PartType.Floor or PartType.FloorFurniture or PartType.WallFurniture => "PLACE_ALREADY_TAKEN",
        PartType.Roof or PartType.RoofAngle or PartType.RoofAngleInner or PartType.PillarHorizontal when target is not null =>
            "CAN_NOT_WITH_OUT_WALL",
        PartType.Stair or PartType.Pillar when target is not null => "CAN_NOT_WITH_OUT_FLOOR",
        _ => "CAN_NOT_WITH_OUT_OTHER_BLOCKS",
    };

    private static string VillageLimit(in PlacementFacts facts) => facts.CouldHaveMore ? "RESOURCES_LIMIT" : "CANNOT_BUILD_MORE";

    private static string? FindReason(in PlacementFacts facts) => facts switch
    {
        { MovesPost: true } => "CANNOT_MOVE_HERE",
        { Piece: PartType.BoundaryPost, HasPost: true } => "ONLY_ONE_BOUNDARY_POST",
        // The target stands on the ground itself, and so takes the place.
        { IsField: true, Target: { } target } => StandsOnGround(target) ? "PLACE_ALREADY_TAKEN" : "CAN_BE_BUILT_ONLY_ON_GROUND",
        { IsField: false, Target: null } when NeedsBuilding(facts.Piece) || !IsAnchored(facts) => MissingSupport(facts.Piece, null),
        { LacksHold: true } => facts.Piece == PartType.WallFurniture ? "CAN_NOT_WITH_OUT_WALL" : "CAN_NOT_WITH_OUT_FLOOR",
        // A piece without a snap point is shown wherever the player looks, often inside something else: name the missing support, not the
        // overlap.
        { IsField: false } when !IsAnchored(facts) => MissingSupport(facts.Piece, facts.Target),
        { IsOverlapped: true } => "PLACE_ALREADY_TAKEN",
        { IsUnderWater: true } => "CAN_BE_BUILT_ONLY_ON_GROUND",
        { Piece: PartType.FloorFurniture, Target: not PartType.Floor } => "CAN_NOT_WITH_OUT_FLOOR",
        { Piece: PartType.WallFurniture, Target: not PartType.Wall } => "CAN_NOT_WITH_OUT_WALL",
        { IsField: false, IsInVillage: false } => "CLOSER_BOUNDARY_POST",
        { Stability: <= 0 } => "CONSTRUCTION_WILL_BE_UNSTABLE",
        { WorkshopFits: false } => "WORKSHOP_TOO_NEAR",
        _ => null,
    };

    private static bool StandsOnGround(PartType? target) => target is PartType.None or PartType.BoundaryPost;

    private static bool LacksVillage(in PlacementFacts facts) =>
        facts is { HasPost: false, IsField: false, Piece: not (PartType.None or PartType.BoundaryPost) };

    private static bool IsAnchored(in PlacementFacts facts) =>
        facts.IsSnapped || facts.Piece is PartType.WallFurniture or PartType.FloorFurniture or PartType.Floor;

    private static bool FitsTarget(in PlacementFacts facts) => facts.Target switch
    {
        null => !NeedsBuilding(facts.Piece),
        _ when facts.IsField => false,
        { } target => facts.Piece switch
        {
            PartType.WallFurniture => target is PartType.Wall or PartType.WallFurniture,
            PartType.FloorFurniture => target is PartType.Floor or PartType.FloorFurniture,
            _ => true,
        },
    };
}
