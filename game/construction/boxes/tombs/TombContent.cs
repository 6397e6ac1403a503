using Drelan.Kesh.Mission.Inventory;

namespace Drelan.Kesh.Mission.Box;

/// <summary>The contents of a tomb: what a dead player had, and in which slots it lies.</summary>
/// <param name="SavedWeapons">The id of the item that was the weapon of each weapon tab, up to the last tab that had one.</param>
/// <param name="Size">Number of slots.</param>
internal sealed record TombContent(IReadOnlyList<InventoryItem> Items, List<string?> SavedWeapons, int Size)
{
    /// <summary>Items of the bag keep their slots. Clothes and weapons fill the gaps.</summary>
    public static TombContent Of(InventoryState state, string tombId)
    {
        var (weapons, slots) = (state.savedWeapons ?? [], state.items ?? []);
        var taken = slots.Keys.ToHashSet();
        var items = slots.OrderBy(pair => pair.Key)
            .Select(pair => new InventoryItem(pair.Value) { boxId = tombId, slot = pair.Key, equipped = false }).ToList();
        // Weapons come from the weapon tabs, which list a two-handed one only once.
        foreach (var item in (state.equippedItems ?? []).OrderBy(pair => pair.Key).Select(pair => pair.Value))
            if (!weapons.Contains(item))
                Add(item);
        var saved = weapons.Select(weapon => string.IsNullOrEmpty(weapon) ? null : Add(weapon)).ToList();
        saved = saved[..(saved.FindLastIndex(weapon => weapon is not null) + 1)];
        var entries = items.Count + (weapons.Exists(string.IsNullOrEmpty) ? 1 : 0);
        return new(items, saved, Math.Max(entries, taken.Count == 0 ? 0 : taken.Max() + 1));

        string Add(string tag)
        {
            var slot = 0;
            while (!taken.Add(slot))
                slot++;
            items.Add(new() { itemId = tag, equipped = true, boxId = tombId, slot = slot });
            return items[^1].id;
        }
    }
}
