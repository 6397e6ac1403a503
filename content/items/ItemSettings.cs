using Drelan.Kesh.Content.Land;
using Drelan.Kesh.Mission.Craft;
using Drelan.Kesh.Mission.Currencies;
using Drelan.Kesh.Mission.Inventory;
using Drelan.Kesh.Mission.Items;
using Drelan.Kesh.Mission.RoomPropertiesManager;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Content.Items;

/// <summary>Sets up the services for items in the game scene.</summary>
public static class ItemSettings
{
    public static IReadOnlyList<ItemRarityInfo> Rarities { get; } =
    [
        new(ItemRarity.Common, Color.Hex("6E5B48")), new(ItemRarity.Rare, Color.Hex("4F7FA3")),
        new(ItemRarity.Epic, Color.Hex("8A5FA8")), new(ItemRarity.Legendary, Color.Hex("D09A33")),
    ];

    /// <summary>What the loot menu shows for each option.</summary>
    public static IEnumerable<LootOptionInfo> LootOptions =>
        [new(LootOptionName.Pickup, "LOOT_TAKE", "grab"), new(LootOptionName.More, "LOOT_MORE", "knapsack")];

    /// <summary>Adds all services for items to an object of the scene.</summary>
    public static ObjectBuilder Belongings(this ObjectBuilder beans) => beans
        .With<InventoryManager>(inventory =>
        {
            inventory.BaseInventorySize = 20;
            inventory.RarityInfo = Rarities;
            inventory.DefaultWeapon = [WeaponType.WoodenClub];
        })
        // Things on the ground stay for ten minutes: long enough to carry a heap home in several trips.
        .With<WorldInventoryManager>(ground =>
            (ground.GroundLayers, ground.WaterLevel, ground.DefaultLoot, ground.LootLiveSec) =
                (GameLayers.Ground, LandShape.WaterLevel, LootShapes.Template(LootShape.Bundle, ":hide"), 600))
        .With<HandOverManager>()
        .With<Mission.Loot.LootManager>()
        .With<CurrenciesManager>(wallet =>
        {
            (wallet.GemsSprite, wallet.DefaultCurrencySprite) = ("cut-diamond:gem", "two-coins:honey");
            wallet.InitAmount = [new(CurrencyType.Gems, 25)];
        })
        .With<CraftManager>(craft =>
        {
            craft.DefaultCraftSchemes = Recipes.KnownFromTheStart;
            craft.BoostCostEntries = [new(0, 1), new(90, 2), new(180, 3), new(360, 5)];
            craft.HandLook = new("scroll-unfurled", "scroll-unfurled", "crafting:wood");
            craft.MachineLook = new("scroll-unfurled", "scroll-unfurled", "anvil:iron");
            craft.CulinaryLook = new("scroll-unfurled", "scroll-unfurled", "camp-cooking-pot:clay");
        })
        .With<WorkbenchCraftManager>(benches => benches.WorkbenchBuildings =
            [BuildingType.Bonfire, BuildingType.StrawWorkbench, BuildingType.CookStoneOven, BuildingType.HunterWorkbench])
        .With<WorkbenchMarks>();
}
