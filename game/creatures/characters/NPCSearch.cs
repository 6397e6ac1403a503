using System.Numerics;

namespace Drelan.Kesh.Mission.NPC;

/// <summary>The search for somebody of one kind, who is met at the next of his places that is far enough away.</summary>
internal sealed class NPCSearch
{
    private readonly List<NPCSpawner> spawners = [];
    private Vector3 start;

    /// <summary>None while nobody is searched for.</summary>
    public string? Needed { get; private set; }

    /// <summary>Zero until he is found.</summary>
    public Vector3 Found { get; private set; }

    public bool IsFound => Found != Vector3.Zero;

    public void Add(NPCSpawner spawner) => spawners.Add(spawner);

    public void Remove(NPCSpawner spawner) => spawners.Remove(spawner);

    public void Start(string npcType, Vector3 from) => (Needed, start, Found) = (npcType, from, Vector3.Zero);

    public void SetFound(string npcType, Vector3 place) => (Needed, Found) = (npcType, place);

    public void Reset() => (Needed, Found) = (null, Vector3.Zero);

    /// <summary>The place of his that is nearest to the player. Of two as near, the first that was there.</summary>
    public NPCSpawner? FindPlace(Vector3 player, float minRadius) => Needed is null ? null : spawners
        .Where(spawner => spawner.IsActive && spawner.NPCType == Needed && Vector3.Distance(spawner.Transform.Position, start) >= minRadius
            && spawner.CanBeSpawned())
        .MinBy(spawner => Vector3.Distance(spawner.Transform.Position, player));
}
