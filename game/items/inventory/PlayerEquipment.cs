using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Mission.Items;
using Drelan.Kesh.Mission.PlayerStats;

namespace Drelan.Kesh.Mission.Inventory;

/// <summary>
/// What a player wears and holds, and the weapons in his tabs. Items that are taken off are returned, and the caller must put them
/// somewhere.
/// </summary>
internal sealed class PlayerEquipment(InventoryState state, IDatabaseManager databaseManager, IPlayerStatsManager playerStatsManager)
{
    public const int Tabs = 3;

    private static readonly EquipmentSlot[] accessorySlots =
        [EquipmentSlot.AccessoryFirst, EquipmentSlot.AccessorySecond, EquipmentSlot.AccessoryThird];

    private Dictionary<int, string> Worn => state.equippedItems!;

    private List<string?> SavedWeapons => state.savedWeapons!;

    public bool IsFree(EquipmentSlot slot) => !Worn.ContainsKey((int)slot);

    public EquipmentItemBase? At(EquipmentSlot slot) => Find(Worn.GetValueOrDefault((int)slot));

    public WeaponInfo? CurrentWeapon => WeaponOf(state.currentWeapon);

    public WeaponInfo? WeaponOf(int tab) => Find(SavedWeapons[tab]) as WeaponInfo;

    /// <summary>Equips an item, and returns the items that it displaces.</summary>
    public List<EquipmentItemBase> Equip(EquipmentItemBase item)
    {
        ApplyModifiers(item);
        var displaced = new List<EquipmentItemBase?>();
        if (item is WeaponInfo weapon)
            Hold(weapon, displaced);
        else
        {
            var slot = item is AccessoryInfo ? FreeAccessorySlot() : item.GetSlotType();
            displaced.Add(Unequip(slot));
            Worn[(int)slot] = item.GetName();
        }
        return [.. displaced.OfType<EquipmentItemBase>()];
    }

    /// <summary>Takes an item off and returns it; null if the slot is empty.</summary>
    public EquipmentItemBase? Unequip(EquipmentSlot slot)
    {
        if (At(slot) is not { } item)
            return null;
        foreach (var modifier in item.GetStatModifiers())
            playerStatsManager.RemoveStatModifier(modifier);
        Worn.Remove((int)slot);
        if (item is not WeaponInfo weapon)
            return item;
        if (weapon.IsTwoHanded)
        {
            Worn.Remove((int)EquipmentSlot.LeftHand);
            Worn.Remove((int)EquipmentSlot.RightHand);
        }
        if (SavedWeapons[state.currentWeapon] == item.GetName())
            SavedWeapons[state.currentWeapon] = null;
        return item;
    }

    /// <summary>Puts down the weapon of the current tab, and takes that of another one.</summary>
    /// <returns>The weapon that was put down, the one that was taken, and other items that were displaced.</returns>
    public (WeaponInfo? Old, WeaponInfo? New, List<EquipmentItemBase> Displaced) SwitchTab(int tab)
    {
        var old = CurrentWeapon;
        state.currentWeapon = tab;
        var next = CurrentWeapon;
        if (old is not null)
            Unequip(old.GetSlotType());
        // Empty the tab first, or Equip would return its weapon as displaced. Unequip has done so only if both weapons are of the same
        // kind.
        SavedWeapons[state.currentWeapon] = null;
        return (old, next, next is null ? [] : Equip(next));
    }

    /// <summary>All worn and held items. A two-handed weapon occurs once.</summary>
    public IEnumerable<EquipmentItemBase> All() => Worn
        .Where(pair => pair.Key != (int)EquipmentSlot.LeftHand || Find(pair.Value) is not WeaponInfo { IsTwoHanded: true })
        .Select(pair => Find(pair.Value)).OfType<EquipmentItemBase>();

    /// <summary>Adds or removes the stat modifiers of everything that is worn and held.</summary>
    public void ApplyAllModifiers(bool applied)
    {
        foreach (var item in All())
            if (applied)
                ApplyModifiers(item);
            else
                foreach (var modifier in item.GetStatModifiers())
                    playerStatsManager.RemoveStatModifier(modifier);
    }

    private void ApplyModifiers(EquipmentItemBase item)
    {
        foreach (var modifier in item.GetStatModifiers())
            playerStatsManager.AddStatModifier(modifier);
    }

    private void Hold(WeaponInfo weapon, List<EquipmentItemBase?> displaced)
    {
        var slot = weapon.GetSlotType();
        displaced.Add(Unequip(weapon.IsTwoHanded ? EquipmentSlot.LeftHand : slot));
        if (weapon.IsTwoHanded)
            displaced.Add(Unequip(EquipmentSlot.RightHand));
        if (weapon.HasTab)
        {
            displaced.Add(CurrentWeapon);
            SavedWeapons[state.currentWeapon] = weapon.GetName();
        }
        if (weapon.IsTwoHanded)
            Worn[(int)EquipmentSlot.LeftHand] = Worn[(int)EquipmentSlot.RightHand] = weapon.GetName();
        else
            Worn[(int)slot] = weapon.GetName();
    }

    /// <summary>The first free accessory slot; the first one of all if none is free. The fourth slot is never used.</summary>
    private EquipmentSlot FreeAccessorySlot() => accessorySlots.FirstOrDefault(IsFree, EquipmentSlot.AccessoryFirst);

    private EquipmentItemBase? Find(string? tag) => string.IsNullOrEmpty(tag) ? null : databaseManager.GetInfo<EquipmentItemBase>(tag);
}
