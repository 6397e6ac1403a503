using Drelan.Kesh.Global.LoadScene;

namespace Drelan.Kesh.Common.EventController;

/// <summary>
/// The event bus of one event family. The service that publishes the events owns the bus and raises them. Call it on the game's
/// main thread only.
/// </summary>
/// <typeparam name="T">The base marker of the event family.</typeparam>
/// <typeparam name="TS">The parameters that listeners receive.</typeparam>
public sealed class EventController<T, TS> : IEventController<T, TS>
    where T : BaseEvent
    where TS : struct
{
    private readonly ILoadSceneManager? loadSceneManager;
    private readonly Dictionary<Type, Listeners> allEvents = [];
    private readonly UnloadLink unloadLink;

    /// <param name="autoUnloadSceneEvents">
    /// Whether to remove the listeners of <see cref="EventContextType.Scene"/> when a scene is unloaded. The scene loader must have
    /// started.
    /// </param>
    public EventController(ILoadSceneManager? loadSceneManager, bool autoUnloadSceneEvents)
    {
        this.loadSceneManager = loadSceneManager;
        unloadLink = new(this);
        if (autoUnloadSceneEvents)
            SubscribeOnSceneUnload();
    }

    /// <summary>
    /// Starts removing the listeners of <see cref="EventContextType.Scene"/> whenever a scene is unloaded. Only for the scene
    /// loader's own bus: the loader can't be listened to before that bus exists. All others set the constructor's parameter.
    /// </summary>
    public void SubscribeOnSceneUnload()
    {
        if (loadSceneManager is null)
            throw new InvalidOperationException("An event bus that removes listeners of unloaded scenes needs the scene loader.");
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
    /// Calls the listeners of exactly this marker at once: those of the scene before the global ones, the newest first. If one
    /// throws, the others are not called and the exception reaches the caller.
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
        // Listeners may add or remove listeners while they run: read the count anew each time.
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
    /// The listener that a bus registers with the scene loader. The loader outlives most buses, so the link holds its bus weakly
    /// and removes itself once the bus is gone.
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
