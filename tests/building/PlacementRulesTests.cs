using Drelan.Kesh.Mission.Building;

namespace Drelan.Kesh.Tests.Building;

/// <summary>If there are several reasons against a piece, the player reads the one that helps him first.</summary>
public sealed class PlacementRulesTests
{
    private static readonly PlacementFacts wall = new()
    {
        Piece = PartType.Wall, Target = PartType.Floor, HasPost = true, IsSnapped = true, IsInVillage = true, WorkshopFits = true,
        Stability = 1, HasResources = true, MayHaveMore = true,
    };

    private static readonly PlacementFacts fire =
        wall with { Piece = PartType.None, Target = null, IsField = true, HasPost = false, IsSnapped = false };

    private static readonly PlacementFacts post = fire with { Piece = PartType.BoundaryPost };

    private static readonly PlacementFacts bed = wall with { Piece = PartType.FloorFurniture, IsSnapped = false };

    public static TheoryData<string> Cases => [.. cases.Select(one => one.Name)];

    private static readonly (string Name, PlacementFacts Facts, string? Expected)[] cases =
    [
        ("A wall on a floor", wall, null),
        ("A fire without a village", fire, null),
        ("The first post", post, null),
        ("A floor on bare ground", wall with { Piece = PartType.Floor, Target = null, IsSnapped = false }, null),
        ("A wall that overlaps, without a village", wall with { HasPost = false, IsOverlapped = true }, "DONT_HAVE_BOUNDARY_POST"),
        ("A second oven", bed with { MayHaveMore = false }, "CANNOT_BUILD_MORE"),
        ("One chest too many", bed with { MayHaveMore = false, CouldHaveMore = true }, "RESOURCES_LIMIT"),
        ("The post among houses", post with { HasPost = true, MovesPost = true, HasResources = false }, "CANNOT_MOVE_HERE"),
        ("The post to a good place, without anything in the bag",
            post with { HasPost = true, MovesPost = true, PostCanMove = true, HasResources = false }, null),
        ("A second post", post with { HasPost = true }, "ONLY_ONE_BOUNDARY_POST"),
        ("A fire on a floor", fire with { Target = PartType.Floor }, "CAN_BE_BUILT_ONLY_ON_GROUND"),
        ("A fire on the bed of a pond", fire with { IsUnderWater = true }, "CAN_BE_BUILT_ONLY_ON_GROUND"),
        ("A fire at the post", fire with { Target = PartType.BoundaryPost }, "PLACE_ALREADY_TAKEN"),
        ("A camp bed at a fire", fire with { Target = PartType.None }, "PLACE_ALREADY_TAKEN"),
        ("A roof on a floor", wall with { Piece = PartType.Roof, IsSnapped = false }, "CAN_NOT_WITH_OUT_WALL"),
        ("Stairs at a wall", wall with { Piece = PartType.Stair, Target = PartType.Wall, IsSnapped = false }, "CAN_NOT_WITH_OUT_FLOOR"),
        ("A roof on bare ground", wall with { Piece = PartType.Roof, Target = null, IsSnapped = false }, "CAN_NOT_WITH_OUT_OTHER_BLOCKS"),
        ("A door on a floor", wall with { Piece = PartType.Door, IsSnapped = false }, "DOOR_NEEDS_DOORWAY"),
        ("A door on bare ground", wall with { Piece = PartType.Door, Target = null, IsSnapped = false }, "DOOR_NEEDS_DOORWAY"),
        ("A door in a door", wall with { Piece = PartType.Door, Target = PartType.Door, IsSnapped = false }, "PLACE_ALREADY_TAKEN"),
        ("A wall in a door", wall with { Target = PartType.Door, IsSnapped = false }, "PLACE_ALREADY_TAKEN"),
        ("A floor on bare ground, far out", wall with { Piece = PartType.Floor, Target = null, IsInVillage = false },
            "CLOSER_BOUNDARY_POST"),
        ("A wall in a wall, far out", wall with { IsOverlapped = true, IsInVillage = false }, "PLACE_ALREADY_TAKEN"),
        ("A bed on a wall", bed with { Target = PartType.Wall }, "CAN_NOT_WITH_OUT_FLOOR"),
        ("A shelf on a floor", bed with { Piece = PartType.WallFurniture }, "CAN_NOT_WITH_OUT_WALL"),
        ("A bed in a fence", bed with { LacksHold = true, IsOverlapped = true }, "CAN_NOT_WITH_OUT_FLOOR"),
        ("A shelf on top of a wall", bed with { Piece = PartType.WallFurniture, Target = PartType.Wall, LacksHold = true },
            "CAN_NOT_WITH_OUT_WALL"),
        ("A wall at the end of a long bridge", wall with { Stability = 0 }, "CONSTRUCTION_WILL_BE_UNSTABLE"),
        ("A workshop next to another one", bed with { WorkshopFits = false }, "WORKSHOP_TOO_NEAR"),
        ("A wall that can't be paid for", wall with { HasResources = false, IsLimitReached = true }, "NOT_ENOUGH_RESOURCES"),
        ("A wall too much for the village", wall with { IsLimitReached = true, CouldHaveMore = true }, "RESOURCES_LIMIT"),
        ("A wall too much for the largest village", wall with { IsLimitReached = true }, "CANNOT_BUILD_MORE"),
    ];

    [Theory]
    [MemberData(nameof(Cases))]
    public void A_refused_placement_names_the_first_reason(string what)
    {
        var (_, facts, expected) = cases.Single(one => one.Name == what);
        Assert.Equal(expected, PlacementRules.Refusal(facts));
    }
}
