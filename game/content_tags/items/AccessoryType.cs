namespace Drelan.SelectiveStrings;

/// <summary>Accessories: there are none yet.</summary>
public static class AccessoryType
{
    public const string None = "Items/Accessories/None";
}
