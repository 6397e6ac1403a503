using Drelan.Kesh.Mission.Loot;
using Drelan.Kesh.Mission.TreesManager;

namespace Drelan.Kesh.Mission.Sources;

/// <summary>One source near here. Two with the same id are the same source.</summary>
public sealed class RefreshableSourceData(TreeInstanceInfo treeInfo, RefreshableSourceInfo sourceInfo, LootInfo? lootInfo) : IEquatable<RefreshableSourceData>
{
    public readonly RefreshableSourceInfo sourceInfo = sourceInfo;
    public readonly LootInfo? lootInfo = lootInfo;

    /// <summary>As the land has it now.</summary>
    public TreeInstanceInfo treeInfo = treeInfo;

    public bool Equals(RefreshableSourceData? other) => other is not null && treeInfo.Hash == other.treeInfo.Hash;

    public override bool Equals(object? obj) => Equals(obj as RefreshableSourceData);

    public override int GetHashCode() => treeInfo.Hash;
}
