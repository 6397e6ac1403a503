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

/// <summary>A recipe.</summary>
public record CraftScheme([property: SelectiveString("CraftSchemes")] string CraftName, CraftResultInfo CraftResult) : ICraftScheme
{
    /// <summary>Seconds of work at a workbench; 0 for what is made by hand.</summary>
    public float WorkbenchCraftTime { get; init; }

    public int InstaCraftCost { get; init; } = 100;

    public IReadOnlyList<CraftComponentInfo> CraftComponents { get; init; } = [];

    public string GetName() => CraftName;

    public IReadOnlyList<CraftComponentInfo> GetNeededParts() => CraftComponents;

    public CraftResultInfo GetCraftResult() => CraftResult;

    public float GetWorkbenchCraftTime() => WorkbenchCraftTime;

    public int GetInstaCraftCost() => InstaCraftCost;

    public bool IsWorkbenchCraft() => WorkbenchCraftTime > 0;
}

/// <summary>A dish, which burns when nobody takes it off the fire.</summary>
public sealed record CulinaryRecipe(string CraftName, CraftResultInfo CraftResult) : CraftScheme(CraftName, CraftResult)
{
    /// <summary>Seconds that it may wait.</summary>
    public float CombustionTime { get; init; } = 15;

    public ItemInfoBase? CombustedItem { get; init; }

    public float GetCombustionTime() => CombustionTime;

    public ItemInfoBase? GetCombustedItem() => CombustedItem;
}

public sealed class CraftDatabase(IEnumerable<CraftScheme> entities) : Database<CraftScheme>(entities);
