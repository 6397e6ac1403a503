namespace Drelan.Kesh.Mission.NPC;

/// <summary>A character of the scene, whom every player has for himself.</summary>
public sealed class StaticNPC : Component
{
    public string NpcName { get; set; } = "";

    public NPCWorldLayer WorldLayer { get; set; } = NPCWorldLayer.Everywhere;

    public string GetNpcName() => NpcName;
}
