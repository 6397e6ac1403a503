using System.Numerics;
using Drelan.Kesh.Global.Network;

namespace Drelan.Kesh.Mission.NPC;

/// <summary>All characters of a world as they are saved and shared.</summary>
[NetworkType(247)]
public sealed class NPCsState
{
    /// <summary>Actor number of the player who has saved this version.</summary>
    public int lastChangeActor;

    /// <summary>Type of the character who is searched for, if any.</summary>
    public string? searchingNPCType;

    /// <summary>The place where the character has been found. Zero until then.</summary>
    public Vector3 foundNPCPos;

    public List<NPCSaveableState> NPCs = [];
}

[NetworkType(230)]
public struct NPCSaveableState
{
    public int guid;

    /// <summary>Id of the building in which the character works, if any.</summary>
    public string? workplaceGuid;

    /// <summary>Tag of the character's type, which is also the name of his template.</summary>
    public string npcName;

    public Vector3 position;
    public Quaternion rotation;

    /// <summary>Seconds until the character's offer is available again.</summary>
    public float actionCooldown;

    public int stateIndex;
    public NPCWorldLayer worldLayer;

    /// <summary>Level of a specialist, from 1.</summary>
    public int level;
}

/// <summary>Asks the host to spawn a character.</summary>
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
