using Drelan.Kesh.Mission.Craft;

namespace Drelan.Kesh.Mission.Quest.Task.reward;

/// <summary>A recipe, which the player learns when the quest is completed.</summary>
public sealed class CraftSchemeRewardUnit : RewardUnitAction
{
    public override bool IsNeedAction(Unit unit, Type? eventType) => Is<ICraftScheme>(unit);

    public override void Reward(RewardUnit reward, bool claim)
    {
        if (!claim && !CraftManager.IsSchemeUnlocked(reward.Name))
            CraftManager.UnlockScheme(reward.Name);
    }

    public override bool IsScheme() => true;
}
