using Drelan.Bindwell.Core;
using Drelan.Kesh.Mission.Building;

namespace Drelan.Kesh.Mission.NPC;

/// <summary>
/// The specialists of the village and what they are able to. Each could reach a level, by his workshops and by the comfort around
/// him; he has it once a player has praised him for it.
/// </summary>
public interface INPCSkillManager : IBean
{
    /// <summary>What the workshops of that specialist add up to.</summary>
    int GetNPCSkillValue(string npcType);

    /// <summary>The layers of walls.</summary>
    int GetWallCheckMask();

    /// <summary>Whether a workshop that is about to be placed may stand where it is.</summary>
    bool CanPlaceNPCBuilding(NPCSpecialBuilding buildingToPlace);

    /// <summary>Where he works, and the id of that building. None while he has no workplace.</summary>
    (Transform? Place, string? Guid) GetSpecialBuildingPosition(string npcType);

    /// <summary>Puts a stack into his box, unless it is full.</summary>
    /// <returns>False when the stack is still to be put somewhere.</returns>
    bool AddItemToNPCBox(string npcType, string itemType, int itemAmount);

    /// <summary>A workshop was put up, here or in an earlier game. Its box, if it is one, is filled from now on.</summary>
    void RegisterBuilding(NPCSpecialBuilding building);

    void UnregisterBuilding(NPCSpecialBuilding building);

    bool IsMainNPCBuildingPlaced(string npcType);

    /// <summary>There is one of that kind, and at work.</summary>
    bool IsSpecialistActive(string npcType);

    /// <summary>Shows that somebody works there.</summary>
    void ActivateMainNPCBuilding(string npcType);

    bool CanBeUpgraded(string npcType);

    /// <summary>Praises him: he has the level that he could reach. Runs on every client; the host decides.</summary>
    void ApproveNPCLevelUp(string npcType);

    /// <summary>The level he could reach.</summary>
    int GetNPCLevel(string npcType);

    /// <summary>The level he has.</summary>
    int GetActualNPCLevel(string npcType);

    /// <summary>Comfort alone holds him back.</summary>
    bool IsMoreComfortNeeded(string npcType);

    /// <summary>Workshops alone hold him back.</summary>
    bool IsMoreSkillNeeded(string npcType);

    int GetNPCSkillNeededToUpgrade(string npcType);

    int GetNPCComfortNeededToUpgrade(string npcType);

    int GetNPCCurrentComfortLevel(string npcType);

    /// <summary>The building he asks for next; none when he has all.</summary>
    string? GetNeededNPCBuilding(string npcType);

    /// <summary>He could no longer reach the level he has.</summary>
    bool IsNPCLevelLost(string npcType);

    /// <summary>Takes the levels from the saved records of the characters.</summary>
    void SetNPCLevelsFromStates();

    /// <summary>Takes the level of a character who has come.</summary>
    void RegisterNPC(NPCController npc);

    /// <summary>False for the workplace of somebody who has one.</summary>
    bool NPCBuildingCanBeBuilt(string buildingName);

    /// <summary>His name within text keys.</summary>
    string GetNPCAlias(string npcType);

    NPCSpecialBuilding? GetNPCMainBuilding(string npcType);

    /// <summary>That specialist has a box.</summary>
    bool IsNPCBoxAvailable(string npcType);
}
