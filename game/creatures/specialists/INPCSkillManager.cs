using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Mission.NPC;

/// <summary>The specialists of the village and what they are able to.</summary>
public interface INPCSkillManager : IBean
{
    /// <summary>There is one of that kind, and at work.</summary>
    bool IsSpecialistActive(string npcType);

    /// <summary>That specialist has a box.</summary>
    bool IsNPCBoxAvailable(string npcType);

    void AddItemToNPCBox(string npcType, string itemType, int amount);

    /// <summary>What the workshops of that specialist add up to.</summary>
    int GetNPCSkillValue(string npcType);
}
