namespace Drelan.Kesh.Mission.Craft;

/// <param name="CraftTimeThreshold">The price applies to craft times above this, in seconds.</param>
/// <param name="BoostCost">Price in gems.</param>
public sealed record BoostCostEntry(float CraftTimeThreshold, int BoostCost);
