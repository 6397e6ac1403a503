namespace Drelan.Bindwell.Core;

/// <summary>What waits for one pooled object to go back, once.</summary>
internal sealed class ReturnCallbacks<T>
{
    private readonly List<T> callbacks = [];

    public void Add(T callback)
    {
        if (!callbacks.Contains(callback))
            callbacks.Add(callback);
    }

    /// <summary>Calls them, the newest first. One that fails does not keep the object from going back.</summary>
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
