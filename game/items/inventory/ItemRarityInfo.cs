using Drelan.Kesh.Mission.Items;

namespace Drelan.Kesh.Mission.Inventory;

/// <param name="Color">Background colour for items of this rarity.</param>
public sealed record ItemRarityInfo(ItemRarity Rarity, Color Color);
