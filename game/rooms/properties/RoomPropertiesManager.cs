using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Global.LoadScene;
using Drelan.Kesh.Global.Network;

namespace Drelan.Kesh.Mission.RoomPropertiesManager;

[Singleton]
[PostResolveDependency(typeof(ILoadSceneManager))]
public sealed class RoomPropertiesManager : Component, IRoomPropertiesManager, IPostResolved, IInRoomTarget
{
    [Inject] private readonly ILoadSceneManager loadSceneManager = null!;

    private readonly Dictionary<string, object?> propertiesToSend = [];
    private EventController<OnRoomPropertiesUpdateEvent, OnRoomPropertiesUpdateEventParameters>? eventController;

    private Room? Room => Engine.Rooms.CurrentRoom;

    public void PostResolved()
    {
        NetworkTypes.Register(Engine.Rooms);
        Engine.Rooms.AddTarget(this);
        eventController = new(loadSceneManager, autoUnloadSceneEvents: true);
        loadSceneManager.AddListener<UnloadSceneEvent>(OnSceneUnloaded, EventContextType.Global);
    }

    public void SetProperty<T>(string key, T value, bool safe)
    {
        if (string.IsNullOrEmpty(key))
            Engine.Log.Error($"RoomPropertiesManager: Property set error. Key: {key}, Value: {value}", this);
        else if (Room is not { } room)
            Enqueue(key, value);
        else if (safe)
            SetSafely(room, key, value);
        else
            Engine.Rooms.SetRoom([new(key, value)]);
    }

    public void SetAllProperty<T>(IDictionary<string, T> values, bool safe)
    {
        if (values is null)
        {
            Engine.Log.Error("RoomPropertiesManager: Property set all error. Null values.", this);
            return;
        }
        foreach (var (key, value) in values)
            if (key.Length == 0)
            {
                Engine.Log.Error($"RoomPropertiesManager: Property set all error. Key: {key}, Value: {value}", this);
                return;
            }
        if (Room is not { } room)
            foreach (var (key, value) in values)
                Enqueue(key, value);
        else if (safe)
            foreach (var (key, value) in values)
                SetSafely(room, key, value);
        else
            Engine.Rooms.SetRoom(values.Select(pair => new KeyValuePair<string, object?>(pair.Key, pair.Value)));
    }

    public void SetCustomPlayerPropertySafe(int actorNum, string key, object? newValue)
    {
        if (Room is not null && Engine.Rooms.Players.TryGetValue(actorNum, out var player) && !Holds(player.Properties, key, newValue))
            Engine.Rooms.SetPlayer(actorNum, [new(key, newValue)], safe: true);
    }

    public T? GetProperty<T>(string key)
    {
        if (Room is not { } room || !room.Properties.TryGetValue(key, out var value))
            propertiesToSend.TryGetValue(key, out value);
        if (value is T or null)
            return (T?)(value ?? default(T));
        // Another player may have written a value of any type.
        Engine.Log.Error($"The room's '{key}' is a {value.GetType().Name}, not a {typeof(T).Name}.", this);
        return default;
    }

    public IReadOnlyDictionary<string, object?> GetProperties() =>
        Room?.Properties ?? throw new InvalidOperationException("There is no room. Ask for its properties only inside one.");

    public void AddListener<TA>(Action<OnRoomPropertiesUpdateEventParameters> action, EventContextType eventContextType)
        where TA : OnRoomPropertiesUpdateEvent => eventController!.AddListener<TA>(action, eventContextType);

    public void RemoveListener<TR>(Action<OnRoomPropertiesUpdateEventParameters> action, EventContextType eventContextType)
        where TR : OnRoomPropertiesUpdateEvent => eventController?.RemoveListener<TR>(action, eventContextType);

    public void OnRoomPropertiesChanged(IReadOnlyDictionary<string, object?> changed) =>
        eventController!.RaiseEvent<OnRoomPropertiesUpdateEvent>(new(changed));

    protected override void OnUpdate()
    {
        if (propertiesToSend.Count == 0 || Room is null)
            return;
        var waiting = propertiesToSend.ToArray();
        propertiesToSend.Clear();
        Engine.Rooms.SetRoom(waiting);
    }

    protected override void OnDestroyed()
    {
        Engine.Rooms.RemoveTarget(this);
        loadSceneManager?.RemoveListener<UnloadSceneEvent>(OnSceneUnloaded, EventContextType.Global);
    }

    private static bool Holds(PropertyTable table, string key, object? value) =>
        table.TryGetValue(key, out var held) && Equals(held, value);

    private void SetSafely(Room room, string key, object? value)
    {
        if (!Holds(room.Properties, key, value))
            Engine.Rooms.SetRoom([new(key, value)], safe: true);
    }

    private void Enqueue(string key, object? value)
    {
        if (value is null)
            propertiesToSend.Remove(key);
        else
            propertiesToSend[key] = value;
    }

    /// <summary>
    /// Drops entries that were written at the end of a game, after its room had been left. They must not reach the next room.
    /// </summary>
    private void OnSceneUnloaded(SceneEventParametrs parameters)
    {
        if (parameters.Info.IsGameScene)
            propertiesToSend.Clear();
    }
}
