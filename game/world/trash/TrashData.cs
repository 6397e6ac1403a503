using Drelan.Kesh.Mission.Loot;
using Drelan.Kesh.Mission.TreesManager;

namespace Drelan.Kesh.Mission.Trash;

/// <summary>One thing to pick up near here. Two with the same id are the same thing.</summary>
public sealed class TrashData(TrashInfo trashInfo, TreeInstanceInfo info, LootInfo? lootInfo) : IEquatable<TrashData>
{
    public readonly TrashInfo trashInfo = trashInfo;
    public readonly LootInfo? lootInfo = lootInfo;
    public readonly TrashType type = trashInfo.Type;

    /// <summary>Where it is, and whether it still is.</summary>
    public TreeInstanceInfo info = info;

    public int GetId() => info.Hash;

    public bool Equals(TrashData? other) => other is not null && info.Hash == other.info.Hash;

    public override bool Equals(object? obj) => Equals(obj as TrashData);

    public override int GetHashCode() => info.Hash;
}
