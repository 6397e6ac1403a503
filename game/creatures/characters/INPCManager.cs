using System.Diagnostics.CodeAnalysis;
using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.EventController;

namespace Drelan.Kesh.Mission.NPC;

/// <summary>
/// Manages the characters of the world: villagers and folklore figures. Only the host creates, moves and removes them and keeps their
/// records. Every client decides by itself which of them its player sees.
/// </summary>
public interface INPCManager : IBean, IEventController<NPCEvent, NPCEventData>
{
    /// <summary>Raises <see cref="NPCEvent"/>. On the host, it also saves the records for the next session.</summary>
    /// <param name="saveToRemote">Whether to share the records with the room.</param>
    void SaveNPCsState(bool saveToRemote);

    bool AreNPCsLoaded();

    /// <param name="spawnImmediately">Whether the spawner's character appears at once, instead of only when he is searched for.</param>
    void RegisterNPCSpawner(NPCSpawner spawner, bool spawnImmediately);

    void UnregisterNPCSpawner(NPCSpawner spawner);

    /// <summary>Registers a character that has appeared. The host has registered those that it has spawned already.</summary>
    void RegisterNPC(NPCController npc);

    void UnregisterNPC(NPCController npc);

    NPCController? GetNPCByGuid(int guid);

    /// <summary>
    /// Spawns a character, on the host only. Null if the guid is in use, or if there is a character of this type and he isn't replaced.
    /// </summary>
    /// <param name="forced">Whether the new character replaces the one of the same type.</param>
    NPCController? SpawnNPC(string npcType, Vector3 position, Quaternion rotation, int guid, NPCWorldLayer worldLayer, int stateIndex,
        string? workplaceGuid, bool saveState, bool forced);

    /// <summary>The record of a character, or an empty one if there is none.</summary>
    NPCSaveableState GetNPCSaveableState(int guid);

    void SetNPCUpgradeState(int guid, int level, bool saveToRemote);

    /// <summary>Removes a character and his record, on the host only.</summary>
    void DespawnNPC(int guid);

    /// <summary>Records the position and the state of a character, on the host only.</summary>
    void OnNPCStateChanged(int guid, int newStateIndex);

    int GetNPCsCountByName(string npcType);

    IReadOnlyList<NPCController> GetNPCsByType(string npcType);

    bool IsAnySpecialistAtWork(string npcType);

    /// <summary>Whether another character stands at a place, or is going there. Only the host knows.</summary>
    bool IsPlaceTaken(Vector3 place, NPCController asking);

    /// <summary>Starts the search for a character of this type. He appears at the next of his spawners that comes into range.</summary>
    void SetNeededNPCType(string npcType, bool sendToRemote);

    void ResetNeededNPCType();

    void TeleportToFoundNPC();

    bool IsNPCFound();

    /// <summary>A character whom living players can meet and who hasn't been invited yet. Null if there is none.</summary>
    NPCController? GetWalkingNpcController();

    /// <summary>
    /// The place where the character who is searched for has been found, or else that of one who hasn't been invited yet.
    /// </summary>
    /// <param name="npcType">If set, only a character of this type counts, whatever he does now. Until he exists, his camp is
    /// returned.</param>
    bool GetWalkingNPCPosition(out Vector3 position, string? npcType = null);

    /// <summary>Whether the search is for this type of character, and he has been found or exists already.</summary>
    bool IsNPCFound(string npcType);

    /// <summary>Whether a character of this type lives in the village, or is on his way there.</summary>
    bool IsInvited(string npcType);

    Vector3 GetFoundNPCPos();

    string? GetNeededNPCType();

    void RegisterStaticNpc(StaticNPC npc);

    bool HasStaticNpc(string npcName, [NotNullWhen(true)] out Transform? transform);
}
