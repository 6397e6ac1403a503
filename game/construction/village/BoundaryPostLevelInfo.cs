using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Mission.Craft;
using Drelan.Kesh.Mission.Items;

namespace Drelan.Kesh.Mission.Building;

/// <summary>The most of an item that all buildings of a village may contain together.</summary>
public readonly record struct ResourceLimitData(ItemInfoBase ResourceType, int MaxAmount);

public interface IBoundaryPostLevelInfo : IInfo
{
    IReadOnlyList<ResourceLimitData> GetResourcesLimits();

    /// <summary>Items that the upgrade from this level to the next costs.</summary>
    IReadOnlyList<CraftComponentInfo> GetUpgradeCost();

    /// <summary>Metres that the level adds to the width of the village.</summary>
    float GetAreaRadiusIncrement();

    /// <summary>How many chests the village may have.</summary>
    int GetChestsCountLimit();

    /// <summary>Gems that the upgrade from this level to the next costs.</summary>
    int GetHardCurrencyUpgradeCost();
}

public sealed record BoundaryPostLevelInfo([property: SelectiveString("BoundaryPostUpgradeLevels")] string UpgradeLevelName)
    : IBoundaryPostLevelInfo
{
    public float AreaRadiusIncrement { get; init; }

    public IReadOnlyList<ResourceLimitData> ResourcesLimits { get; init; } = [];

    public IReadOnlyList<CraftComponentInfo> UpgradeCost { get; init; } = [];

    public int HardCurrencyUpgradeCost { get; init; }

    public int ChestsCountLimit { get; init; }

    public string GetName() => UpgradeLevelName;

    public IReadOnlyList<ResourceLimitData> GetResourcesLimits() => ResourcesLimits;

    public IReadOnlyList<CraftComponentInfo> GetUpgradeCost() => UpgradeCost;

    public float GetAreaRadiusIncrement() => AreaRadiusIncrement;

    public int GetChestsCountLimit() => ChestsCountLimit;

    public int GetHardCurrencyUpgradeCost() => HardCurrencyUpgradeCost;
}

/// <summary>The levels of the boundary post, in ascending order.</summary>
public sealed class BoundaryPostLevelsDatabase(IEnumerable<BoundaryPostLevelInfo> entities) : Database<BoundaryPostLevelInfo>(entities);
