namespace Drelan.Kesh.Mission.Items;

/// <summary>The kind of tool that is needed to gather from a source.</summary>
public enum ToolType
{
    None = 0,
    Axe = 10,
    Pickaxe = 20,
    Knife = 30,
}

public enum ItemRarity
{
    Common = 0,
    Rare = 10,
    Epic = 20,
    Legendary = 30,
}

public enum ConsumableCategory
{
    Food = 0,
    Flask = 1,
    Potion = 2,
    Other = 3,
}
