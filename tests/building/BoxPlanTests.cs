using Drelan.Kesh.Mission.Box;
using Drelan.Kesh.Mission.Inventory;

namespace Drelan.Kesh.Tests.Building;

/// <summary>Stacks are written as "slot:item count", and 20 of an item fit into a slot. The box has 4 slots, the bag 3.</summary>
public sealed class BoxPlanTests
{
    [Theory]
    // From the bag to the box: onto a free slot, onto the same item, onto something else.
    [InlineData(BoxMoveKind.PutIn, 0, 2, "", "0:Wood 7", "2:Wood 7", "")]
    [InlineData(BoxMoveKind.PutIn, 0, 0, "0:Wood 15", "0:Wood 7", "0:Wood 20", "0:Wood 2")]
    [InlineData(BoxMoveKind.PutIn, 0, 0, "0:Stone 3", "0:Wood 7", "0:Wood 7", "0:Stone 3")]
    [InlineData(BoxMoveKind.PutIn, 0, 0, "0:Wood 20", "0:Wood 7", "0:Wood 7", "0:Wood 20")]
    [InlineData(BoxMoveKind.PutIn, 0, -1, "0:Stone 3, 1:Wood 15", "0:Wood 7", "0:Stone 3, 1:Wood 20, 2:Wood 2", "")]
    // From the box to the bag, and within the box.
    [InlineData(BoxMoveKind.TakeOut, 1, -1, "1:Wood 12", "0:Stone 1, 1:Wood 15", "", "0:Stone 1, 1:Wood 20, 2:Wood 7")]
    [InlineData(BoxMoveKind.TakeOut, 1, 0, "1:Wood 12", "", "", "0:Wood 12")]
    [InlineData(BoxMoveKind.TakeOut, 1, 0, "1:Wood 12", "0:Wood 15", "1:Wood 7", "0:Wood 20")]
    [InlineData(BoxMoveKind.TakeOut, 1, 0, "1:Wood 5", "0:Wood 15", "", "0:Wood 20")]
    [InlineData(BoxMoveKind.TakeOut, 1, 0, "1:Wood 5", "0:Stone 15", "1:Stone 15", "0:Wood 5")]
    [InlineData(BoxMoveKind.WithinBox, 0, 1, "0:Wood 12, 1:Wood 15", "", "0:Wood 7, 1:Wood 20", "")]
    [InlineData(BoxMoveKind.WithinBox, 0, 1, "0:Wood 12, 1:Stone 3", "", "0:Stone 3, 1:Wood 12", "")]
    [InlineData(BoxMoveKind.WithinBox, 0, 3, "0:Wood 12", "", "3:Wood 12", "")]
    // Many stacks at once.
    [InlineData(BoxMoveKind.PutInAlike, -1, -1, "1:Wood 15", "0:Wood 7, 1:Stone 3, 2:Wood 9", "0:Wood 11, 1:Wood 20", "1:Stone 3")]
    [InlineData(BoxMoveKind.PutInAll, -1, -1, "0:Wood 5", "0:Wood 10, 1:Wood 10", "0:Wood 20, 1:Wood 5", "")]
    [InlineData(BoxMoveKind.PutInAll, -1, -1, "0:A 1, 1:B 1, 2:C 1", "0:Wood 10, 1:Stone 10, 2:A 2", "0:A 3, 1:B 1, 2:C 1, 3:Wood 10",
        "1:Stone 10")]
    [InlineData(BoxMoveKind.TakeOutAll, -1, -1, "0:Wood 5, 1:Stone 4, 2:Wood 9", "0:Wood 8, 1:A 1", "2:Wood 2",
        "0:Wood 20, 1:A 1, 2:Stone 4")]
    [InlineData(BoxMoveKind.TakeOutAll, -1, -1, "0:Wood 5", "0:A 1, 1:B 1, 2:C 1", "0:Wood 5", "0:A 1, 1:B 1, 2:C 1")]
    public void Each_move_keeps_all_items(BoxMoveKind kind, int from, int to, string box, string bag, string boxThen, string bagThen)
    {
        var (boxItems, bagItems) = (Read(box), Read(bag));
        var before = (Show(boxItems), Show(bagItems));
        var plan = BoxPlan.Of(new(kind, from, to), "box", Slots(boxItems, 4), Slots(bagItems, 3));
        Assert.Equal(before, (Show(boxItems), Show(bagItems)));

        // The plan expects exactly what was there, and touches nothing else.
        foreach (var item in plan.Expected)
            Assert.True(item.IsVoid() ? !boxItems.ContainsKey(item.slot) : boxItems[item.slot].Equals(item));
        var known = plan.Expected.Where(item => item.IsHaveId()).Select(item => item.id).ToHashSet();
        foreach (var item in plan.Requested)
        {
            Assert.Equal("box", item.boxId);
            Assert.True(known.Contains(item.id) || !boxItems.Values.Any(held => held.id == item.id));
            boxItems.Remove(boxItems.FirstOrDefault(held => held.Value.id == item.id, new(-1, null!)).Key);
            if (!item.IsVoid())
                boxItems[item.slot] = item;
        }
        Assert.Equal(boxThen, Show(boxItems));

        foreach (var change in plan.Bag.OrderBy(change => change.Amount))
        {
            var held = bagItems.GetValueOrDefault(change.Slot) ?? new() { itemId = change.Item, stackSize = 0 };
            Assert.Equal(change.Item, held.itemId);
            held.stackSize += change.Amount;
            bagItems[change.Slot] = held;
            if (held.stackSize == 0)
                bagItems.Remove(change.Slot);
        }
        Assert.Equal(bagThen, Show(bagItems));
    }

    private static ItemSlots Slots(Dictionary<int, InventoryItem> stacks, int size) => new(stacks, size, _ => 20);

    private static Dictionary<int, InventoryItem> Read(string text) => text.Split(", ", StringSplitOptions.RemoveEmptyEntries)
        .Select(part => part.Split(':', ' '))
        .ToDictionary(part => int.Parse(part[0]), part => new InventoryItem
        {
            itemId = part[1], stackSize = int.Parse(part[2]), slot = int.Parse(part[0]), boxId = "box",
        });

    private static string Show(Dictionary<int, InventoryItem> stacks) =>
        string.Join(", ", stacks.OrderBy(pair => pair.Key).Select(pair => $"{pair.Key}:{pair.Value.itemId} {pair.Value.stackSize}"));
}
