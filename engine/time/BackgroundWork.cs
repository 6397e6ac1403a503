using System.Collections.Concurrent;

namespace Drelan.Engine;

/// <summary>
/// Work off the main thread whose outcome the game takes over between two frames. A game stepped by hand waits for it at the
/// next frame, so that what happens in which frame never depends on the machine.
/// </summary>
public sealed class BackgroundWork
{
    private readonly GameEngine engine;
    private readonly ConcurrentQueue<Action> finished = new();
    private int running;

    internal BackgroundWork(GameEngine engine) => this.engine = engine;

    /// <summary>Whether any work has not been handed over yet.</summary>
    public bool IsBusy => Volatile.Read(ref running) > 0 || !finished.IsEmpty;

    /// <summary>Whether any of it is still at work on its thread.</summary>
    public bool IsRunning => Volatile.Read(ref running) > 0;

    /// <summary>Runs the work on a thread of the pool and then, on the main thread, what follows from it.</summary>
    public void Run<T>(Func<T> work, Action<T> then)
    {
        Interlocked.Increment(ref running);
        Task.Run(() =>
        {
            try
            {
                var result = work();
                finished.Enqueue(() => then(result));
            }
            catch (Exception exception)
            {
                engine.Log.Fault(null, exception);
            }
            finally
            {
                Interlocked.Decrement(ref running);
            }
        });
    }

    internal void HandOver()
    {
        if (engine.Options.WaitsForWork && IsBusy)
            SpinWait.SpinUntil(() => Volatile.Read(ref running) == 0);
        // What follows may begin new work; that is for the next frame.
        for (var left = finished.Count; left > 0 && finished.TryDequeue(out var then); left--)
            engine.Log.Guard(null, then);
    }
}
