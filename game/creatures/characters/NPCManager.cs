using System.Diagnostics.CodeAnalysis;
using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common;
using Drelan.Kesh.Common.EventController;

namespace Drelan.Kesh.Mission.NPC;

/// <summary>Nobody lives in the world yet.</summary>
[Singleton]
public sealed class NPCManager : Component, INPCManager, IAbsent
{
    public void SaveNPCsState(bool saveToRemote) { }

    public bool AreNPCsLoaded() => true;

    public void RegisterNPCSpawner(NPCSpawner spawner, bool spawnImmediately) { }

    public void UnregisterNPCSpawner(NPCSpawner spawner) { }

    public void RegisterNPC(NPCController npc) { }

    public void UnregisterNPC(NPCController npc) { }

    public NPCController? GetNPCByGuid(int guid) => null;

    public NPCController? SpawnNPC(string npcType, Vector3 position, Quaternion rotation, int guid, NPCWorldLayer worldLayer, int stateIndex,
        string? workplaceGuid, bool saveState, bool forced) => null;

    public NPCSaveableState GetNPCSaveableState(int guid) => default;

    public void SetNPCUpgradeState(int guid, int level, bool saveToRemote) { }

    public void DespawnNPC(int guid) { }

    public void OnNPCStateChanged(int guid, int newStateIndex) { }

    public int GetNPCsCountByName(string npcType) => 0;

    public IReadOnlyList<NPCController> GetNPCsByType(string npcType) => [];

    public bool IsAnySpecialistAtWork(string npcType) => false;

    public void SetNeededNPCType(string npcType, bool sendToRemote) { }

    public void ResetNeededNPCType() { }

    public void TeleportToFoundNPC() { }

    public bool IsNPCFound() => false;

    public NPCController? GetWalkingNpcController() => null;

    public bool GetWalkingNPCPosition(out Vector3 position)
    {
        position = Vector3.Zero;
        return false;
    }

    public bool IsNPCFound(string npcType) => false;

    public Vector3 GetFoundNPCPos() => Vector3.Zero;

    public string? GetNeededNPCType() => null;

    public void RegisterStaticNpc(StaticNPC npc) { }

    public bool HasStaticNpc(string npcName, [NotNullWhen(true)] out Transform? transform)
    {
        transform = null;
        return false;
    }

    public void AddListener<TA>(Action<NPCEventData> action, EventContextType eventContextType) where TA : NPCEvent { }

    public void RemoveListener<TR>(Action<NPCEventData> action, EventContextType eventContextType) where TR : NPCEvent { }
}
