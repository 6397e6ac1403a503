using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Mission.Craft;
using Drelan.Kesh.Mission.Items;

namespace Drelan.Kesh.Mission.Building;

/// <summary>The most of an item that all buildings of a village may hold together.</summary>
public readonly record struct ResourceLimitData(ItemInfoBase ResourceType, int MaxAmount);

/// <summary>One level of the boundary post.</summary>
public interface IBoundaryPostLevelInfo : IInfo
{
    IReadOnlyList<ResourceLimitData> GetResourcesLimits();

    /// <summary>Items that it takes to leave this level.</summary>
    IReadOnlyList<CraftComponentInfo> GetUpgradeCost();

    /// <summary>Added to the scale of the post's area.</summary>
    float GetAreaRadiusIncrement();

    /// <summary>How many chests may stand.</summary>
    int GetChestsCountLimit();

    /// <summary>Gems that it takes to leave this level.</summary>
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

/// <summary>In the order of the levels.</summary>
public sealed class BoundaryPostLevelsDatabase(IEnumerable<BoundaryPostLevelInfo> entities) : Database<BoundaryPostLevelInfo>(entities);
