namespace Drelan.Kesh.Mission.Inventory;

public static class WeaponTabs
{
    public const int Count = PlayerEquipment.Tabs;

    /// <summary>Takes the weapon of that tab in hand.</summary>
    public static void TakeWeapon(this IInventoryManager inventoryManager, int tab)
    {
        for (var steps = Count; steps > 0 && inventoryManager.GetCurrentWeaponTab() != tab; steps--)
            inventoryManager.SwitchWeaponTab();
    }
}
