namespace Drelan.Kesh.Mission.NPC;

/// <summary>What a specialist needs for his levels.</summary>
/// <param name="NpcType">Tag of the specialist's type.</param>
/// <param name="NeededSkillPerLevel">Points of skill for each level, from the workshops around the specialist's workplace.</param>
/// <param name="NeededComfortPerLevel">Points of comfort for each level, at the specialist's workplace.</param>
/// <param name="NpcBuildingsOrder">The buildings in the order in which he asks for them.</param>
public sealed record NPCLevelInfo(
    [property: SelectiveString("NPCNames")] string NpcType, int NeededSkillPerLevel, int NeededComfortPerLevel,
    [property: SelectiveString("BuildingTypes")] IReadOnlyList<string> NpcBuildingsOrder);
