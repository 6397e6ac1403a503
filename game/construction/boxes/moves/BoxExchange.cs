using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Mission.Inventory;
using Drelan.Kesh.Mission.Items;

namespace Drelan.Kesh.Mission.Box;

/// <summary>
/// Moves things between boxes and the local player's bag, one request at a time: a second one would be planned on what is no
/// longer so. What leaves the bag leaves it at once, what comes into it comes with the host's yes.
/// </summary>
/// <param name="refused">Told when somebody else was faster.</param>
internal sealed class BoxExchange(Action? refused = null) : ISubBean
{
    [Inject] private readonly IBoxManager boxManager = null!;
    [Inject] private readonly IInventoryManager inventoryManager = null!;
    [Inject] private readonly IDatabaseManager databaseManager = null!;

    /// <summary>The host has yet to answer.</summary>
    private bool isAsking;

    /// <summary>False when there is nothing to move, or too much going on.</summary>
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
