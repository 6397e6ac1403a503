/*
 * Brings a loaded InventoryState into the form that the other inventory code relies on. Complete
 * fills in missing parts and drops bad entries in place, then CompleteTabs does the same for the
 * weapon tabs. IsKnown decides for both whether an item tag can stay. The database must be ready
 * before the call.
 */
using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Mission.Items;

namespace Drelan.Kesh.Mission.Inventory;

/// <summary>Completes a saved inventory. Items that the content no longer has are removed and logged.</summary>
internal static class InventoryLoading
{
    /// <summary>
    /// Worn only if the save has no equippedItems at all. An empty dictionary stays empty, so a
    /// player who undressed is not dressed again.
    /// </summary>
    private static readonly (EquipmentSlot Slot, string Item)[] firstClothes =
        [(EquipmentSlot.Boots, "Items/Equipment/Boots/Shoes"), (EquipmentSlot.Chest, "Items/Equipment/Body/Shirt")];

    public static void Complete(InventoryState state, string playerId, int baseSize, IDatabaseManager database, Log log)
    {
        (state.id, state.playerId) = (playerId, playerId);
        // Must come before the stacks are checked, because slots from size upwards are removed
        // below.
        if (state.size <= 0)
            state.size = baseSize;
        state.items ??= [];
        foreach (var (slot, stack) in state.items.ToArray())
            if (slot < 0 || slot >= state.size || stack is not { stackSize: > 0 } || !IsKnown<IItemInfo>(stack.itemId, database, log))
                state.items.Remove(slot);
        state.equippedItems ??= firstClothes.ToDictionary(pair => (int)pair.Slot, pair => pair.Item);
        foreach (var (slot, item) in state.equippedItems.ToArray())
            if (!IsKnown<EquipmentItemBase>(item, database, log))
                state.equippedItems.Remove(slot);
        CompleteTabs(state, database, log);
    }

    private static void CompleteTabs(InventoryState state, IDatabaseManager database, Log log)
    {
        // Padding with nulls and then cutting gives exactly Tabs entries. If Tabs were 3, a saved
        // list of one weapon would become that weapon and two nulls.
        state.savedWeapons = [.. (state.savedWeapons ?? []).Concat(new string?[PlayerEquipment.Tabs]).Take(PlayerEquipment.Tabs)
            .Select(weapon => string.IsNullOrEmpty(weapon) || !IsKnown<WeaponInfo>(weapon, database, log) ? null : weapon)];
        state.currentWeapon = Math.Clamp(state.currentWeapon, 0, PlayerEquipment.Tabs - 1);
        // A weapon saved for the current tab wins; the item in the right hand only fills an empty
        // tab.
        if (state.equippedItems!.TryGetValue((int)EquipmentSlot.RightHand, out var held))
            state.savedWeapons[state.currentWeapon] ??= held;
    }

    private static bool IsKnown<T>(string? item, IDatabaseManager database, Log log)
    {
        if (!string.IsNullOrEmpty(item) && database.IsInfoType(item, typeof(T)))
            return true;
        log.Warning($"The saved inventory contains the unknown item '{item}'. It is ignored.");
        return false;
    }
}
