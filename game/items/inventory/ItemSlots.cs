namespace Drelan.Kesh.Mission.Inventory;

/// <summary>Numbered slots with a stack of items each. Defines how items are stacked in inventories and boxes.</summary>
/// <param name="stacks">The stacks by slot. A free slot has no entry.</param>
/// <param name="maxStack">
/// Returns how many of an item fit into a slot. Existing stacks may be larger, if the limit was higher when they were made.
/// </param>
public sealed class ItemSlots(Dictionary<int, InventoryItem> stacks, int size, Func<string, int> maxStack)
{
    private readonly Dictionary<int, InventoryItem> stacks = stacks;

    public int Size { get; set; } = size;

    public int FreeCount => Size - stacks.Count;

    /// <summary>Returns a copy, for trying out changes.</summary>
    public ItemSlots Copy() => new(
        stacks.OrderBy(pair => pair.Key).ToDictionary(pair => pair.Key, pair => new InventoryItem(pair.Value)), Size, maxStack);

    public InventoryItem? At(int slot) => stacks.GetValueOrDefault(slot);

    /// <summary>The slot of the stack with this id, or -1.</summary>
    public int SlotOf(string id) => stacks.FirstOrDefault(pair => pair.Value.id == id, new(-1, null!)).Key;

    /// <summary>The lowest free slot, or -1.</summary>
    public int FirstFree()
    {
        for (var slot = 0; slot < Size; slot++)
            if (!stacks.ContainsKey(slot))
                return slot;
        return -1;
    }

    public int Count(string item)
    {
        var sum = 0;
        // Asked in every physics step at some places: a plain loop allocates nothing.
        foreach (var stack in stacks.Values)
            if (stack.itemId == item)
                sum += stack.stackSize;
        return sum;
    }

    /// <summary>How many more of an item would fit. Stacks above the limit reduce the number.</summary>
    public int Room(string item)
    {
        var max = maxStack(item);
        return stacks.Values.Where(stack => stack.itemId == item).Sum(stack => max - stack.stackSize) + max * FreeCount;
    }

    /// <summary>Adds items to existing stacks first, then to free slots. What doesn't fit is not added.</summary>
    public AddedItems Add(string item, int amount)
    {
        var (max, left, added) = (maxStack(item), amount, new AddedItems());
        foreach (var stack in stacks.Values)
            if (left > 0 && stack.itemId == item && stack.stackSize < max)
            {
                var more = Math.Min(max - stack.stackSize, left);
                (stack.stackSize, left, added.Last) = (stack.stackSize + more, left - more, stack);
            }
        while (left > 0 && FirstFree() is var slot and >= 0)
        {
            added.Last = stacks[slot] = new() { itemId = item, stackSize = Math.Min(max, left), slot = slot };
            (left, added.Slot) = (left - added.Last.stackSize, slot);
        }
        added.Count = Math.Max(amount, 0) - Math.Max(left, 0);
        return added;
    }

    /// <summary>Adds items to a slot that is free or holds the same item. Returns how many were added.</summary>
    public int AddAt(int slot, string item, int amount)
    {
        if (slot < 0 || slot >= Size || amount <= 0)
            return 0;
        if (!stacks.TryGetValue(slot, out var stack))
            stacks[slot] = stack = new() { itemId = item, stackSize = 0, slot = slot };
        var taken = stack.itemId == item ? Math.Clamp(maxStack(item) - stack.stackSize, 0, amount) : 0;
        stack.stackSize += taken;
        return taken;
    }

    /// <summary>Removes up to this many items from a slot. Returns how many were removed.</summary>
    public int TakeAt(int slot, int amount)
    {
        if (!stacks.TryGetValue(slot, out var stack))
            return 0;
        var taken = Math.Clamp(amount, 0, stack.stackSize);
        stack.stackSize -= taken;
        if (stack.stackSize <= 0)
            stacks.Remove(slot);
        return taken;
    }

    /// <summary>Removes up to this many of an item from all slots.</summary>
    public TakenItems Take(string item, int amount)
    {
        var taken = new TakenItems();
        foreach (var (slot, stack) in stacks.ToArray())
            if (taken.Count < amount && stack.itemId == item)
            {
                taken.Count += TakeAt(slot, amount - taken.Count);
                taken.Slot = stacks.ContainsKey(slot) ? taken.Slot : slot;
            }
        return taken;
    }

    /// <summary>
    /// Moves a stack to another slot. Merges it into a stack of the same item if that has room; otherwise the two swap places.
    /// </summary>
    /// <returns>How many items have moved.</returns>
    public int Move(int from, int to) => from == to ? 0 : Move(from, this, to);

    /// <summary>Moves a stack to a slot of another container, with the same rules.</summary>
    public int Move(int from, ItemSlots others, int to)
    {
        if (to < 0 || to >= others.Size || !stacks.TryGetValue(from, out var stack))
            return 0;
        var count = stack.stackSize;
        if (!others.stacks.TryGetValue(to, out var other))
        {
            stacks.Remove(from);
            others.stacks[to] = new(stack) { slot = to };
            return count;
        }
        if (other.itemId == stack.itemId && other.stackSize < maxStack(stack.itemId))
            return TakeAt(from, others.AddAt(to, stack.itemId, count));
        (stacks[from], others.stacks[to]) = (other, stack);
        (other.slot, stack.slot) = (from, to);
        return count;
    }

    /// <summary>Moves a stack to another container as far as it fits: to stacks of the same item first, then to free slots.</summary>
    public void Move(int from, ItemSlots others)
    {
        if (At(from) is { } stack)
            TakeAt(from, others.Add(stack.itemId, stack.stackSize).Count);
    }

    /// <summary>
    /// Moves all stacks, or those of the wanted items, to another container as far as they fit. What a dead player wore or held comes
    /// first.
    /// </summary>
    public void MoveAll(ItemSlots others, Func<string, bool>? wanted = null)
    {
        foreach (var (slot, stack) in stacks.OrderByDescending(pair => pair.Value.equipped).ThenBy(pair => pair.Key).ToArray())
            if (wanted?.Invoke(stack.itemId) != false)
                Move(slot, others);
    }

    public bool Holds(string item) => stacks.Values.Any(stack => stack.itemId == item);
}

/// <param name="Slot">The last free slot that was filled, or 0.</param>
/// <param name="Last">The last stack that was enlarged or created.</param>
public record struct AddedItems(int Count, int Slot, InventoryItem? Last);

/// <param name="Slot">The last slot that was emptied, or 0.</param>
public record struct TakenItems(int Count, int Slot);
