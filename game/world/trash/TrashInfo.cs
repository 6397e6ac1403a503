using Drelan.Kesh.Mission.TreesManager;
using Drelan.Kesh.Common.Database;

namespace Drelan.Kesh.Mission.Trash;

/// <summary>The types of things that are picked up by hand.</summary>
public enum TrashType
{
    None = 0,
    Plantain = 1,
    Grasshopper = 2,
    Stone = 3,
    Wood = 4,
    WildOnion = 5,
    Dandelions = 6,
    Speedwell = 7,
    CedarCone = 8,
    Amanita = 9,
    MushroomWhite = 10,
    FlowerSiberian = 11,
    FlowerZharok = 12,
    Crayfish = 13,
    Fish = 14,
    Flint = 15,
    ForgetMeNot = 16,
    Loosestrife = 17,
    Boletus = 18,
    Log = 19,
}

/// <summary>Something small that lies or grows on the ground and is picked up by hand.</summary>
public sealed record TrashInfo(string TerrainTreeType) : TerrainTreeInfo(TerrainTreeType)
{
    [SelectiveString("LootTypes")]
    public string LootTypeName { get; init; } = "";

    public TrashType Type { get; init; }

    /// <summary>
    /// How many things of this kind may be gone at once, whatever is gone of other kinds with the same <see cref="Type"/>. If there are
    /// more, the one that was picked up first comes back.
    /// </summary>
    public int MaxPicketUpCount { get; init; }
}

public sealed class TrashDatabase(IEnumerable<TrashInfo> entities) : Database<TrashInfo>(entities);

/// <summary>Marks the templates of things that are picked up.</summary>
public sealed class TrashHandler : TreeHandler;
