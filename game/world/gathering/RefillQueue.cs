namespace Drelan.Kesh.Mission.Sources;

/// <summary>
/// Remembers things that were used up, by kind and in the order in which this happened. If more of a kind are used up than allowed, the
/// first ones come back. Time plays no role.
/// </summary>
/// <param name="queues">The saved data, which is changed in place.</param>
/// <param name="isSame">Whether two records are about the same thing.</param>
internal sealed class RefillQueue<TKey, T>(Dictionary<TKey, Queue<T>> queues, Func<T, T, bool> isSame) where TKey : notnull
{
    public Dictionary<TKey, Queue<T>> Queues { get; } = queues;

    /// <summary>Remembers a thing as used up. Returns false if it was known already.</summary>
    /// <param name="refill">Called for each thing that comes back.</param>
    public bool Add(TKey kind, T gone, int limit, Action<T> refill)
    {
        if (!Queues.TryGetValue(kind, out var queue))
            Queues.Add(kind, queue = new());
        foreach (var known in queue)
            if (isSame(known, gone))
                return false;
        queue.Enqueue(gone);
        while (queue.Count > Math.Max(limit, 0))
            refill(queue.Dequeue());
        return true;
    }
}
