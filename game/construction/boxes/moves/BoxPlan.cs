using Drelan.Kesh.Mission.Inventory;

namespace Drelan.Kesh.Mission.Box;

/// <summary>A change in one slot of the player's bag.</summary>
/// <param name="Amount">Above 0 for items that come into the bag, below 0 for items that leave it.</param>
public readonly record struct BagChange(int Slot, string Item, int Amount);

/// <summary>The changes that a move makes to a box and to the player's bag.</summary>
/// <param name="Expected">What the host has to find in the box. An item without an id stands for a free slot.</param>
/// <param name="Requested">What the box holds afterwards. An empty stack removes the item with its id.</param>
/// <param name="Bag">The changes in the bag.</param>
public sealed record BoxPlan(InventoryItem[] Expected, InventoryItem[] Requested, BagChange[] Bag)
{
    public bool IsEmpty => Requested.Length == 0;

    /// <summary>Plans a move: tries it out on copies, and compares them with the originals.</summary>
    public static BoxPlan Of(BoxMove move, string boxId, ItemSlots box, ItemSlots bag)
    {
        var (nextBox, nextBag) = (box.Copy(), bag.Copy());
        switch (move.Kind)
        {
            case BoxMoveKind.PutIn when move.To < 0: nextBag.Move(move.From, nextBox); break;
            case BoxMoveKind.TakeOut when move.To < 0: nextBox.Move(move.From, nextBag); break;
            case BoxMoveKind.PutIn: nextBag.Move(move.From, nextBox, move.To); break;
            case BoxMoveKind.TakeOut: nextBox.Move(move.From, nextBag, move.To); break;
            case BoxMoveKind.WithinBox: nextBox.Move(move.From, move.To); break;
            case BoxMoveKind.PutInAlike: nextBag.MoveAll(nextBox, box.Holds); break;
            case BoxMoveKind.PutInAll: nextBag.MoveAll(nextBox); break;
            case BoxMoveKind.TakeOutAll: nextBox.MoveAll(nextBag); break;
        }
        var (expected, requested) = (new List<InventoryItem>(), new List<InventoryItem>());
        foreach (var (slot, before, after) in Changes(box, nextBox))
        {
            expected.Add(before ?? new("") { stackSize = 0, boxId = boxId, slot = slot });
            // A stack that moves within the box keeps its id: tombs find weapons by it, and screens the stack that the player drags.
            if (after is not null)
                requested.Add(new(box.SlotOf(after.id) < 0 ? Guid.NewGuid().ToString() : after.id)
                {
                    itemId = after.itemId, stackSize = after.stackSize, equipped = after.equipped, boxId = boxId, slot = slot,
                });
        }
        var gone = expected.Where(held => held.IsHaveId() && !requested.Exists(kept => kept.id == held.id))
            .Select(held => new InventoryItem(held) { stackSize = 0 });
        var bagChanges = Changes(bag, nextBag).SelectMany(change => Of(change.Slot, change.Before, change.After));
        return new([.. expected], [.. requested, .. gone], [.. bagChanges]);
    }

    private static IEnumerable<(int Slot, InventoryItem? Before, InventoryItem? After)> Changes(ItemSlots old, ItemSlots next)
    {
        for (var slot = 0; slot < old.Size; slot++)
            if ((old.At(slot), next.At(slot)) is var (before, after)
                && (before?.itemId, before?.stackSize) != (after?.itemId, after?.stackSize))
                yield return (slot, before, after);
    }

    private static IEnumerable<BagChange> Of(int slot, InventoryItem? before, InventoryItem? after)
    {
        if (before?.itemId == after?.itemId)
            return [new(slot, after!.itemId, after.stackSize - before!.stackSize)];
        return new[] { (Stack: before, Sign: -1), (Stack: after, Sign: 1) }
            .Where(row => row.Stack is not null).Select(row => new BagChange(slot, row.Stack!.itemId, row.Stack.stackSize * row.Sign));
    }
}
