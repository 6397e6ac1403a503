using Drelan.Kesh.Mission.Building;

namespace Drelan.Kesh.Mission.Quest.Task.reward;

/// <summary>A building plan, which the player learns when the quest is completed.</summary>
public sealed class BuildSchemeRewardUnit : RewardUnitAction
{
    public override bool IsNeedAction(Unit unit, Type? eventType) => Is<IBuildingInfo>(unit);

    public override void Reward(RewardUnit reward, bool claim)
    {
        if (!claim)
            BuildingManager.UnlockScheme(reward.Name);
    }

    public override bool IsScheme() => true;
}
