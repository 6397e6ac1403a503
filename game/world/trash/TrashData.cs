using Drelan.Kesh.Mission.Loot;
using Drelan.Kesh.Mission.TreesManager;

namespace Drelan.Kesh.Mission.Trash;

/// <summary>A thing on a loaded tile that can be picked up. Objects with the same id are equal.</summary>
public sealed class TrashData(TrashInfo trashInfo, TreeInstanceInfo info, LootInfo? lootInfo) : IEquatable<TrashData>
{
    public readonly TrashInfo trashInfo = trashInfo;
    public readonly LootInfo? lootInfo = lootInfo;
    public readonly TrashType type = trashInfo.Type;

    /// <summary>Where the thing is, and whether it is still there.</summary>
    public TreeInstanceInfo info = info;

    public int GetId() => info.Hash;

    public bool Equals(TrashData? other) => other is not null && info.Hash == other.info.Hash;

    public override bool Equals(object? obj) => Equals(obj as TrashData);

    public override int GetHashCode() => info.Hash;
}
