using Drelan.Kesh.Mission.PlayerManager;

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
    /// <summary>Spirits see their own world, everybody else that of the living.</summary>
    public static bool IsSeenBy(this NPCWorldLayer layer, NetworkPlayer? player) =>
        layer == NPCWorldLayer.Everywhere || layer == (player?.IsSpirit() == true ? NPCWorldLayer.NavOnly : NPCWorldLayer.YavOnly);
}
