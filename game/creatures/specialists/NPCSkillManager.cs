using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Mission.NPC;

/// <summary>No specialist has come yet.</summary>
[Singleton]
public sealed class NPCSkillManager : Component, INPCSkillManager
{
    public bool IsSpecialistActive(string npcType) => false;

    public bool IsNPCBoxAvailable(string npcType) => false;

    public void AddItemToNPCBox(string npcType, string itemType, int amount) { }

    public int GetNPCSkillValue(string npcType) => 0;
}
