using System.Collections.Concurrent;

namespace Drelan.Engine;

/// <summary>
/// Runs work on other threads and passes the results to the game between two frames. If <see cref="EngineOptions.WaitsForWork"/> is set,
/// the next frame waits for all running work, so that the outcome never depends on the machine's speed.
/// </summary>
public sealed class BackgroundWork
{
    private readonly GameEngine engine;
    private readonly ConcurrentQueue<Action> finished = new();
    private int running;

    internal BackgroundWork(GameEngine engine) => this.engine = engine;

    /// <summary>Whether any work is still running or its result not yet passed to the game.</summary>
    public bool IsBusy => Volatile.Read(ref running) > 0 || !finished.IsEmpty;

    /// <summary>Whether any work is still running on another thread.</summary>
    public bool IsRunning => Volatile.Read(ref running) > 0;

    /// <summary>
    /// Runs <paramref name="work"/> on a thread of the pool, then passes its result to <paramref name="then"/> on the main thread. If the
    /// work throws, that is logged and <paramref name="then"/> is not called.
    /// </summary>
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
        // A result may start new work: that is left for the next frame.
        for (var left = finished.Count; left > 0 && finished.TryDequeue(out var then); left--)
            engine.Log.Guard(null, then);
    }
}
