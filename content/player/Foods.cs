using Drelan.Kesh.Mission.Effects;

namespace Drelan.Kesh.Content.Player;

/// <summary>The effect of eating a food.</summary>
/// <param name="Name">Last part of the food's tags.</param>
/// <param name="Minutes">How long the effect lasts, in minutes.</param>
/// <param name="Health">Additional maximum health in steps of 5, or 0 for none.</param>
/// <param name="Stamina">Additional maximum stamina in steps of 5, or 0 for none.</param>
/// <param name="Regen">Additional health a second in steps of a quarter, or 0 for none.</param>
public sealed record Food(string Name, float Minutes, int Health, int Stamina, int Regen = 0)
{
    public string Effect => $"Effects/Items/Consumables/{Name}";

    /// <summary>Whether the food makes the player sick instead.</summary>
    public bool IsBad { get; init; }

    /// <summary>Whether this is a remedy for wounds. Remedies are no meals, and don't count as one.</summary>
    public bool IsRemedy { get; init; }
}

/// <summary>The effects of all foods and remedies.</summary>
public static class Foods
{
    public static readonly IReadOnlyList<Food> All =
    [
        // Gathered food.
        new("Apple", 5, 1, 2), new("Honeysuckle", 4, 1, 1), new("Strawberry", 4, 1, 2), new("Wolfberry", 3, 0, 1) { IsBad = true },
        new("WildOnion", 4, 1, 1), new("Pinenut", 5, 1, 2), new("Grasshopper", 3, 1, 0), new("Honey", 8, 1, 5, 1),
        new("Champignon", 4, 1, 1), new("BoletuMushroom", 4, 2, 1), new("MushroomWhite", 5, 2, 2), new("HoneyMushroom", 4, 1, 2),
        new("Amanita", 2, 0, 0) { IsBad = true },

        // Raw meat and fish, with little effect.
        new("Fish", 3, 1, 0), new("Crayfish", 3, 1, 0), new("DuckMeat", 3, 1, 0), new("HareMeat", 3, 1, 0), new("SquirrelMeat", 3, 1, 0),
        new("FoxMeat", 3, 1, 0), new("WolfMeat", 3, 1, 0), new("DeerMeat", 3, 2, 0), new("BoarMeat", 3, 2, 0), new("MooseMeat", 3, 2, 0),
        new("BurntFood00", 2, 0, 0) { IsBad = true },

        // Simple meals from the fire.
        new("FriedFish", 9, 4, 2, 1), new("BoiledCrayfish", 9, 4, 3, 1), new("FriedDuckMeat", 10, 5, 2, 1),
        new("FriedHareMeat", 10, 5, 3, 1),
        new("FriedSquirrelMeat", 9, 4, 4, 1), new("FriedFoxMeat", 10, 5, 4, 1), new("FriedWolfMeat", 10, 6, 4, 1),
        new("FriedChampignons", 9, 3, 4, 1), new("FriedBoletus", 9, 3, 5, 1), new("FriedMushrooms", 10, 4, 5, 1),
        new("CampingMeat", 10, 5, 5, 1), new("HareShishKebab", 12, 6, 5, 2), new("FishShishKebab", 12, 5, 6, 2),

        // Meals with several ingredients.
        new("BerryCompote", 12, 3, 8, 2), new("BumpInHoney", 12, 4, 8, 2), new("FreshSoup", 14, 7, 7, 2), new("DuckSoup", 15, 8, 7, 3),
        new("VegetableRagout", 14, 6, 9, 2), new("MeatWithMushrooms", 15, 9, 7, 3), new("HoneyMeat", 15, 9, 9, 3),
        new("WildWolf", 16, 10, 8, 3), new("DeerBarbeque", 16, 10, 9, 3), new("BoarBarbeque", 16, 11, 8, 3),
        new("RoastedDeerMeat", 18, 11, 10, 4),
        new("RoastedBoar", 18, 12, 10, 4), new("RoastedElk", 20, 13, 12, 5), new("MeatPlatter", 20, 14, 14, 5),

        // Remedies for wounds.
        new("Bandage", 0.5f, 0, 0, 8) { IsRemedy = true }, new("Compress", 0.75f, 0, 0, 10) { IsRemedy = true },
        new("HealingInfusion", 1, 0, 2, 12) { IsRemedy = true },
    ];

    public static IEnumerable<EffectInfo> Effects => All.Select(food => new EffectInfo(food.Effect)
    {
        Icon = food.IsBad ? "poison-bottle" : "meal",
        IsSaveable = true,
        Length = food.Minutes * 60,
        TickPeriod = food.IsBad ? 4 : 0,
        EffectGroup = food.IsRemedy ? EffectGroup.HealthRegen
            : food.Health + food.Stamina > 0 ? EffectGroup.Food : EffectGroup.Other,
        TranslateKey = food.IsRemedy ? "EFFECT_HEALTH_REGEN" : food.IsBad ? "EFFECT_BAD_FOOD" : "EFFECT_FOOD",
        StatModifiers =
        [
            .. Step("Health/MaxHealth", food.Health), .. Step("Stamina/MaxStamina", food.Stamina),
            .. Step("Health/HealthRegen", food.Regen),
            .. food.IsBad ? [new StatModifierInfo("DoTs/DamageOverTimeWeak")] : Array.Empty<StatModifierInfo>(),
        ],
    });

    private static IEnumerable<StatModifierInfo> Step(string family, int steps) =>
        steps > 0 ? [new($"{family}{steps - 1:00}")] : [];
}
