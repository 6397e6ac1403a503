namespace Drelan.Kesh.Mission.Sources;

/// <summary>
/// Remembers things that were used up, in the order in which this happened. If more of a kind are used up than allowed, the first ones of
/// this kind come back. Time plays no role.
/// </summary>
/// <param name="queues">The saved data, which is changed in place. Several kinds may share a queue.</param>
/// <param name="kindOf">Returns the kind of a thing. Each kind has a limit of its own.</param>
/// <param name="isSame">Whether two records are about the same thing.</param>
internal sealed class RefillQueue<TKey, T>(Dictionary<TKey, Queue<T>> queues, Func<T, string> kindOf, Func<T, T, bool> isSame)
    where TKey : notnull
{
    public Dictionary<TKey, Queue<T>> Queues { get; } = queues;

    /// <summary>Remembers a thing as used up. Returns false if it was known already.</summary>
    /// <param name="key">The queue to which the thing's kind belongs.</param>
    /// <param name="limit">How many things of this kind may be used up at once.</param>
    /// <param name="refill">Called for each thing that comes back.</param>
    public bool Add(TKey key, T gone, int limit, Action<T> refill)
    {
        var queue = Queues.GetValueOrDefault(key) ?? new();
        if (queue.Any(known => isSame(known, gone)))
            return false;
        queue.Enqueue(gone);
        T[] back = [.. queue.Where(other => kindOf(other) == kindOf(gone)).SkipLast(limit)];
        Queues[key] = new(queue.Except(back));
        foreach (var oldest in back)
            refill(oldest);
        return true;
    }
}
