using Drelan.Kesh.Mission.Craft;
using Drelan.SelectiveStrings;
using static Drelan.SelectiveStrings.ConsumableType;

namespace Drelan.Kesh.Content.Items;

/// <summary>All recipes for food and remedies that are made at a fire.</summary>
public static class Dishes
{
    /// <summary>Seconds until a finished dish burns if nobody takes it.</summary>
    private const float SecondsUntilBurnt = 60;

    public static IEnumerable<CulinaryRecipe> All =>
    [
        // Simple food on a stick over the flames.
        Cook(CraftType.FriedFish, FriedFish, 10, (Fish, 1)),
        Cook(CraftType.FriedSquirrel, FriedSquirrelMeat, 10, (SquirrelMeat, 1)),
        Cook(CraftType.FriedHare, FriedHareMeat, 12, (HareMeat, 1)),
        Cook(CraftType.FriedDuck, FriedDuckMeat, 12, (DuckMeat, 1)),
        Cook(CraftType.FriedFox, FriedFoxMeat, 12, (FoxMeat, 1)),
        Cook(CraftType.FriedWolf, FriedWolfMeat, 14, (WolfMeat, 1)),
        Cook(CraftType.FriedChampignons, FriedChampignons, 8, (Champignon, 2)),
        Cook(CraftType.FriedBoletus, FriedBoletus, 8, (BoletuMushroom, 2)),
        Cook(CraftType.FriedMushrooms, FriedMushrooms, 10, (HoneyMushroom, 2), (MushroomWhite, 1)),
        Cook(CraftType.BoiledCrayfish, BoiledCrayfish, 12, (Crayfish, 2)),
        Cook(CraftType.CampingMeat, CampingMeat, 14, (BoarMeat, 1), (ResourceType.Stick, 1)),

        // Meals with herbs and several ingredients.
        Cook(CraftType.FishKebab, FishShishKebab, 18, (Fish, 2), (WildOnion, 1), (ResourceType.Stick, 1)),
        Cook(CraftType.HareKebab, HareShishKebab, 18, (HareMeat, 2), (WildOnion, 1), (ResourceType.Stick, 1)),
        Cook(CraftType.BoarBarbeque, BoarBarbeque, 25, (BoarMeat, 2), (WildOnion, 2), (ResourceType.Stick, 1)),
        Cook(CraftType.DeerBarbeque, DeerBarbeque, 25, (DeerMeat, 2), (WildOnion, 2), (ResourceType.Stick, 1)),
        Cook(CraftType.BerryCompote, BerryCompote, 15, (Strawberry, 4), (Honeysuckle, 4)),
        Cook(CraftType.BumpInHoney, BumpInHoney, 20, (Pinenut, 5), (Honey, 1)),
        Cook(CraftType.VegetablesRagout, VegetableRagout, 22, (WildOnion, 2), (Champignon, 2), (BoletuMushroom, 1)),
        Cook(CraftType.FreshSoup, FreshSoup, 22, (HareMeat, 1), (WildOnion, 2), (Champignon, 1)),
        Cook(CraftType.DuckSoup, DuckSoup, 25, (DuckMeat, 2), (WildOnion, 1), (HoneyMushroom, 2)),
        Cook(CraftType.MeatWithMushrooms, MeatWithMushrooms, 28, (BoarMeat, 1), (MushroomWhite, 2), (WildOnion, 1)),
        Cook(CraftType.HoneyMeat, HoneyMeat, 28, (DeerMeat, 1), (Honey, 1)),
        Cook(CraftType.WildWolf, WildWolf, 30, (WolfMeat, 2), (WildOnion, 1), (MushroomWhite, 1)),

        // Meals for a feast.
        Cook(CraftType.RoastedDeer, RoastedDeerMeat, 45, (DeerMeat, 3), (WildOnion, 1), (Honeysuckle, 2)),
        Cook(CraftType.RoastedBoar, RoastedBoar, 45, (BoarMeat, 3), (WildOnion, 1), (Honeysuckle, 2)),
        Cook(CraftType.RoastedElk, RoastedElk, 60, (MooseMeat, 4), (WildOnion, 2), (MushroomWhite, 1)),
        Cook(CraftType.MeatPlatter, MeatPlatter, 60, (BoarMeat, 2), (DeerMeat, 2), (DuckMeat, 1), (Honey, 1)),

        // Remedies.
        Cook(CraftType.HealingInfusion, HealingInfusion, 20, (ResourceType.Trollius, 2), (ResourceType.Kandyk, 2), (Honey, 1)),
        Cook(CraftType.Compress, Compress, 10, (ResourceType.Moss, 2), (ResourceType.Plantago, 2), (ResourceType.Mold, 1)),
    ];

    private static CulinaryRecipe Cook(string tag, string result, float seconds, params (string, int)[] parts) =>
        new(tag, new(Things.Get(result), 1))
    {
        CraftComponents = Recipes.Parts(parts),
        WorkbenchCraftTime = seconds,
        CombustionTime = SecondsUntilBurnt,
        CombustedItem = Things.Get(BurntFood00),
    };
}
