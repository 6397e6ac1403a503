using Drelan.Kesh.Mission.Currencies;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Mission.Quest.Task.reward;

/// <summary>Gems, which the player gets when he claims the reward.</summary>
public sealed class GemRewardUnit : RewardUnitAction
{
    public override bool IsNeedAction(Unit unit, Type? eventType) => unit.GetName() == SelectiveStringTagsContainer.Gems;

    public override void Reward(RewardUnit reward, bool claim)
    {
        if (claim)
            CurrenciesManager.AddCurrencyAmount(CurrencyType.Gems, reward.Value);
    }
}
