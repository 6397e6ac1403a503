namespace Drelan.Kesh.Mission.Building;

/// <summary>The type of a piece, which decides where it can stand.</summary>
public enum PartType
{
    None = 0,
    WallFurniture = 1,
    FloorFurniture = 2,
    Wall = 3,
    Floor = 4,
    Roof = 5,
    RoofAngle = 6,
    Door = 7,
    Pillar = 8,
    PillarHorizontal = 9,
    BoundaryPost = 10,
    Stair = 11,
    RoofAngleInner = 12,
}

/// <summary>How many quarter turns a press of the rotate button makes.</summary>
public enum RotationType
{
    None = 0,
    Degrees90 = 1,
    Degrees180 = 2,
}
