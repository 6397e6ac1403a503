using Drelan.Bindwell.Core;
using Drelan.Kesh.Mission.Building;

namespace Drelan.Kesh.Mission.NPC;

/// <summary>No specialist has come yet.</summary>
[Singleton]
public sealed class NPCSkillManager : Component, INPCSkillManager
{
    public int GetNPCSkillValue(string npcType) => 0;

    public int GetWallCheckMask() => Engine.Layers.Mask("Building");

    public bool CanPlaceNPCBuilding(NPCSpecialBuilding buildingToPlace) => true;

    public (Transform? Place, string? Guid) GetSpecialBuildingPosition(string npcType) => default;

    public void AddItemToNPCBox(string npcType, string itemType, int itemAmount) { }

    public bool IsMainNPCBuildingPlaced(string npcType) => false;

    public bool IsSpecialistActive(string npcType) => false;

    public void ActivateMainNPCBuilding(string npcType) { }

    public bool CanBeUpgraded(string npcType) => false;

    public void ApproveNPCLevelUp(string npcType) { }

    public int GetNPCLevel(string npcType) => 1;

    public int GetActualNPCLevel(string npcType) => 1;

    public bool IsMoreComfortNeeded(string npcType) => false;

    public bool IsMoreSkillNeeded(string npcType) => false;

    public int GetNPCSkillNeededToUpgrade(string npcType) => 0;

    public int GetNPCComfortNeededToUpgrade(string npcType) => 0;

    public int GetNPCCurrentComfortLevel(string npcType) => 0;

    public string? GetNeededNPCBuilding(string npcType) => null;

    public bool IsNPCLevelLost(string npcType) => false;

    public void SetNPCLevelsFromStates() { }

    public void RegisterNPC(NPCController npc) { }

    public bool NPCBuildingCanBeBuilt(string buildingName) => true;

    public string GetNPCAlias(string npcType) => "";

    public NPCSpecialBuilding? GetNPCMainBuilding(string npcType) => null;

    public bool IsNPCBoxAvailable(string npcType) => false;
}
