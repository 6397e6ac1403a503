using Drelan.Kesh.Mission.Items;

namespace Drelan.Kesh.Mission.Inventory;

/// <param name="Color">Behind the items of that rarity.</param>
public sealed record ItemRarityInfo(ItemRarity Rarity, Color Color);
