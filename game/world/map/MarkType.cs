namespace Drelan.Kesh.Mission.Map;

/// <summary>What a mark on the map stands for.</summary>
public enum MarkType
{
    None = 0,
    Location = 1,
    Mission = 2,
    Resources = 3,
    Unknown = 4,
    Food = 5,
    Forest = 6,
    Player1 = 7,
    Player2 = 8,
    Player3 = 9,
    Player4 = 10,

    /// <summary>A character to whom a quest leads.</summary>
    NPC = 11,
    Tomb = 12,
    Building = 13,
    StartPoint = 14,
}
