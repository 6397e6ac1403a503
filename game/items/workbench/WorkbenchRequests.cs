using Drelan.Kesh.Mission.RoomPropertiesManager;

namespace Drelan.Kesh.Mission.Craft;

/// <summary>Asks the host to change workbenches, and repeats a request if another player was faster.</summary>
internal sealed class WorkbenchRequests(RoomPropertiesMultySync<WorkbenchInstance> workbenches)
{
    /// <summary>How often a change is requested if other players are faster.</summary>
    private const int Attempts = 8;

    /// <summary>Changes a workbench. See <see cref="TryChange"/> for the parameters.</summary>
    public void Change(WorkbenchInstance workbench, Action<WorkbenchInstance> change, Action<WorkbenchInstance?>? answer = null,
        Func<WorkbenchInstance, HandOver>? handOver = null) =>
        TryChange(workbench, next =>
        {
            change(next);
            return true;
        }, answer ?? (_ => { }), handOver);

    /// <summary>Changes a batch, unless another player has changed it since the player saw it.</summary>
    /// <param name="answer">Called with the batch before the change; null if it was refused.</param>
    /// <param name="handOver">Returns what the player gives and gets for the change of the batch.</param>
    public void ChangeItem(WorkbenchInstance workbench, int index, bool completed, Action<WorkbenchInstance> change,
        Action<WorkbenchCraftItem?> answer, Func<WorkbenchCraftItem, HandOver> handOver)
    {
        var (scheme, amount) = workbench.ContainsIndex(index)
            ? (workbench.craftQueue[index].schemeName, workbench.craftQueue[index].amount) : ("", 0);
        var length = workbench.craftQueue.Count;
        TryChange(workbench, next =>
        {
            // In a queue that has become shorter, the index may mean another batch that looks the same.
            if (next.craftQueue.Count < length || !next.ContainsIndex(index) || next.craftQueue[index] is not { } item
                || item.schemeName != scheme || item.amount != amount || item.completed != completed)
                return false;
            change(next);
            return true;
        }, seen => answer(seen?.craftQueue[index]), seen => handOver(seen.craftQueue[index]));
    }

    /// <summary>Changes a workbench if the change is still possible.</summary>
    /// <param name="change">Makes the change on a copy. Returns false if it is no longer possible.</param>
    /// <param name="answer">Called with the workbench before the change; null if it was refused.</param>
    /// <param name="handOver">
    /// Returns what the player gives and gets for the change. He also gets it if he leaves the game before the answer.
    /// </param>
    public void TryChange(WorkbenchInstance workbench, Func<WorkbenchInstance, bool> change, Action<WorkbenchInstance?> answer,
        Func<WorkbenchInstance, HandOver>? handOver, int attempts = Attempts)
    {
        var seen = workbenches.GetCache().GetValueOrDefault(workbench.guid)?.Clone();
        var next = seen?.Clone();
        if (attempts == 0 || next is null || !change(next))
        {
            answer(null);
            return;
        }
        var goods = handOver?.Invoke(seen!);
        if (goods is not null)
            (goods.Receive, goods.TakeBack) = (() => Decided(true), () => Decided(false));
        workbenches.ConcurrentChange([seen!], [next], goods is null ? Decided : null, goods);

        void Decided(bool accepted)
        {
            if (accepted)
                answer(seen);
            else
                TryChange(workbench, change, answer, handOver, attempts - 1);
        }
    }
}
