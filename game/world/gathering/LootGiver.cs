using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Common.Kit;
using Drelan.Kesh.Global.Localization;
using Drelan.Kesh.Mission.CommonGameUI.Announcements;
using Drelan.Kesh.Mission.Inventory;
using Drelan.Kesh.Mission.Items;
using Drelan.Kesh.Mission.Loot;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.Kesh.Mission.PlayerStats;
using Drelan.Kesh.Mission.RoomPropertiesManager;

namespace Drelan.Kesh.Mission.Sources;

/// <summary>Determines what the local player gets for gathering, and gives it to him. Needs <c>InjectDependenciesTo</c>.</summary>
internal sealed class LootGiver : ISubBean
{
    [Inject] private readonly IDatabaseManager databaseManager = null!;
    [Inject] private readonly IPlayerStatsManager playerStatsManager = null!;
    [Inject] private readonly IInventoryManager inventoryManager = null!;
    [Inject] private readonly IWorldInventoryManager worldInventoryManager = null!;
    [Inject] private readonly IPlayerManager playerManager = null!;
    [Inject] private readonly ILocalizationManager localizationManager = null!;
    [Inject] private readonly IAnnouncementsManager announcementsManager = null!;

    public Dictionary<IItemInfo, int> Roll(LootInfo? loot) => loot?.GetRandomItems(databaseManager, playerStatsManager) ?? [];

    /// <summary>
    /// Determines the items before the host is asked, and returns a hand-over that gives them to the player if the host accepts.
    /// </summary>
    /// <param name="take">Called with the items when the host has accepted.</param>
    public HandOver Ask(LootInfo? loot, Action<Dictionary<IItemInfo, int>> take)
    {
        var items = Roll(loot);
        return new() { wanted = items.ToDictionary(pair => pair.Key.GetName(), pair => pair.Value), Receive = () => take(items) };
    }

    /// <summary>Puts the items into the bag. Those that don't fit are dropped at the player's feet, and he reads why.</summary>
    /// <param name="from">The position in the world from which the items come.</param>
    public void Give(Dictionary<IItemInfo, int> items, Vector3 from)
    {
        var added = inventoryManager.TryAddToInventory(items, from) ?? [];
        var left = new Dictionary<IItemInfo, int>();
        foreach (var (item, count) in items)
            if (count - added.GetValueOrDefault(item) is > 0 and var rest)
                left.Add(item, rest);
        if (left.Count == 0)
            return;
        worldInventoryManager.AddAll(
            left, playerManager.GetLocalPlayerPosition(), playerManager.GetLocalPlayerTransform()?.Rotation ?? Quaternion.Identity);
        announcementsManager.ShowAnnouncement(localizationManager.Translate("InventoryFull"), Theme.LightRed);
    }

    /// <summary>The first item that a loot table can give. Options to gather are named after it.</summary>
    public IItemInfo? FirstItem(LootInfo? loot) => loot?.GetItemName() is { } name ? databaseManager.GetInfo<IItemInfo>(name) : null;
}
