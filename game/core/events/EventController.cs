using Drelan.Kesh.Global.LoadScene;

namespace Drelan.Kesh.Common.EventController;

/// <summary>
/// The bus of one event family. The service that publishes the family owns it and raises on it; all calls are for the
/// game's own thread.
/// </summary>
/// <typeparam name="T">The family's marker.</typeparam>
/// <typeparam name="TS">What its listeners are told.</typeparam>
public sealed class EventController<T, TS> : IEventController<T, TS>
    where T : BaseEvent
    where TS : struct
{
    private readonly ILoadSceneManager? loadSceneManager;
    private readonly Dictionary<Type, Listeners> allEvents = [];
    private readonly UnloadLink unloadLink;

    /// <param name="autoUnloadSceneEvents">
    /// Whether to forget the listeners of <see cref="EventContextType.Scene"/> when a scene unloads. The loader must have started.
    /// </param>
    public EventController(ILoadSceneManager? loadSceneManager, bool autoUnloadSceneEvents)
    {
        this.loadSceneManager = loadSceneManager;
        unloadLink = new(this);
        if (autoUnloadSceneEvents)
            SubscribeOnSceneUnload();
    }

    /// <summary>Does what the constructor does when asked to; for the loader's own bus, which it can't use before it is there.</summary>
    public void SubscribeOnSceneUnload()
    {
        if (loadSceneManager is null)
            throw new InvalidOperationException("A bus that follows the unloading of scenes needs the scene loader.");
        loadSceneManager.AddListener<UnloadSceneEvent>(unloadLink.OnSceneUnload, EventContextType.Global);
    }

    public void AddListener<TA>(Action<TS> action, EventContextType eventContextType) where TA : T
    {
        if (!allEvents.TryGetValue(typeof(TA), out var listeners))
            allEvents.Add(typeof(TA), listeners = new());
        var list = listeners.Of(eventContextType);
        if (!list.Contains(action))
            list.Add(action);
    }

    public void RemoveListener<TR>(Action<TS> action, EventContextType eventContextType) where TR : T
    {
        if (allEvents.TryGetValue(typeof(TR), out var listeners))
            listeners.Of(eventContextType).Remove(action);
    }

    /// <summary>
    /// Calls the listeners of exactly that marker, at once: those of the scene first, and the newest first. What one of them
    /// throws ends the raise and reaches the caller.
    /// </summary>
    public void RaiseEvent<TR>(TS eventParametrs) where TR : T
    {
        if (!allEvents.TryGetValue(typeof(TR), out var listeners))
            return;
        Call(listeners.Scene, eventParametrs);
        Call(listeners.Global, eventParametrs);
    }

    private static void Call(List<Action<TS>> listeners, TS eventParametrs)
    {
        // The count is read afresh: a listener may add others and remove any.
        for (var i = listeners.Count - 1; i >= 0 && listeners.Count > 0; i--)
        {
            i = Math.Min(i, listeners.Count - 1);
            listeners[i]?.Invoke(eventParametrs);
        }
    }

    private void OnSceneUnload()
    {
        foreach (var listeners in allEvents.Values)
            listeners.Scene.Clear();
    }

    private sealed class Listeners
    {
        public List<Action<TS>> Scene { get; } = [];

        public List<Action<TS>> Global { get; } = [];

        public List<Action<TS>> Of(EventContextType context) => context == EventContextType.Scene ? Scene : Global;
    }

    /// <summary>
    /// What the loader knows of the bus. The loader outlives most buses: it must neither keep them nor gather links to those
    /// that are gone.
    /// </summary>
    private sealed class UnloadLink(EventController<T, TS> bus)
    {
        private readonly WeakReference<EventController<T, TS>> bus = new(bus);
        private readonly ILoadSceneManager? loadSceneManager = bus.loadSceneManager;

        public void OnSceneUnload(SceneEventParametrs eventParametrs)
        {
            if (bus.TryGetTarget(out var target))
                target.OnSceneUnload();
            else
                loadSceneManager?.RemoveListener<UnloadSceneEvent>(OnSceneUnload, EventContextType.Global);
        }
    }
}
