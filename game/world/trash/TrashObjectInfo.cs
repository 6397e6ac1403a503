using Drelan.Kesh.Common.Database;

namespace Drelan.Kesh.Mission.Trash;

/// <summary>Something that moves and is picked up by hand: a fish, a crayfish.</summary>
public sealed record TrashObjectInfo([property: SelectiveString("TrashObjectTypes")] string TrashObjectType) : IInfo
{
    [SelectiveString("LootTypes")]
    public string LootType { get; init; } = "";

    /// <summary>Name of the template that the land places.</summary>
    public string Prefab { get; init; } = "";

    public TrashType Type { get; init; }

    /// <summary>How many of these may be gone at once. If there are more, the one that was picked up first comes back.</summary>
    public int MaxPickedUpCount { get; init; }

    public string GetName() => TrashObjectType;

    public string GetLootTypeName() => LootType;

    public string GetPrefab() => Prefab;
}

public sealed class TrashObjectDatabase(IEnumerable<TrashObjectInfo> entities) : Database<TrashObjectInfo>(entities);
