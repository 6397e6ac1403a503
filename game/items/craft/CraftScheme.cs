using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Mission.Items;

namespace Drelan.Kesh.Mission.Craft;

/// <summary>So many of an item, as part of a price.</summary>
public readonly record struct CraftComponentInfo(ItemInfoBase Item, int NeededAmount);

public readonly record struct CraftResultInfo(ItemInfoBase Item, int OutAmount);

public interface ICraftScheme : IInfo
{
    IReadOnlyList<CraftComponentInfo> GetNeededParts();

    CraftResultInfo GetCraftResult();

    float GetWorkbenchCraftTime();

    int GetInstaCraftCost();

    bool IsWorkbenchCraft();
}
