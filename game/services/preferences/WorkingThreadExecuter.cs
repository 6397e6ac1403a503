using System.Collections.Concurrent;

namespace Drelan.Kesh.Global.Preferences;

/// <summary>Runs actions one after the other on its own thread, in the order they were added.</summary>
internal sealed class WorkingThreadExecuter : IDisposable
{
    private readonly BlockingCollection<Action> actions = [];
    private readonly Thread workingThread;

    public WorkingThreadExecuter()
    {
        workingThread = new(Work) { Name = "Saves", IsBackground = true };
        workingThread.Start();
    }

    public void Run(Action action) => actions.Add(action);

    /// <summary>Waits until all actions that were added so far have run.</summary>
    public void Finish()
    {
        using var done = new ManualResetEventSlim();
        Run(done.Set);
        done.Wait();
    }

    public void Dispose()
    {
        actions.CompleteAdding();
        workingThread.Join();
        actions.Dispose();
    }

    private void Work()
    {
        foreach (var action in actions.GetConsumingEnumerable())
            action();
    }
}
