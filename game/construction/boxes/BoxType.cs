namespace Drelan.Kesh.Mission.Box;

public enum BoxType
{
    None = 0,
    Chest = 1,
    Tomb = 2,
    NPCBoxCook = 3,
    NPCBoxWoodman = 4,
    NPCBoxHunter = 5,
    Loot = 6,
}

/// <summary>The object that shows boxes of a kind.</summary>
public sealed record BoxTypeValue(BoxType Type, string Prefab);

/// <summary>One level of a chest.</summary>
/// <param name="UpgradeCostHard">Gems for the step to it.</param>
public readonly record struct BoxLevelInfo(int UpgradeCostHard, int SlotsCount);
