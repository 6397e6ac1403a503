using Drelan.Kesh.Common.Database;

namespace Drelan.Kesh.Mission.Items;

/// <summary>An item that is used up: food, drink, potions or ointments.</summary>
public sealed record ConsumableItemInfo([property: SelectiveString("ConsumableTypes")] string ConsumableType) : ItemInfoBase
{
    /// <summary>Tags of the effects of using the item.</summary>
    [SelectiveString("EffectsTypes")]
    public IReadOnlyList<string> Effects { get; init; } = [];

    public ConsumableCategory Category { get; init; }

    /// <summary>Kind of food; empty for other items.</summary>
    [SelectiveString(nameof(Category), ConsumableCategory.Food, "FoodTypes")]
    public string FoodType { get; init; } = "";

    /// <summary>Health that a potion restores.</summary>
    [ConditionalHide(nameof(Category), ConsumableCategory.Potion)]
    public float HealAmount { get; init; }

    public override string GetName() => ConsumableType;

    public IReadOnlyList<string> GetEffects() => Effects;

    public ConsumableCategory GetCategory() => Category;

    public string GetFoodType() => FoodType;

    public float GetHealAmount() => HealAmount;
}

public sealed class ConsumablesDatabase(IEnumerable<ConsumableItemInfo> entities) : Database<ConsumableItemInfo>(entities);
