using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Mission.Effects;
using Drelan.Kesh.Mission.Items;
using Drelan.Kesh.Mission.PlayerManager;

namespace Drelan.Kesh.Mission.Inventory;

/// <summary>Applies the effects of consumables, and finds the food that the player carries.</summary>
internal sealed class ConsumableUse(ItemSlots slots) : ISubBean
{
    private const string FoodEffects = "/Items/";

    [Inject] private readonly IDatabaseManager databaseManager = null!;
    [Inject] private readonly IEffectsManager effectsManager = null!;
    [Inject] private readonly IFoodManager foodManager = null!;
    [Inject] private readonly IPlayerManager playerManager = null!;

    public void Apply(ConsumableItemInfo item)
    {
        if (item is { Category: ConsumableCategory.Potion, HealAmount: > 0 })
            playerManager.GetLocalPlayer()?.ApplyHealing(item.HealAmount);
        foreach (var effect in item.GetEffects())
            if (item.Category != ConsumableCategory.Food)
                effectsManager.ApplyEffect(effect, 0, item.GetName());
            else if (effect.Contains(FoodEffects, StringComparison.Ordinal))
                foodManager.ApplyFoodEffect(effect, item.GetName());
            else
                effectsManager.ApplyEffect(effect);
    }

    /// <summary>The carried foods of the given types.</summary>
    public IEnumerable<ConsumableItemInfo> Carried(IReadOnlyCollection<string> foodTypes) => databaseManager
        .GetAllInfoByType<ConsumableItemInfo>()
        .Where(item => foodTypes.Contains(item.GetFoodType()) && slots.Count(item.GetName()) > 0);
}
