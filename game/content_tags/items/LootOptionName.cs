namespace Drelan.SelectiveStrings;

/// <summary>Content tags of the options in the menu for loot on the ground.</summary>
public static class LootOptionName
{
    public const string Pickup = "LootMenu/Default";
    public const string More = "LootMenu/More";
}
