namespace Drelan.Kesh.Mission.Building;

/// <summary>The types of snap points that a piece looks for on other pieces.</summary>
public enum AnchorType
{
    CentralEdge = 0,
    Side = 1,
    Angular = 2,
    Cross = 3,
    Diagonal = 4,
    Pillar = 5,
    Roof = 6,
    RoofCentral = 7,
    RoofSide = 8,
    RoofAngle = 9,
    Stair = 10,
    Door = 11,
    Center = 12,
    All = 13,

    /// <summary>The piece goes wherever the player points.</summary>
    None = 14,
    Wall = 15,
    SmallWall = 16,
    RoofAngleInner = 17,
    Floor = 18,
    FloorSmall = 19,
}
