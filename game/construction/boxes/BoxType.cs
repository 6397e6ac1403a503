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

/// <summary>The template that shows a type of box.</summary>
public sealed record BoxTypeValue(BoxType Type, string Prefab);

/// <summary>One level of a chest.</summary>
/// <param name="UpgradeCostHard">Gems that the upgrade to this level costs.</param>
public readonly record struct BoxLevelInfo(int UpgradeCostHard, int SlotsCount);
