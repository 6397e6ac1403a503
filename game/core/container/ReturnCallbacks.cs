namespace Drelan.Bindwell.Core;

/// <summary>Callbacks that run once, when a pooled object returns to its pool.</summary>
internal sealed class ReturnCallbacks<T>
{
    private readonly List<T> callbacks = [];

    public void Add(T callback)
    {
        if (!callbacks.Contains(callback))
            callbacks.Add(callback);
    }

    /// <summary>Runs and removes all callbacks, the newest first. If one throws, the error is logged and the others still run.</summary>
    public void Run(SceneObject pooled, Action<SceneObject, T> call)
    {
        for (var i = callbacks.Count - 1; i >= 0; i--)
            try
            {
                call(pooled, callbacks[i]);
            }
            catch (Exception exception)
            {
                pooled.Engine.Log.Warning($"A callback for the return of '{pooled}' failed: {exception}");
            }
        callbacks.Clear();
    }
}
