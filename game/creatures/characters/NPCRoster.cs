using System.Diagnostics.CodeAnalysis;

namespace Drelan.Kesh.Mission.NPC;

/// <summary>The characters that exist now, by their ids and types.</summary>
internal sealed class NPCRoster
{
    private readonly OrderedDictionary<int, NPCController> byGuid = [];

    /// <summary>The character of each type that appeared last. Only this one counts.</summary>
    private readonly OrderedDictionary<string, NPCController> unique = [];

    public IEnumerable<NPCController> Unique => unique.Values;

    public NPCController? Find(int guid) => byGuid.GetValueOrDefault(guid);

    public bool TryFindUnique(string npcType, [NotNullWhen(true)] out NPCController? npc) => unique.TryGetValue(npcType, out npc);

    public IReadOnlyList<NPCController> OfType(string npcType) => [.. byGuid.Values.Where(npc => npc.NPCType == npcType)];

    public int CountOf(string npcType) => byGuid.Values.Count(npc => npc.NPCType == npcType);

    /// <summary>Adds a character. An older one with the same id is forgotten.</summary>
    public void Add(NPCController npc)
    {
        byGuid[npc.Guid] = npc;
        unique[npc.NPCType] = npc;
    }

    public void Remove(NPCController npc)
    {
        if (byGuid.GetValueOrDefault(npc.Guid) == npc)
            byGuid.Remove(npc.Guid);
        if (unique.GetValueOrDefault(npc.NPCType) == npc)
            unique.Remove(npc.NPCType);
    }

    public void Clear()
    {
        byGuid.Clear();
        unique.Clear();
    }
}
