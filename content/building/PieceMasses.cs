using Drelan.Kesh.Mission.Building;

namespace Drelan.Kesh.Content.Building;

/// <summary>
/// The masses of pieces, and how much they can carry. With these, a house of two storeys stands, and a bridge needs a support after
/// five floors.
/// </summary>
internal static class PieceMasses
{
    /// <summary>The highest stability of a piece: that of a piece on the ground.</summary>
    public const float Strength = 10;

    private const float Floor = 2;
    private const float Whole = 1;
    private const float Slim = 0.5f;
    private const float Least = 0.1f;

    public static float Of(BuildingPiece piece) => piece.Kind switch
    {
        // Any floor that stands can bear a fence.
        PartType.Floor when piece.Tag.Contains("Fence") => Least,
        PartType.Floor => piece.IsSmall ? Whole : Floor,
        PartType.Wall or PartType.Roof or PartType.RoofAngle or PartType.RoofAngleInner => Whole,
        PartType.Pillar or PartType.PillarHorizontal or PartType.Stair or PartType.Door => Slim,
        _ => 0,
    };
}
