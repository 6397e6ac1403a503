using System.Numerics;
using Drelan.Kesh.Global.Network;

namespace Drelan.Kesh.Mission.NPC;

/// <summary>All characters of a world as they are saved and shared.</summary>
[NetworkType(247)]
public sealed class NPCsState
{
    /// <summary>Actor number of who saved this copy.</summary>
    public int lastChangeActor;

    /// <summary>Kind of the running search.</summary>
    public string? searchingNPCType;

    /// <summary>Zero until he is found.</summary>
    public Vector3 foundNPCPos;

    public List<NPCSaveableState> NPCs = [];
}

[NetworkType(230)]
public struct NPCSaveableState
{
    public int guid;

    /// <summary>The building he works in.</summary>
    public string? workplaceGuid;

    /// <summary>Tag of his kind, which is also the name of its template.</summary>
    public string npcName;

    public Vector3 position;
    public Quaternion rotation;

    /// <summary>Seconds until what he offers can be had again.</summary>
    public float actionCooldown;

    public int stateIndex;
    public NPCWorldLayer worldLayer;

    /// <summary>Of a specialist, from 1.</summary>
    public int level;
}

/// <summary>Asks the host for a character.</summary>
[NetworkType(242)]
public struct NPCSpawnData
{
    public int guid;
    public string npcName;
    public Vector3 position;
    public Quaternion rotation;
    public int stateIndex;
    public int worldLayer;
    public bool forced;
}
