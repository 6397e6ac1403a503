using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Mission.Box;
using Drelan.Kesh.Mission.Items;

namespace Drelan.Kesh.Mission.Inventory;

/// <summary>What a tomb holds, as it would come back to this player now.</summary>
internal sealed class TombExchange(InventoryState state, PlayerEquipment equipment, BoxInstance tomb) : ISubBean
{
    [Inject] private readonly IBoxManager boxManager = null!;
    [Inject] private readonly IDatabaseManager databaseManager = null!;

    private List<string?> SavedWeapons => tomb.savedWeapons ?? [];

    public IEnumerable<InventoryItem> Carried => Items.Where(item => !item.equipped);

    /// <summary>Clothes, accessories and shields, by whether their place is free.</summary>
    public EquipmentItemBase[] Worn(bool fitting) => [.. Items
        .Where(item => item.equipped && !SavedWeapons.Contains(item.id))
        .Select(item => databaseManager.GetInfo<EquipmentItemBase>(item.itemId)).OfType<EquipmentItemBase>()
        .Where(item => equipment.IsFree(item.GetSlotType()) == fitting)];

    /// <summary>The weapons of the tabs, by whether their tab is empty.</summary>
    public (int Tab, WeaponInfo Weapon)[] Weapons(bool fitting) => [..
        from saved in SavedWeapons.Take(PlayerEquipment.Tabs).Index()
        where saved.Item is not null && state.savedWeapons![saved.Index] is null == fitting
        let item = Items.FirstOrDefault(item => item.id == saved.Item)
        where item is not null
        let weapon = databaseManager.GetInfo<WeaponInfo>(item.itemId)
        where weapon is not null
        select (saved.Index, weapon)];

    /// <summary>Slots needed for all that does not go back to where it was.</summary>
    public int SlotsNeeded => Carried.Count() + Worn(fitting: false).Length + Weapons(fitting: false).Length;

    /// <summary>Weapons go into their tabs, clothes on the body, all else into the inventory or on the ground.</summary>
    public void TakeAll(IInventoryManager inventory)
    {
        foreach (var (_, weapon) in Weapons(fitting: false))
            inventory.AddOrDrop(weapon, 1, tomb.position);
        foreach (var (tab, weapon) in Weapons(fitting: true))
            if (tab == state.currentWeapon)
                inventory.EquipItem(weapon);
            else
                state.savedWeapons![tab] = weapon.GetName();
        foreach (var item in Worn(fitting: false))
            inventory.AddOrDrop(item, 1, tomb.position);
        foreach (var item in Worn(fitting: true))
            inventory.EquipItem(item);
        foreach (var stack in Carried.ToArray())
            if (databaseManager.GetInfo<IItemInfo>(stack.itemId) is { } item)
                inventory.AddOrDrop(item, stack.stackSize, tomb.position);
    }

    private IEnumerable<InventoryItem> Items => boxManager.GetBoxItems(tomb.id);
}
