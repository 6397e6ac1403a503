using Drelan.Kesh.Mission.Loot;
using Drelan.Kesh.Mission.TreesManager;

namespace Drelan.Kesh.Mission.Sources;

/// <summary>A source on a loaded tile. Objects with the same id are equal.</summary>
public sealed class RefreshableSourceData(TreeInstanceInfo treeInfo, RefreshableSourceInfo sourceInfo, LootInfo? lootInfo)
    : IEquatable<RefreshableSourceData>
{
    public readonly RefreshableSourceInfo sourceInfo = sourceInfo;
    public readonly LootInfo? lootInfo = lootInfo;

    /// <summary>The current state of the source.</summary>
    public TreeInstanceInfo treeInfo = treeInfo;

    public bool Equals(RefreshableSourceData? other) => other is not null && treeInfo.Hash == other.treeInfo.Hash;

    public override bool Equals(object? obj) => Equals(obj as RefreshableSourceData);

    public override int GetHashCode() => treeInfo.Hash;
}
