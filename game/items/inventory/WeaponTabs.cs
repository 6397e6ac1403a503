using Drelan.Kesh.Mission.Items;

namespace Drelan.Kesh.Mission.Inventory;

public static class WeaponTabs
{
    public const int Count = PlayerEquipment.Tabs;

    /// <summary>Switches to a free weapon tab if there is one, so that a new weapon doesn't displace the current one.</summary>
    public static void MakeRoomFor(this IInventoryManager inventoryManager, WeaponInfo weapon)
    {
        if (!weapon.HasTab)
            return;
        var current = inventoryManager.GetCurrentWeaponTab();
        for (var steps = 0; steps < Count; steps++)
            if ((current + steps) % Count is var tab && inventoryManager.GetTabWeapon(tab) is null)
            {
                inventoryManager.TakeWeapon(tab);
                return;
            }
    }
}
