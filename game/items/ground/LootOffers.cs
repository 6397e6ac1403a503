using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Kit;
using Drelan.Kesh.Global.Localization;
using Drelan.Kesh.Mission.CommonGameUI.Announcements;

namespace Drelan.Kesh.Mission.Inventory;

/// <summary>Offers the player the stacks on the ground that he can pick up.</summary>
internal sealed class LootOffers(Action<LootItem> pickup) : ISubBean
{
    [Inject] private readonly ILootMenuController lootMenuController = null!;
    [Inject] private readonly IInventoryManager inventoryManager = null!;
    [Inject] private readonly ILocalizationManager localizationManager = null!;
    [Inject] private readonly IAnnouncementsManager announcementsManager = null!;

    private readonly Dictionary<string, LootOptionData> options = [];

    /// <summary>Adds a stack to the menu. Its distance stays as it is until the stack is withdrawn.</summary>
    public void Offer(LootItem stack, float distance)
    {
        if (options.ContainsKey(stack.id))
            return;
        options.Add(stack.id, new()
        {
            LootId = stack.id,
            Icon = stack.itemInfo?.GetIcon(),
            RarityColor = inventoryManager.GetRarityColor(stack.itemInfo?.GetRarity() ?? default),
            Told = () => localizationManager.Translate(stack.itemInfo?.GetTitle() ?? stack.itemName)
                + (stack.count == 1 ? "" : $" ({stack.count})"),
            PlayerDistance = distance,
            Callback = data => PickUp((LootItem)data![0]),
            CallbackData = [stack],
        });
        lootMenuController.ShowLootMenu(true, options.Values);
    }

    public void Withdraw(LootItem stack)
    {
        if (options.Remove(stack.id, out var option))
            lootMenuController.ShowLootMenu(false, option);
    }

    /// <summary>Picks a stack up, or tells the player that nothing of it fits into his bag.</summary>
    private void PickUp(LootItem stack)
    {
        if (inventoryManager.HowMuchCanAddToInventory(stack.itemName) > 0)
            pickup(stack);
        else
            announcementsManager.ShowAnnouncement(localizationManager.Translate("InventoryFull"), Theme.LightRed);
    }
}
