namespace Drelan.Kesh.Mission.Sources;

/// <summary>
/// What is gone, by kind and in the order in which it went. Once more of a kind are gone than may be, those that went first
/// come back: there is no clock in it.
/// </summary>
/// <param name="queues">The saved form. It is changed in place.</param>
/// <param name="isSame">Tells a thing that is known to be gone already.</param>
internal sealed class RefillQueue<TKey, T>(Dictionary<TKey, Queue<T>> queues, Func<T, T, bool> isSame) where TKey : notnull
{
    public Dictionary<TKey, Queue<T>> Queues { get; } = queues;

    /// <summary>Notes something as gone. False when it was known.</summary>
    /// <param name="refill">Brings one back.</param>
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
