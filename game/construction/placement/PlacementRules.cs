namespace Drelan.Kesh.Mission.Building;

/// <summary>All that decides whether a piece can be put up where it is shown.</summary>
internal readonly record struct PlacementFacts
{
    public PartType Piece { get; init; }

    /// <summary>It stands only on bare ground.</summary>
    public bool IsField { get; init; }

    /// <summary>It is the post that stands, on its way to another place.</summary>
    public bool MovesPost { get; init; }

    /// <summary>There is a village.</summary>
    public bool HasPost { get; init; }

    /// <summary>The piece that the player looks at; none for bare ground.</summary>
    public PartType? Target { get; init; }

    /// <summary>That piece does not bear it there: things stand on top of floors and tables, and hang on the flanks of walls.</summary>
    public bool LacksHold { get; init; }

    public bool IsOverlapped { get; init; }

    /// <summary>It has found a snap point.</summary>
    public bool IsSnapped { get; init; }

    public bool IsInVillage { get; init; }

    /// <summary>The village would lose nothing.</summary>
    public bool PostCanMove { get; init; }

    /// <summary>It is no workshop, or not too near to another one.</summary>
    public bool WorkshopFits { get; init; }

    /// <summary>0 falls down, 1 stands as firmly as it can.</summary>
    public float Stability { get; init; }

    public bool HasResources { get; init; }

    public bool IsLimitReached { get; init; }

    /// <summary>A lesson wants it nearer.</summary>
    public bool IsTooFarOut { get; init; }

    /// <summary>The village has not all that it may have of the kind.</summary>
    public bool MayHaveMore { get; init; }
}

/// <summary>Whether a piece can be put up, and what to tell the player when it can't.</summary>
internal static class PlacementRules
{
    /// <summary>Kinds that stand only in a house.</summary>
    public static bool NeedsBuilding(PartType piece) =>
        piece is not (PartType.None or PartType.Floor or PartType.BoundaryPost or PartType.Stair);

    /// <summary>Nothing is in its way; whether it can be paid for is another question.</summary>
    public static bool CanBePlaced(in PlacementFacts facts) =>
        !facts.IsOverlapped && !facts.LacksHold && FitsTarget(facts)
        && (facts.IsField || IsAnchored(facts) && facts.IsInVillage && facts.WorkshopFits)
        && (facts.Piece != PartType.BoundaryPost || (facts.MovesPost ? facts.PostCanMove : !facts.HasPost))
        && !LacksVillage(facts) && facts.Stability > 0;

    /// <summary>Text key of the first reason against it; none when it can be put up.</summary>
    public static string? Refusal(in PlacementFacts facts)
    {
        if (LacksVillage(facts))
            return "DONT_HAVE_BOUNDARY_POST";
        if (!facts.MayHaveMore)
            return "CANNOT_BUILD_MORE";
        if (facts.IsTooFarOut)
            return "BUILD_CLOSER_TO_SPAWN";
        if (!CanBePlaced(facts) && WhyNot(facts) is { } reason)
            return reason;
        if (!facts.MovesPost && !facts.HasResources)
            return "NOT_ENOUGH_RESOURCES";
        return !facts.MovesPost && facts.IsLimitReached ? "RESOURCES_LIMIT" : null;
    }

    /// <summary>Text key of what a piece lacks that finds no hold at the one the player looks at.</summary>
    public static string Lack(PartType piece, PartType? target) => piece switch
    {
        _ when StandsOnGround(target) => "PLACE_ALREADY_TAKEN",
        PartType.Floor when target is PartType.Floor or PartType.FloorFurniture or PartType.WallFurniture => "PLACE_ALREADY_TAKEN",
        PartType.Roof or PartType.RoofAngle or PartType.RoofAngleInner or PartType.PillarHorizontal when target is not null => "CAN_NOT_WITH_OUT_WALL",
        PartType.Stair or PartType.Pillar when target is not null => "CAN_NOT_WITH_OUT_FLOOR",
        _ => "CAN_NOT_WITH_OUT_OTHER_BLOCKS",
    };

    private static string? WhyNot(in PlacementFacts facts) => facts switch
    {
        { MovesPost: true } => "CANNOT_MOVE_HERE",
        { Piece: PartType.BoundaryPost, HasPost: true } => "ONLY_ONE_BOUNDARY_POST",
        // What stands there stands on the ground as well.
        { IsField: true, Target: { } target } => StandsOnGround(target) ? "PLACE_ALREADY_TAKEN" : "CAN_BE_BUILT_ONLY_ON_GROUND",
        { IsField: false, Target: null } when NeedsBuilding(facts.Piece) || !IsAnchored(facts) => "CAN_NOT_WITH_OUT_OTHER_BLOCKS",
        { LacksHold: true } => facts.Piece == PartType.WallFurniture ? "CAN_NOT_WITH_OUT_WALL" : "CAN_NOT_WITH_OUT_FLOOR",
        // Where it finds no hold, it is shown anywhere, and likely in something else.
        { IsField: false } when !IsAnchored(facts) => Lack(facts.Piece, facts.Target),
        { IsOverlapped: true } => "PLACE_ALREADY_TAKEN",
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
