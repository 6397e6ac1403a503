using Drelan.Kesh.Common.Database;

namespace Drelan.Kesh.Mission.Items;

/// <summary>A material for crafting and building.</summary>
public sealed record ResourceItemInfo([property: SelectiveString("ResourceItemsTypes")] string ResourceType) : ItemInfoBase
{
    public override string GetName() => ResourceType;
}

public sealed class ResourceItemsDatabase(IEnumerable<ResourceItemInfo> entities) : Database<ResourceItemInfo>(entities);
