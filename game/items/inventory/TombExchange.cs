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

    private IEnumerable<InventoryItem> Items => boxManager.GetBoxItems(tomb.id);
}
