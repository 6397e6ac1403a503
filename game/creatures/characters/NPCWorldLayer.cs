using Drelan.Kesh.Mission.SpiritManager;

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

internal static class NPCWorldLayers
{
    public static bool IsSeenIn(this NPCWorldLayer layer, WorldType world) =>
        layer == NPCWorldLayer.Everywhere || layer == (world == WorldType.Spirit ? NPCWorldLayer.NavOnly : NPCWorldLayer.YavOnly);
}
