namespace Drelan.Kesh.Mission.Craft;

/// <param name="CraftTimeThreshold">Seconds; the price is for more than that.</param>
/// <param name="BoostCost">Gems.</param>
public sealed record BoostCostEntry(float CraftTimeThreshold, int BoostCost);
