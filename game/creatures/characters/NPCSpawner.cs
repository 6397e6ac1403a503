namespace Drelan.Kesh.Mission.NPC;

/// <summary>A place of the land where a character can be found.</summary>
public sealed class NPCSpawner : Component
{
    public string NPCType { get; set; } = "";

    /// <summary>He is there from the start; otherwise only once he is searched for.</summary>
    public bool SpawnAtStart { get; set; }

    public NPCWorldLayer WorldLayer { get; set; } = NPCWorldLayer.Everywhere;
}
