using Drelan.Kesh.Mission.PlayerManager;

namespace Drelan.Kesh.Mission.NPC;

/// <summary>The world in which a character is visible.</summary>
public enum NPCWorldLayer
{
    /// <summary>Visible to spirits only.</summary>
    NavOnly = 0,

    /// <summary>Visible to living players only.</summary>
    YavOnly = 1,

    Everywhere = 2,
}

internal static class NPCWorldLayers
{
    /// <summary>
    /// Whether a player sees characters of this layer. Spirits see their own world, and everybody else that of the living.
    /// </summary>
    public static bool IsSeenBy(this NPCWorldLayer layer, NetworkPlayer? player) =>
        layer == NPCWorldLayer.Everywhere || layer == (player?.IsSpirit() == true ? NPCWorldLayer.NavOnly : NPCWorldLayer.YavOnly);
}
