using System.Diagnostics.CodeAnalysis;
using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.EventController;

namespace Drelan.Kesh.Mission.NPC;

/// <summary>
/// The characters of the world: villagers and folklore figures. The host alone makes, moves and removes them, and keeps their
/// records; everybody decides for himself whom he sees.
/// </summary>
public interface INPCManager : IBean, IEventController<NPCEvent, NPCEventData>
{
    /// <summary>Saves the records, on the host also for the next evening.</summary>
    /// <param name="saveToRemote">Share them with the room.</param>
    void SaveNPCsState(bool saveToRemote);

    bool AreNPCsLoaded();

    /// <param name="spawnImmediately">Its character comes at once, not when it is searched for.</param>
    void RegisterNPCSpawner(NPCSpawner spawner, bool spawnImmediately);

    void UnregisterNPCSpawner(NPCSpawner spawner);

    /// <summary>A character has come; the host knows his own already.</summary>
    void RegisterNPC(NPCController npc);

    void UnregisterNPC(NPCController npc);

    NPCController? GetNPCByGuid(int guid);

    /// <summary>Host only. None when the guid is in use, or when there is one of that kind and it isn't forced.</summary>
    /// <param name="forced">Take the place of whoever there is of that kind.</param>
    NPCController? SpawnNPC(string npcType, Vector3 position, Quaternion rotation, int guid, NPCWorldLayer worldLayer, int stateIndex,
        string? workplaceGuid, bool saveState, bool forced);

    /// <summary>The record of that character; an empty one when there is none.</summary>
    NPCSaveableState GetNPCSaveableState(int guid);

    void SetNPCUpgradeState(int guid, int level, bool saveToRemote);

    /// <summary>Host only: takes the character away, with its record.</summary>
    void DespawnNPC(int guid);

    /// <summary>Host only: notes where the character is and what it is doing.</summary>
    void OnNPCStateChanged(int guid, int newStateIndex);

    int GetNPCsCountByName(string npcType);

    IReadOnlyList<NPCController> GetNPCsByType(string npcType);

    bool IsAnySpecialistAtWork(string npcType);

    /// <summary>Starts the search for somebody of that kind: the next place of his that comes into sight shows him.</summary>
    void SetNeededNPCType(string npcType, bool sendToRemote);

    void ResetNeededNPCType();

    void TeleportToFoundNPC();

    bool IsNPCFound();

    /// <summary>Somebody the player can meet, who has no work yet.</summary>
    NPCController? GetWalkingNpcController();

    /// <summary>Where the searched character is, else the one who walks about.</summary>
    /// <param name="npcType">Only one of that kind counts, whatever he does now. Until he is met, he is in his camp.</param>
    bool GetWalkingNPCPosition(out Vector3 position, string? npcType = null);

    /// <summary>He is the one searched for, and lives somewhere, whoever has met him first.</summary>
    bool IsNPCFound(string npcType);

    /// <summary>He lives in the village, or is on his way there.</summary>
    bool IsInvited(string npcType);

    Vector3 GetFoundNPCPos();

    string? GetNeededNPCType();

    void RegisterStaticNpc(StaticNPC npc);

    bool HasStaticNpc(string npcName, [NotNullWhen(true)] out Transform? transform);
}
