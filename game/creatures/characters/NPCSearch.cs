using System.Numerics;

namespace Drelan.Kesh.Mission.NPC;

/// <summary>
/// The search for a character of one type. He appears at the next of his spawners that is far enough from the place where the search began.
/// </summary>
internal sealed class NPCSearch
{
    private readonly List<NPCSpawner> spawners = [];
    private Vector3 start;

    /// <summary>Type of the character who is searched for, or null.</summary>
    public string? Needed { get; private set; }

    /// <summary>The place where the character has been found. Zero until then.</summary>
    public Vector3 Found { get; private set; }

    public bool IsFound => Found != Vector3.Zero;

    public void Add(NPCSpawner spawner) => spawners.Add(spawner);

    public void Remove(NPCSpawner spawner) => spawners.Remove(spawner);

    public void Start(string npcType, Vector3 from) => (Needed, start, Found) = (npcType, from, Vector3.Zero);

    public void SetFound(string npcType, Vector3 place) => (Needed, Found) = (npcType, place);

    public void Reset() => (Needed, Found) = (null, Vector3.Zero);

    /// <summary>
    /// Returns the spawner of this character that is nearest to the player. Of two at the same distance, the older one counts.
    /// </summary>
    public NPCSpawner? FindPlace(Vector3 player, float minRadius) => Needed is null ? null : spawners
        .Where(spawner => spawner.IsActive && spawner.NPCType == Needed && Vector3.Distance(spawner.Transform.Position, start) >= minRadius
            && spawner.CanBeSpawned())
        .MinBy(spawner => Vector3.Distance(spawner.Transform.Position, player));
}
