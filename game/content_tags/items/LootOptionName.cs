namespace Drelan.SelectiveStrings;

/// <summary>Options of the menu over loot on the ground.</summary>
public static class LootOptionName
{
    public const string Pickup = "LootMenu/Default";
    public const string More = "LootMenu/More";
}
