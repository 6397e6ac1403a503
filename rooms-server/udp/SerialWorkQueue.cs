namespace Drelan.Rooms.Udp;

/// <summary>Does slow work in order on other threads, so that other players don't wait for it.</summary>
internal sealed class SerialWorkQueue
{
    private readonly Queue<Action> work = new();

    /// <summary>
    /// How many actions are not finished yet. While there are any, everything that has to come after them must be added here too.
    /// </summary>
    public int Count
    {
        get
        {
            lock (work)
                return work.Count;
        }
    }

    public void Add(Action action)
    {
        lock (work)
        {
            work.Enqueue(action);
            if (work.Count == 1)
                Task.Run(Work);
        }
    }

    private void Work()
    {
        for (var isMore = true; isMore;)
        {
            Action next;
            lock (work)
                next = work.Peek();
            next();
            lock (work)
            {
                work.Dequeue();
                isMore = work.Count > 0;
            }
        }
    }
}
