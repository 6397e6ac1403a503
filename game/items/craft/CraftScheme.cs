using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Mission.Items;

namespace Drelan.Kesh.Mission.Craft;

/// <summary>An amount of an item, as part of a price or recipe.</summary>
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

/// <summary>A recipe: what it makes and what it costs.</summary>
public record CraftScheme([property: SelectiveString("CraftSchemes")] string CraftName, CraftResultInfo CraftResult) : ICraftScheme
{
    /// <summary>Seconds of work at a workbench; 0 for recipes that are made by hand.</summary>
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

/// <summary>The recipe of a dish, which burns if nobody takes it off the fire.</summary>
public sealed record CulinaryRecipe(string CraftName, CraftResultInfo CraftResult) : CraftScheme(CraftName, CraftResult)
{
    /// <summary>Seconds until a finished dish burns.</summary>
    public float CombustionTime { get; init; } = 15;

    public ItemInfoBase? CombustedItem { get; init; }

    public float GetCombustionTime() => CombustionTime;

    public ItemInfoBase? GetCombustedItem() => CombustedItem;
}

public sealed class CraftDatabase(IEnumerable<CraftScheme> entities) : Database<CraftScheme>(entities);
