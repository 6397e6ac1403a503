using Drelan.Kesh.Common.Database;

namespace Drelan.Kesh.Mission.Items;

/// <summary>Something to make other things from.</summary>
public sealed record ResourceItemInfo([property: SelectiveString("ResourceItemsTypes")] string ResourceType) : ItemInfoBase
{
    public override string GetName() => ResourceType;
}

public sealed class ResourceItemsDatabase(IEnumerable<ResourceItemInfo> entities) : Database<ResourceItemInfo>(entities);
