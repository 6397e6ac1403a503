/*
 * Publishes the local player's properties to the room and tells listeners about changes to the
 * properties of all players. A plain write is announced at once and its later answer from the room
 * is swallowed, while a safe write is announced when the room reports it. Two stores bridge the
 * gaps: propertiesToSend holds writes made outside a room, and cachedProperties holds changes of
 * players without an avatar. OnUpdate empties both as soon as it can. PostResolved has to run
 * before listeners are added or events raised.
 */
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Global.LoadScene;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.Kesh.Mission.RoomPropertiesManager;

namespace Drelan.Kesh.Mission.PlayerPropertiesManager;

[Singleton]
[PostResolveDependency(typeof(ILoadSceneManager))]
public sealed class PlayerPropertiesManager : Component, IPlayerPropertiesManager, IPostResolved, IInRoomTarget
{
    [Inject] private readonly ILoadSceneManager loadSceneManager = null!;
    [Inject] private readonly IPlayersIdManager playersIdManager = null!;
    [Inject] private readonly IRoomPropertiesManager roomPropertiesManager = null!;

    private readonly Dictionary<string, object?> propertiesToSend = [];

    // The keys of the writes by SetProperty that the room has yet to answer, one for each write. The listeners already know their values.
    private readonly List<string> unanswered = [];

    // Changes of players who have no avatar yet. Their events are raised as soon as the avatar exists.
    private readonly Dictionary<RoomPlayer, Dictionary<string, object?>> cachedProperties = [];
    /// <summary>
    /// Null until PostResolved. RemoveListener tolerates that, but AddListener doesn't.
    /// </summary>
    private EventController<OnPlayerPropertiesUpdateEvent, OnPlayerPropertiesUpdateEventParameters>? eventController;

    public void PostResolved()
    {
        eventController = new(loadSceneManager, autoUnloadSceneEvents: true);
        Engine.Rooms.AddTarget(this);
    }

    public void AddListener<TA>(Action<OnPlayerPropertiesUpdateEventParameters> action, EventContextType eventContextType)
        where TA : OnPlayerPropertiesUpdateEvent => eventController!.AddListener<TA>(action, eventContextType);

    public void RemoveListener<TR>(Action<OnPlayerPropertiesUpdateEventParameters> action, EventContextType eventContextType)
        where TR : OnPlayerPropertiesUpdateEvent => eventController?.RemoveListener<TR>(action, eventContextType);

    public void SetProperty<T>(string key, T value)
    {
        if (!IsSound(key, value))
            return;
        if (!Engine.Rooms.InRoom)
        {
            // A later write to the same key replaces the earlier one, so just the last value is
            // sent. Listeners hear of it when the room answers, since the key isn't noted in
            // unanswered.
            propertiesToSend[key] = value;
            return;
        }
        var player = Engine.Rooms.LocalPlayer;
        // Noted before sending, so that the answer is recognised however soon it comes.
        unanswered.Add(key);
        Engine.Rooms.SetPlayer(player.ActorNumber, [new(key, value)]);
        // The answer of a distant server comes too late: if the avatar got a new weapon only then, a blow would break off.
        Engine.Log.Guard(this, () => Tell(player, new Dictionary<string, object?> { [key] = value }));
    }

    public void SetPropertySafe<T>(string key, T value)
    {
        if (!IsSound(key, value))
            return;
        // The room may refuse this write, so nothing is announced here and the key stays out of
        // unanswered. Listeners learn the value through OnPlayerPropertiesChanged.
        if (Engine.Rooms.InRoom)
            roomPropertiesManager.SetCustomPlayerPropertySafe(Engine.Rooms.LocalPlayer.ActorNumber, key, value);
        else
            propertiesToSend[key] = value;
    }

    public T? GetProperty<T>(Guid playerId, string key) where T : class
    {
        var player = playersIdManager.GetPlayerInstance(playerId)?.NetworkObject.Controller;
        // A value of another type than T also gives null.
        return player is not null && player.Properties.TryGetValue(key, out var value) ? value as T : null;
    }

    public void OnPlayerPropertiesChanged(RoomPlayer player, IReadOnlyDictionary<string, object?> changed)
    {
        // Each answer uses up one entry of its key. After two calls of SetProperty for one key,
        // two answers are swallowed and a third change gets through. The filter alters the list as
        // it runs, so it must be evaluated exactly once, which ToDictionary ensures.
        var news = player.IsLocal ? changed.Where(property => !unanswered.Remove(property.Key)).ToDictionary() : changed;
        if (news.Count > 0)
            Tell(player, news);
    }

    protected override void OnUpdate()
    {
        if (propertiesToSend.Count > 0 && Engine.Rooms.InRoom)
        {
            // Copied first, as Clear would otherwise empty what is about to be sent.
            var waiting = propertiesToSend.ToArray();
            propertiesToSend.Clear();
            Engine.Rooms.SetPlayer(Engine.Rooms.LocalPlayer.ActorNumber, waiting);
        }
        if (cachedProperties.Count == 0)
            return;
        // Loops over a copy because entries are removed on the way, and listeners may cause new
        // ones to be added.
        foreach (var (player, properties) in cachedProperties.ToArray())
            if (playersIdManager.GetPlayerInstance(player) is { } avatar)
            {
                // Removed before the event, so that a listener who sets another property has it
                // announced directly instead of added to the changes just being delivered.
                cachedProperties.Remove(player);
                eventController!.RaiseEvent<OnPlayerPropertiesUpdateEvent>(new(avatar.PlayerId, properties));
            }
    }

    protected override void OnDestroyed() => Engine.Rooms.RemoveTarget(this);

    private void Tell(RoomPlayer player, IReadOnlyDictionary<string, object?> changed)
    {
        // If earlier changes still wait, this one joins them. Otherwise, they would overwrite it later.
        if (!cachedProperties.ContainsKey(player) && playersIdManager.GetPlayerInstance(player) is { } avatar)
        {
            eventController!.RaiseEvent<OnPlayerPropertiesUpdateEvent>(new(avatar.PlayerId, changed));
            return;
        }
        if (!cachedProperties.TryGetValue(player, out var cached))
            cachedProperties.Add(player, cached = []);
        // Merges by key: if a=1 waits and a=2, b=3 arrive, one event later carries a=2, b=3.
        foreach (var (key, value) in changed)
            cached[key] = value;
    }

    private bool IsSound<T>(string key, T value)
    {
        if (!string.IsNullOrEmpty(key) && value is not null)
            return true;
        Engine.Log.Error($"PlayerPropertiesManager: Property set error. Key: {key}, Value: {value}", this);
        return false;
    }
}
