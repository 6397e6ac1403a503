using Drelan.Kesh.Mission.Items;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Content.Items;

/// <summary>The materials from which other things are made.</summary>
public static class Resources
{
    public static IReadOnlyList<ResourceItemInfo> All { get; } =
    [
        Of(ResourceType.Log, "half-log:wood", LootShape.Log, 20, 2),
        Of(ResourceType.Grass, "high-grass:leaf", LootShape.Grass, 50, 0.2f),
        Of(ResourceType.Stone, "rock:stone", LootShape.Stone, 30, 0.5f),
        Of(ResourceType.ProcessedTimber, "wood-beam:wood", LootShape.Beam, 20, 6, ItemRarity.Rare),
        Of(ResourceType.Rope, "rope-coil:honey", LootShape.Rope, 20, 1.5f),
        Of(ResourceType.FoxSkin, "animal-hide:clay", LootShape.Hide, 10, 8),
        Of(ResourceType.DeerSkin, "animal-hide:hide", LootShape.Hide, 10, 10),
        Of(ResourceType.MooseSkin, "animal-hide:wood", LootShape.Hide, 10, 14, ItemRarity.Rare),
        Of(ResourceType.TsytsokhaSkin, "animal-hide:spirit", LootShape.Hide, 10, 16, ItemRarity.Rare),
        Of(ResourceType.WolfSkin, "animal-hide:iron", LootShape.Hide, 10, 12, ItemRarity.Rare),
        Of(ResourceType.VolkolakHide, "animal-hide:night", LootShape.Hide, 10, 40, ItemRarity.Epic),
        Of(ResourceType.BoarTusks, "boar-tusks:bone", LootShape.Tusk, 10, 7),
        Of(ResourceType.BoarSkin, "animal-hide:stone", LootShape.Hide, 10, 9),
        Of(ResourceType.HareSkin, "animal-hide:cream", LootShape.Hide, 20, 4),
        Of(ResourceType.SquirrelSkin, "animal-hide:honey", LootShape.Hide, 20, 3),
        Of(ResourceType.Feathers, "two-feathers:cream", LootShape.Feather, 50, 0.5f),
        Of(ResourceType.Bones, "crossed-bones:bone", LootShape.Bone, 30, 1),
        Of(ResourceType.Amber, "crystal-growth:honey", LootShape.Gem, 20, 20, ItemRarity.Epic),
        Of(ResourceType.Flint, "flint-spark:iron", LootShape.Flint, 30, 2),
        Of(ResourceType.Stick, "wood-stick:wood", LootShape.Stick, 50, 0.3f),
        Of(ResourceType.Fangs, "fangs:bone", LootShape.Tusk, 20, 6, ItemRarity.Rare),
        Of(ResourceType.ElkAntler, "stag-head:bone", LootShape.Antler, 5, 15, ItemRarity.Rare),
        Of(ResourceType.Moss, "powder:leaf", LootShape.Moss, 30, 0.5f),
        Of(ResourceType.Mold, "trunk-mushroom:frost", LootShape.Moss, 20, 2),
        Of(ResourceType.Plank, "planks:wood", LootShape.Plank, 40, 0.8f),
        Of(ResourceType.Scales, "fish-scales:frost", LootShape.Scale, 30, 2),
        Of(ResourceType.Flower, "daisy:frost", LootShape.Flower, 30, 0.5f),
        Of(ResourceType.Dandelion, "dandelion-flower:honey", LootShape.Flower, 30, 0.5f),
        Of(ResourceType.Bell, "lotus:frost", LootShape.Flower, 30, 0.5f),
        Of(ResourceType.Fern, "fern:leaf", LootShape.Leaf, 30, 0.8f),
        Of(ResourceType.Trollius, "twirly-flower:honey", LootShape.Flower, 30, 1),
        Of(ResourceType.Kandyk, "vanilla-flower:spirit", LootShape.Flower, 30, 1),
        Of(ResourceType.Plantago, "curled-leaf:leaf", LootShape.Leaf, 30, 0.5f),
    ];

    private static ResourceItemInfo Of(string tag, string icon, LootShape shape, int stack, float cost,
        ItemRarity rarity = ItemRarity.Common) =>
        new ResourceItemInfo(tag) { MaxStackSize = stack, LootPrefab = LootShapes.Template(shape, icon) }.Named(icon, cost, rarity);
}
