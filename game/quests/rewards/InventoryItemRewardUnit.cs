using System.Numerics;
using Drelan.Kesh.Mission.Items;

namespace Drelan.Kesh.Mission.Quest.Task.reward;

/// <summary>Things, when the player takes them. What the bag can't hold lies at his feet.</summary>
public sealed class InventoryItemRewardUnit : RewardUnitAction
{
    public override bool IsNeedAction(Unit unit, Type? eventType) => Is<IItemInfo>(unit);

    public override void Reward(RewardUnit reward, bool claim)
    {
        if (claim && DatabaseManager.GetInfo<IItemInfo>(reward.Name) is { } item)
            InventoryManager.AddOrDrop(item, reward.Value, Vector3.One);
    }
}
