using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Mission.Inventory;
using Drelan.Kesh.Mission.Items;

namespace Drelan.Kesh.Mission.Box;

/// <summary>
/// Moves items between a box and the local player's bag, one request at a time, as a second one would be planned on outdated contents.
/// Items leave the bag at once, but arrive only when the host agrees.
/// </summary>
/// <param name="refused">Called when the host refuses, because another player was faster.</param>
internal sealed class BoxExchange(Action? refused = null) : ISubBean
{
    [Inject] private readonly IBoxManager boxManager = null!;
    [Inject] private readonly IInventoryManager inventoryManager = null!;
    [Inject] private readonly IDatabaseManager databaseManager = null!;

    /// <summary>Whether the host has yet to answer a request.</summary>
    private bool isAsking;

    /// <summary>Returns false when there is nothing to move, or another request is open.</summary>
    public bool Move(BoxInstance box, BoxMove move)
    {
        if (isAsking)
            return false;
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
                refused?.Invoke();
        }, new()
        {
            given = Sums(given),
            wanted = Sums(wanted),
            Receive = () => PutIntoBag(wanted, box.position),
            TakeBack = () => PutIntoBag(given, box.position),
        });
        return true;
    }

    private static Dictionary<string, int> Sums(IEnumerable<BagChange> changes) =>
        changes.GroupBy(change => change.Item).ToDictionary(group => group.Key, group => group.Sum(change => Math.Abs(change.Amount)));

    private void PutIntoBag(IEnumerable<BagChange> changes, Vector3 from)
    {
        foreach (var (slot, item, amount) in changes)
            inventoryManager.AddOrDrop(databaseManager.GetInfo<IItemInfo>(item)!, Math.Abs(amount), from, slot);
    }

    private ItemSlots Content(BoxInstance box) => new(
        boxManager.GetBoxItems(box.id).DistinctBy(item => item.slot).ToDictionary(item => item.slot), box.size,
        item => inventoryManager.GetMaxStackSize(databaseManager.GetInfo<IItemInfo>(item)!));
}
