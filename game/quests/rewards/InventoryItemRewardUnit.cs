using System.Numerics;
using Drelan.Kesh.Mission.Items;

namespace Drelan.Kesh.Mission.Quest.Task.reward;

/// <summary>Items, which the player gets when he claims the reward. What doesn't fit into his inventory is dropped.</summary>
public sealed class InventoryItemRewardUnit : RewardUnitAction
{
    public override bool IsNeedAction(Unit unit, Type? eventType) => Is<IItemInfo>(unit);

    public override void Reward(RewardUnit reward, bool claim)
    {
        if (claim && DatabaseManager.GetInfo<IItemInfo>(reward.Name) is { } item)
            InventoryManager.AddOrDrop(item, reward.Value, Vector3.One);
    }
}
