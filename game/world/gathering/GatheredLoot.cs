using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Mission.Inventory;
using Drelan.Kesh.Mission.Items;
using Drelan.Kesh.Mission.Loot;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.Kesh.Mission.PlayerStats;
using Drelan.Kesh.Mission.RoomPropertiesManager;

namespace Drelan.Kesh.Mission.Sources;

/// <summary>What the local player gets for gathering. Get it with <c>InjectDependenciesTo</c>.</summary>
internal sealed class GatheredLoot : ISubBean
{
    [Inject] private readonly IDatabaseManager databaseManager = null!;
    [Inject] private readonly IPlayerStatsManager playerStatsManager = null!;
    [Inject] private readonly IInventoryManager inventoryManager = null!;
    [Inject] private readonly IWorldInventoryManager worldInventoryManager = null!;
    [Inject] private readonly IPlayerManager playerManager = null!;

    public Dictionary<IItemInfo, int> Roll(LootInfo? loot) => loot?.GetRandomItems(databaseManager, playerStatsManager) ?? [];

    /// <summary>The same for who has to ask the host first: it is rolled before, and comes with the yes.</summary>
    /// <param name="take">Gives it to the player.</param>
    public HandOver Ask(LootInfo? loot, Action<Dictionary<IItemInfo, int>> take)
    {
        var items = Roll(loot);
        return new() { wanted = items.ToDictionary(pair => pair.Key.GetName(), pair => pair.Value), Receive = () => take(items) };
    }

    /// <summary>Puts it into the bag; what does not fit lies at the player's feet.</summary>
    /// <param name="from">Where it comes from.</param>
    public void Give(Dictionary<IItemInfo, int> items, Vector3 from)
    {
        var added = inventoryManager.TryAddToInventory(items, from) ?? [];
        var left = new Dictionary<IItemInfo, int>();
        foreach (var (item, count) in items)
            if (count - added.GetValueOrDefault(item) is > 0 and var rest)
                left.Add(item, rest);
        if (left.Count > 0)
            worldInventoryManager.AddAll(left, playerManager.GetLocalPlayerPosition(), playerManager.GetLocalPlayerTransform()?.Rotation ?? Quaternion.Identity);
    }

    /// <summary>The first thing that the table can give: what its options are named after.</summary>
    public IItemInfo? FirstItem(LootInfo? loot) => loot?.GetItemName() is { } name ? databaseManager.GetInfo<IItemInfo>(name) : null;
}
