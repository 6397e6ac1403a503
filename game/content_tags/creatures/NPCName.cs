namespace Drelan.SelectiveStrings;

/// <summary>Content tags of the characters, without the villagers of <see cref="SpecialistNPCType"/>.</summary>
public static class NPCName
{
    public const string Vizuv = "NPC/Vizuv";
    public const string VizuvChair = "NPC/VizuvChair";
    public const string Veles = "NPC/Veles";
    public const string VelesTable = "NPC/VelesTable";
    public const string Vendor = "NPC/Vendor";
    public const string ImpGreen = "NPC/ImpGreen";
}
