namespace Drelan.SelectiveStrings;

/// <summary>Content tags of the villagers with a trade.</summary>
public static class SpecialistNPCType
{
    public const string Woodman = "NPC/Woodman";
    public const string Cook = "NPC/Cook";
    public const string Hunter = "NPC/Hunter";
}
