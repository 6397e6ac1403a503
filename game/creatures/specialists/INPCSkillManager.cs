using Drelan.Bindwell.Core;
using Drelan.Kesh.Mission.Building;

namespace Drelan.Kesh.Mission.NPC;

/// <summary>
/// Manages the specialists of the village and their levels. The workshops and the comfort around a specialist decide which level he could
/// reach. He gets it when a player praises him.
/// </summary>
public interface INPCSkillManager : IBean
{
    /// <summary>The sum of the specialist's skill points from his workshops.</summary>
    int GetNPCSkillValue(string npcType);

    /// <summary>The layers of walls, as a mask.</summary>
    int GetWallCheckMask();

    /// <summary>Whether a workshop that is being placed may stand where it is.</summary>
    bool CanPlaceNPCBuilding(NPCSpecialBuilding buildingToPlace);

    /// <summary>The place where the specialist works, and the id of that building. Null while he has no workplace.</summary>
    (Transform? Place, string? Guid) GetSpecialBuildingPosition(string npcType);

    /// <summary>Puts a stack into the specialist's box, unless it is full. Only the host may call this.</summary>
    /// <returns>False if the stack hasn't been put into the box.</returns>
    bool AddItemToNPCBox(string npcType, string itemType, int itemAmount);

    /// <summary>Called when a workshop has been built or loaded. If it is a box, it is filled from now on.</summary>
    void RegisterBuilding(NPCSpecialBuilding building);

    void UnregisterBuilding(NPCSpecialBuilding building);

    bool IsMainNPCBuildingPlaced(string npcType);

    /// <summary>Whether there is a specialist of this type, and he is at work.</summary>
    bool IsSpecialistActive(string npcType);

    /// <summary>Shows that somebody works at the specialist's workplace.</summary>
    void ActivateMainNPCBuilding(string npcType);

    bool CanBeUpgraded(string npcType);

    /// <summary>Praises a specialist, who gets the level that he could reach. Called on every client, but only the host decides.</summary>
    void ApproveNPCLevelUp(string npcType);

    /// <summary>The level that the specialist could reach.</summary>
    int GetNPCLevel(string npcType);

    /// <summary>The level that the specialist has.</summary>
    int GetActualNPCLevel(string npcType);

    /// <summary>Whether the specialist only lacks comfort for his next level.</summary>
    bool IsMoreComfortNeeded(string npcType);

    /// <summary>Whether the specialist only lacks workshops for his next level.</summary>
    bool IsMoreSkillNeeded(string npcType);

    int GetNPCSkillNeededToUpgrade(string npcType);

    int GetNPCComfortNeededToUpgrade(string npcType);

    int GetNPCCurrentComfortLevel(string npcType);

    /// <summary>The building that the specialist asks for next, or null if he has all.</summary>
    string? GetNeededNPCBuilding(string npcType);

    /// <summary>Whether the specialist could no longer reach the level that he has.</summary>
    bool IsNPCLevelLost(string npcType);

    /// <summary>Takes over the levels from the saved records of the characters.</summary>
    void SetNPCLevelsFromStates();

    /// <summary>Takes over the saved level of a character who has appeared.</summary>
    void RegisterNPC(NPCController npc);

    /// <summary>False for the workplace of a specialist who has one already.</summary>
    bool NPCBuildingCanBeBuilt(string buildingName);

    /// <summary>The specialist's name within translation keys.</summary>
    string GetNPCAlias(string npcType);

    NPCSpecialBuilding? GetNPCMainBuilding(string npcType);

    /// <summary>Whether the specialist has a box.</summary>
    bool IsNPCBoxAvailable(string npcType);
}
