namespace Drelan.Rooms.Udp;

/// <summary>Work that takes long, done in order on other threads, so that nobody else waits for it.</summary>
internal sealed class InTurn
{
    private readonly Queue<Action> work = new();

    /// <summary>What is not done yet. While there is some, whatever has to come after it has to wait here too.</summary>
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
