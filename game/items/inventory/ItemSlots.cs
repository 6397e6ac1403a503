namespace Drelan.Kesh.Mission.Inventory;

/// <summary>Numbered slots with a stack each: how items are stacked wherever they are kept.</summary>
/// <param name="stacks">By slot. A free slot has no entry.</param>
/// <param name="maxStack">How many of an item go into one slot. Stacks may be larger, from times when more did.</param>
public sealed class ItemSlots(Dictionary<int, InventoryItem> stacks, int size, Func<string, int> maxStack)
{
    private readonly Dictionary<int, InventoryItem> stacks = stacks;

    /// <summary>Number of slots.</summary>
    public int Size { get; set; } = size;

    public int FreeCount => Size - stacks.Count;

    /// <summary>A copy to try things out on.</summary>
    public ItemSlots Copy() => new(
        stacks.OrderBy(pair => pair.Key).ToDictionary(pair => pair.Key, pair => new InventoryItem(pair.Value)), Size, maxStack);

    public InventoryItem? At(int slot) => stacks.GetValueOrDefault(slot);

    /// <summary>The lowest free slot, or -1.</summary>
    public int FirstFree()
    {
        for (var slot = 0; slot < Size; slot++)
            if (!stacks.ContainsKey(slot))
                return slot;
        return -1;
    }

    public int Count(string item) => stacks.Values.Where(stack => stack.itemId == item).Sum(stack => stack.stackSize);

    /// <summary>How many more would find room. Stacks that are too large count against it.</summary>
    public int Room(string item)
    {
        var max = maxStack(item);
        return stacks.Values.Where(stack => stack.itemId == item).Sum(stack => max - stack.stackSize) + max * FreeCount;
    }

    /// <summary>Fills up the stacks there are, then free slots. Keeps nothing of what does not fit.</summary>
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

    /// <summary>Adds to this very slot, if it is free or holds the same, and returns how many it took.</summary>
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

    /// <summary>Takes so many out of the slot, at most all, and returns how many that were.</summary>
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

    /// <summary>Takes so many, at most all there are.</summary>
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

    /// <summary>Puts the stack where another one is: on it, if it is the same and has room, else in its place.</summary>
    /// <returns>How many changed their place.</returns>
    public int Move(int from, int to) => from == to ? 0 : Move(from, this, to);

    /// <summary>The same between two places that keep items.</summary>
    public int Move(int from, ItemSlots others, int to)
    {
        if (to < 0 || to >= others.Size || !stacks.TryGetValue(from, out var stack))
            return 0;
        var count = stack.stackSize;
        if (!others.stacks.TryGetValue(to, out var other))
        {
            stacks.Remove(from);
            others.stacks[to] = new() { itemId = stack.itemId, stackSize = count, slot = to };
            return count;
        }
        if (other.itemId == stack.itemId && other.stackSize < maxStack(stack.itemId))
            return TakeAt(from, others.AddAt(to, stack.itemId, count));
        (stacks[from], others.stacks[to]) = (other, stack);
        (other.slot, stack.slot) = (from, to);
        return count;
    }

    /// <summary>Moves what finds room elsewhere, as if it were added there.</summary>
    public void MoveAll(ItemSlots others, Func<string, bool>? wanted = null)
    {
        foreach (var (slot, stack) in stacks.OrderBy(pair => pair.Key).ToArray())
            if (wanted?.Invoke(stack.itemId) != false)
                TakeAt(slot, others.Add(stack.itemId, stack.stackSize).Count);
    }

    public bool Holds(string item) => stacks.Values.Any(stack => stack.itemId == item);
}

/// <param name="Slot">The last free slot that was filled, or 0.</param>
/// <param name="Last">The last stack that grew or was made.</param>
public record struct AddedItems(int Count, int Slot, InventoryItem? Last);

/// <param name="Slot">The last slot that was emptied, or 0.</param>
public record struct TakenItems(int Count, int Slot);
