using Drelan.Kesh.Common.Database;

namespace Drelan.Kesh.Mission.Items;

/// <summary>Something that is used up: eaten, drunk or smeared on.</summary>
public sealed record ConsumableItemInfo([property: SelectiveString("ConsumableTypes")] string ConsumableType) : ItemInfoBase
{
    /// <summary>Effects that using it has.</summary>
    [SelectiveString("EffectsTypes")]
    public IReadOnlyList<string> Effects { get; init; } = [];

    public ConsumableCategory Category { get; init; }

    /// <summary>For food: what kind.</summary>
    [SelectiveString(nameof(Category), ConsumableCategory.Food, "FoodTypes")]
    public string FoodType { get; init; } = "";

    /// <summary>For potions: the health that using one brings back.</summary>
    public float HealAmount { get; init; }

    public override string GetName() => ConsumableType;

    public IReadOnlyList<string> GetEffects() => Effects;

    public ConsumableCategory GetCategory() => Category;

    public string GetFoodType() => FoodType;

    public float GetHealAmount() => HealAmount;
}

public sealed class ConsumablesDatabase(IEnumerable<ConsumableItemInfo> entities) : Database<ConsumableItemInfo>(entities);
