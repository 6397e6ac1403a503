namespace Drelan.Kesh.Mission.NPC;

/// <summary>What a specialist needs to become better.</summary>
/// <param name="NpcType">His tag.</param>
/// <param name="NeededSkillPerLevel">Points of skill around his workplace.</param>
/// <param name="NeededComfortPerLevel">Points of comfort at his workplace.</param>
/// <param name="NpcBuildingsOrder">The buildings in the order in which he asks for them.</param>
public sealed record NPCLevelInfo(string NpcType, int NeededSkillPerLevel, int NeededComfortPerLevel, IReadOnlyList<string> NpcBuildingsOrder);
