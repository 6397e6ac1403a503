using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Mission.Inventory;
using Drelan.Kesh.Mission.Items;

namespace Drelan.Kesh.Mission.Box;

/// <summary>
/// Moves items between a box and the local player's bag, one request at a time, as a second one would be planned on outdated contents.
/// Further moves wait for the answer. Items leave the bag at once, but arrive only when the host agrees.
/// </summary>
/// <param name="refused">Called when the host refuses, because another player was faster.</param>
internal sealed class BoxExchange(Action? refused = null) : ISubBean
{
    [Inject] private readonly IBoxManager boxManager = null!;
    [Inject] private readonly IInventoryManager inventoryManager = null!;
    [Inject] private readonly IDatabaseManager databaseManager = null!;

    /// <summary>
    /// What the player has moved since the last request, with the ids of the stacks that he saw at both ends. Forgotten if that request is
    /// refused, as the box has changed.
    /// </summary>
    private readonly Queue<(BoxInstance Box, BoxMove Move, string? Stack, string? Target)> waiting = new();

    /// <summary>Whether the host has yet to answer a request.</summary>
    private bool isAsking;

    /// <summary>Returns false when there is nothing to move.</summary>
    public bool Move(BoxInstance box, BoxMove move)
    {
        if (isAsking)
        {
            var (source, target) = Ends(box, move);
            waiting.Enqueue((box, move, source.At(move.From)?.id, target.At(move.To)?.id));
            return true;
        }
        var plan = BoxPlan.Of(move, box.id, Content(box), inventoryManager.PlanSlots());
        if (plan.IsEmpty)
            return false;
        var given = plan.Bag.Where(change => change.Amount < 0).ToArray();
        var wanted = plan.Bag.Where(change => change.Amount > 0).ToArray();
        foreach (var change in given)
            inventoryManager.RemoveInventoryItem(change.Slot, -change.Amount);
        isAsking = true;
        boxManager.ConcurrentChange(plan.Expected, plan.Requested, accepted =>
        {
            isAsking = false;
            if (!accepted)
            {
                waiting.Clear();
                refused?.Invoke();
            }
            while (!isAsking && waiting.TryDequeue(out var next))
                Move(next.Box, Follow(next.Box, next.Move, next.Stack, next.Target));
        }, new()
        {
            given = Sums(given),
            wanted = Sums(wanted),
            Receive = () => PutIntoBag(wanted, box.position),
            TakeBack = () => PutIntoBag(given, box.position),
        });
        return true;
    }

    /// <summary>
    /// Puts a stack into the box that comes from nobody's bag: onto stacks of the same item first, then into free slots. If it doesn't fit
    /// as a whole, no request is sent.
    /// </summary>
    /// <param name="responseHandler">Called with the host's answer.</param>
    /// <returns>Whether a request was sent.</returns>
    public bool Give(BoxInstance box, InventoryItem stack, Action<bool>? responseHandler)
    {
        var gift = new ItemSlots(new() { [0] = stack }, 1, MaxStack);
        var plan = BoxPlan.Of(new(BoxMoveKind.PutInAll), box.id, Content(box), gift);
        if (plan.IsEmpty || plan.Bag.Sum(change => -change.Amount) < stack.stackSize)
            return false;
        boxManager.ConcurrentChange(plan.Expected, plan.Requested, responseHandler);
        return true;
    }

    /// <summary>
    /// Adapts a move that has waited to what lies elsewhere by now. The stack may be in another slot, and the slot that it was to go to may
    /// have been filled: it goes to any other then, and doesn't push out what has just come.
    /// </summary>
    private BoxMove Follow(BoxInstance box, BoxMove move, string? stack, string? seen)
    {
        var (source, target) = Ends(box, move);
        var isFilled = target.At(move.To) is { } found && found.id != seen;
        return move with { From = stack is null ? -1 : source.SlotOf(stack), To = isFilled ? -1 : move.To };
    }

    /// <summary>Where a move takes stacks from, and where it puts them.</summary>
    private (ItemSlots Source, ItemSlots Target) Ends(BoxInstance box, BoxMove move)
    {
        var (content, bag) = (Content(box), inventoryManager.PlanSlots());
        return move.Kind switch
        {
            BoxMoveKind.TakeOut or BoxMoveKind.TakeOutAll => (content, bag),
            BoxMoveKind.WithinBox => (content, content),
            _ => (bag, content),
        };
    }

    private static Dictionary<string, int> Sums(IEnumerable<BagChange> changes) =>
        changes.GroupBy(change => change.Item).ToDictionary(group => group.Key, group => group.Sum(change => Math.Abs(change.Amount)));

    private void PutIntoBag(IEnumerable<BagChange> changes, Vector3 from)
    {
        foreach (var (slot, item, amount) in changes)
            inventoryManager.AddOrDrop(databaseManager.GetInfo<IItemInfo>(item)!, Math.Abs(amount), from, slot);
    }

    private ItemSlots Content(BoxInstance box) => new(
        boxManager.GetBoxItems(box.id).DistinctBy(item => item.slot).ToDictionary(item => item.slot), box.size, MaxStack);

    private int MaxStack(string item) => inventoryManager.GetMaxStackSize(databaseManager.GetInfo<IItemInfo>(item)!);
}
