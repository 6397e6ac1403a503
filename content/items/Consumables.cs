using Drelan.Kesh.Content.Player;
using Drelan.Kesh.Mission.Items;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Content.Items;

/// <summary>Food, and remedies for wounds. Their effects are in <see cref="Foods"/>.</summary>
public static class Consumables
{
    private static readonly string[] vegetables =
    [
        ConsumableType.Apple, ConsumableType.WildOnion, ConsumableType.Pinenut, ConsumableType.Strawberry, ConsumableType.Wolfberry,
        ConsumableType.Honeysuckle, ConsumableType.Amanita, ConsumableType.HoneyMushroom, ConsumableType.Champignon,
        ConsumableType.MushroomWhite, ConsumableType.BoletuMushroom, ConsumableType.FriedMushrooms, ConsumableType.FriedChampignons,
        ConsumableType.FriedBoletus, ConsumableType.VegetableRagout, ConsumableType.BerryCompote,
    ];

    private static readonly string[] mixed = [ConsumableType.FreshSoup, ConsumableType.BurntFood00];

    private static readonly Dictionary<string, float> healing = new()
    {
        [ConsumableType.Bandage] = 15, [ConsumableType.Compress] = 25, [ConsumableType.HealingInfusion] = 45,
    };

    public static IReadOnlyList<ConsumableItemInfo> All { get; } =
    [
        // Gathered from bushes, from the ground and in the water.
        Of(ConsumableType.Apple, "shiny-apple:red", LootShape.Apple, 20, 1),
        Of(ConsumableType.BurntFood00, "coal-pile:night", LootShape.Lump, 20, 0),
        Of(ConsumableType.Grasshopper, "cricket:leaf", LootShape.Bug, 20, 0.5f),
        Of(ConsumableType.Crayfish, "shrimp:night", LootShape.Bug, 15, 2),
        Of(ConsumableType.Fish, "salmon:frost", LootShape.Fish, 15, 2),
        Of(ConsumableType.WildOnion, "leek:leaf", LootShape.Leaf, 20, 1),
        Of(ConsumableType.Honey, "honey-jar:honey", LootShape.Jar, 10, 6, ItemRarity.Rare),
        Of(ConsumableType.Pinenut, "acorn:wood", LootShape.Cone, 30, 1),
        Of(ConsumableType.Strawberry, "strawberry:red", LootShape.Berry, 30, 1),
        Of(ConsumableType.Wolfberry, "elderberry:red", LootShape.Berry, 30, 0.5f),
        Of(ConsumableType.Honeysuckle, "raspberry:frost", LootShape.Berry, 30, 1),
        Of(ConsumableType.Amanita, "spotted-mushroom:red", LootShape.Mushroom, 20, 0.5f),
        Of(ConsumableType.HoneyMushroom, "mushrooms-cluster:honey", LootShape.Mushroom, 20, 1),
        Of(ConsumableType.Champignon, "mushroom:cream", LootShape.Mushroom, 20, 1),
        Of(ConsumableType.MushroomWhite, "mushroom-gills:wood", LootShape.Mushroom, 15, 2),
        Of(ConsumableType.BoletuMushroom, "mushroom:clay", LootShape.Mushroom, 15, 1.5f),

        // Remedies for wounds.
        Of(ConsumableType.Bandage, "bandage-roll:cream", LootShape.Roll, 10, 4),
        Of(ConsumableType.HealingInfusion, "health-potion:red", LootShape.Jar, 10, 12, ItemRarity.Rare),
        Of(ConsumableType.Compress, "herbs-bundle:leaf", LootShape.Roll, 10, 8),

        // Cooked over a fire.
        Of(ConsumableType.FriedFish, "fish-cooked:honey", LootShape.Fish, 10, 5),
        Of(ConsumableType.FriedMushrooms, "mushrooms:honey", LootShape.Bowl, 10, 5),
        Of(ConsumableType.FriedChampignons, "sliced-mushroom:cream", LootShape.Bowl, 10, 4),
        Of(ConsumableType.FriedBoletus, "sliced-mushroom:clay", LootShape.Bowl, 10, 5),
        Of(ConsumableType.FriedSquirrelMeat, "chicken-leg:honey", LootShape.Meat, 10, 5),
        Of(ConsumableType.FriedHareMeat, "chicken-leg:clay", LootShape.Meat, 10, 6),
        Of(ConsumableType.FriedFoxMeat, "steak:clay", LootShape.Meat, 10, 6),
        Of(ConsumableType.FriedWolfMeat, "steak:meat", LootShape.Meat, 10, 8),
        Of(ConsumableType.RoastedBoar, "ham-shank:honey", LootShape.Meat, 5, 20, ItemRarity.Rare),
        Of(ConsumableType.FriedDuckMeat, "roast-chicken:honey", LootShape.Meat, 10, 7),
        Of(ConsumableType.RoastedDeerMeat, "ham-shank:clay", LootShape.Meat, 5, 18, ItemRarity.Rare),
        Of(ConsumableType.RoastedElk, "ham-shank:red", LootShape.Meat, 5, 26, ItemRarity.Epic),
        Of(ConsumableType.FishShishKebab, "kebab-spit:frost", LootShape.Skewer, 10, 9),
        Of(ConsumableType.HareShishKebab, "kebab-spit:clay", LootShape.Skewer, 10, 10),
        Of(ConsumableType.BoarBarbeque, "kebab-spit:red", LootShape.Skewer, 8, 16, ItemRarity.Rare),
        Of(ConsumableType.DeerBarbeque, "kebab-spit:wood", LootShape.Skewer, 8, 15, ItemRarity.Rare),
        Of(ConsumableType.MeatWithMushrooms, "hot-meal:clay", LootShape.Bowl, 8, 14, ItemRarity.Rare),
        Of(ConsumableType.BoiledCrayfish, "shrimp:red", LootShape.Bug, 10, 6),
        Of(ConsumableType.VegetableRagout, "bubbling-bowl:leaf", LootShape.Bowl, 8, 11),
        Of(ConsumableType.BerryCompote, "berries-bowl:red", LootShape.Bowl, 10, 9),
        Of(ConsumableType.DuckSoup, "camp-cooking-pot:honey", LootShape.Bowl, 8, 13, ItemRarity.Rare),
        Of(ConsumableType.MeatPlatter, "cornucopia:meat", LootShape.Meat, 5, 30, ItemRarity.Epic),
        Of(ConsumableType.WildWolf, "hot-meal:iron", LootShape.Bowl, 8, 16, ItemRarity.Rare),
        Of(ConsumableType.HoneyMeat, "meat:honey", LootShape.Meat, 8, 15, ItemRarity.Rare),
        Of(ConsumableType.FreshSoup, "cooking-pot:leaf", LootShape.Bowl, 8, 12),
        Of(ConsumableType.CampingMeat, "meal:clay", LootShape.Meat, 10, 7),
        Of(ConsumableType.BumpInHoney, "acorn:honey", LootShape.Jar, 10, 13, ItemRarity.Rare),

        // Raw meat.
        Of(ConsumableType.MooseMeat, "meat:red", LootShape.Meat, 10, 5),
        Of(ConsumableType.BoarMeat, "meat:clay", LootShape.Meat, 10, 4),
        Of(ConsumableType.WolfMeat, "steak:iron", LootShape.Meat, 10, 3),
        Of(ConsumableType.SquirrelMeat, "chicken-leg:cream", LootShape.Meat, 10, 2),
        Of(ConsumableType.HareMeat, "chicken-leg:meat", LootShape.Meat, 10, 2),
        Of(ConsumableType.FoxMeat, "steak:honey", LootShape.Meat, 10, 2),
        Of(ConsumableType.DeerMeat, "steak:red", LootShape.Meat, 10, 4),
        Of(ConsumableType.DuckMeat, "chicken:cream", LootShape.Meat, 10, 3),
    ];

    private static ConsumableItemInfo Of(string tag, string icon, LootShape shape, int stack, float cost,
        ItemRarity rarity = ItemRarity.Common)
    {
        var heals = healing.GetValueOrDefault(tag);
        return new ConsumableItemInfo(tag)
        {
            MaxStackSize = stack,
            LootPrefab = LootShapes.Template(shape, icon),
            Effects = [Foods.All.Single(food => tag.EndsWith($"/{food.Name}", StringComparison.Ordinal)).Effect],
            Category = heals > 0 ? ConsumableCategory.Potion : ConsumableCategory.Food,
            // A fed pet takes any food of its types that the player carries. It must not take his best dishes.
            FoodType = heals > 0 || rarity > ItemRarity.Common ? FoodType.None
                : vegetables.Contains(tag) ? FoodType.Vegetable
                : mixed.Contains(tag) ? FoodType.Mixed
                : FoodType.Meat,
            HealAmount = heals,
        }.Named(icon, cost, rarity);
    }
}
