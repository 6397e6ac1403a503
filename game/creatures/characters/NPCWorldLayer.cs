namespace Drelan.Kesh.Mission.NPC;

/// <summary>In which world a character is seen.</summary>
public enum NPCWorldLayer
{
    /// <summary>By spirits.</summary>
    NavOnly = 0,

    /// <summary>By the living.</summary>
    YavOnly = 1,

    Everywhere = 2,
}
