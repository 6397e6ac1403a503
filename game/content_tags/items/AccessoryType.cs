namespace Drelan.SelectiveStrings;

/// <summary>Content tags of the accessories. There are none yet.</summary>
public static class AccessoryType
{
    public const string None = "Items/Accessories/None";
}
