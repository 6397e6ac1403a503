using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Global.Network;
using Drelan.Kesh.Global.Preferences;

namespace Drelan.Kesh.Mission.RoomPropertiesManager;

/// <summary>
/// A set of records that all players of a room share, each under an id of its own. The room's reports drive the owner's
/// callbacks on every client; changes that must not race are requests to the host. The host publishes its saved world when it
/// starts, the others replay what the room holds.
/// </summary>
/// <remarks>
/// Made by its owner in the start hook and then injected. In an offline game the first callbacks come inside the injection, so
/// the owner's field has to be set before.
/// </remarks>
/// <param name="preferencePrefix">Key of the copy that every client keeps; none keeps none.</param>
/// <param name="cloudPrefix">Key of the hosted world's copy; for the host only.</param>
public sealed class RoomPropertiesMultySync<T>(
    IRoomPropertiesSynchronizer<T> synchronizer, string propertyPrefix, string? preferencePrefix, string? cloudPrefix)
    : IPostInject, IRoomEventTarget, IRoomTarget, IConnectionTarget
    where T : class, IHaveId<string>, ISyncEntity
{
    private const byte SyncCode = NetworkEventCodes.RoomPropertiesSync;

    [Inject] private readonly SceneContext context = null!;
    [Inject] private readonly IRoomPropertiesManager roomPropertiesManager = null!;
    [Inject] private readonly ICloudPreferenceManager cloudPreferenceManager = null!;
    [Inject] private readonly IPreferenceManager preferenceManager = null!;

    private readonly Dictionary<string, T> syncCache = [];
    private readonly Dictionary<string, T> localCache = [];

    /// <summary>What the owner was last told, and the ids of which it has yet to hear.</summary>
    private readonly Dictionary<string, T> told = [];
    private readonly HashSet<string> untold = [];

    private readonly Dictionary<string, Action<bool>?> clientResponseHandlers = [];
    private readonly IRoomsClient rooms = GameEngine.Current.Rooms;
    private SavedCollection<T> saved = null!;
    private bool isHosted;

    public void PostInject()
    {
        saved = new(preferenceManager, cloudPreferenceManager, preferencePrefix, cloudPrefix);
        roomPropertiesManager.AddListener<OnRoomPropertiesUpdateEvent>(RoomPropertiesUpdateEvent, EventContextType.Scene);
        isHosted = rooms.IsMaster;
        if (isHosted)
        {
            var loaded = saved.Load();
            foreach (var element in loaded.Values)
                Inject(element);
            SetAll(loaded, false);
        }
        else if (rooms.InRoom)
            Receive(roomPropertiesManager.GetProperties());
        rooms.AddTarget(this);
    }

    /// <summary>What the host believes, its own latest writes included; on other clients, what the room has confirmed.</summary>
    public IReadOnlyDictionary<string, T> GetCache() => rooms.IsMaster ? localCache : syncCache;

    /// <summary>What the room has confirmed and, before it has, what this client has written.</summary>
    public IReadOnlyDictionary<string, T> GetLocalCache() => localCache;

    /// <param name="safe">See <see cref="IRoomPropertiesManager.SetProperty{T}"/>.</param>
    public void Set(string id, T? value, bool safe)
    {
        SetLocally(id, value);
        roomPropertiesManager.SetProperty(propertyPrefix + id, value, safe);
    }

    /// <summary>Writes all of them in one message.</summary>
    public void SetAll(IEnumerable<KeyValuePair<string, T>> values, bool safe) =>
        SetAllOrRemove(values.ToDictionary(pair => pair.Key, T? (pair) => pair.Value), safe);

    public void Add(T value, bool safe) => Set(value.GetId(), value, safe);

    public void Update(T value, bool safe) => Set(value.GetId(), value, safe);

    public void Remove(string id, bool safe) => Set(id, null, safe);

    public void AddAll(IEnumerable<T> values, bool safe) =>
        SetAllOrRemove(values.ToDictionary(value => value.GetId(), T? (value) => value), safe);

    public void UpdateAll(IEnumerable<T> values, bool safe) => AddAll(values, safe);

    public void RemoveAll(IEnumerable<string> ids, bool safe) => SetAllOrRemove(ids.ToDictionary(id => id, T? (_) => null), safe);

    /// <summary>
    /// Asks the host for a change that others may want too: it holds only if the host still has what is expected. The answer
    /// never comes when the host is lost.
    /// </summary>
    public void ConcurrentChange(T[] expectedState, T[] requestedState, Action<bool>? responseHandler)
    {
        var requestId = Guid.NewGuid().ToString();
        clientResponseHandlers[requestId] = responseHandler;
        if (rooms.Master is { } master)
            rooms.RaiseTo(SyncCode, new object?[] { propertyPrefix, true, requestId, expectedState, requestedState }, master.ActorNumber);
    }

    /// <summary>Applies requested elements on the host: removes the void ones, adds or updates the others.</summary>
    public void DefaultExecuteRequest(T[] ts)
    {
        foreach (var element in ts)
            if (element.IsVoid())
                Remove(element.GetId(), false);
            else
                Update(element, false);
    }

    public void OnEvent(RoomEvent raised)
    {
        if (!synchronizer.IsAlive())
        {
            rooms.RemoveTarget(this);
            return;
        }
        if (raised.Code != SyncCode || raised.Content is not object?[] { Length: >= 4 } content || !propertyPrefix.Equals(content[0]))
            return;
        if (content is [_, true, string asked, var expected, var requested])
            AnswerRequest(raised.Sender, asked, expected as T[], requested as T[]);
        else if (content is [_, false, string answered, bool accepted] && raised.SentByHost
            && clientResponseHandlers.Remove(answered, out var handler))
            handler?.Invoke(accepted);
    }

    public void OnLeftRoom() => KeepLastWrites();

    public void OnDisconnected(DisconnectCause cause) => KeepLastWrites();

    /// <summary>What the host did in its last moments was never confirmed, and belongs to its world all the same.</summary>
    private void KeepLastWrites()
    {
        if (isHosted && synchronizer.IsAlive())
            saved.Save(localCache, asHost: true);
    }

    private void AnswerRequest(int sender, string requestId, T[]? expected, T[]? requested)
    {
        if (!rooms.IsMaster)
            return;
        var log = GameEngine.Current.Log;
        var accepted = IsWhole(expected) && IsWhole(requested);
        if (accepted)
        {
            foreach (var element in (expected ?? []).Concat(requested ?? []))
                Inject(element);
            // Whoever asks gets an answer, also when the owner has a fault.
            accepted = log.Guard(synchronizer, () => accepted = synchronizer.CheckConcurrentRequest(expected)) && accepted;
        }
        if (accepted)
            log.Guard(synchronizer, () => synchronizer.ExecuteConcurrentRequest(requested ?? []));
        rooms.RaiseTo(SyncCode, new object?[] { propertyPrefix, false, requestId, accepted }, sender);
    }

    /// <summary>Owners may rely on getting neither gaps nor elements without an id.</summary>
    private static bool IsWhole(T[]? elements) => elements is null || Array.TrueForAll(elements, element => element?.GetId() is not null);

    private void RoomPropertiesUpdateEvent(OnRoomPropertiesUpdateEventParameters parameters) => Receive(parameters.properties);

    private void Receive(IReadOnlyDictionary<string, object?> properties)
    {
        // A copy: callbacks may write, and the table is the live one when a client starts.
        var changed = new List<(string Id, T? Value)>();
        foreach (var (key, value) in properties)
            if (key.StartsWith(propertyPrefix, StringComparison.Ordinal) && key[propertyPrefix.Length..] is var id
                && (value is null || (value is T record && record.GetId() == id)))
                changed.Add((id, (T?)value));
        if (changed.Count == 0)
            return;
        // All of it holds before the owner hears of any: what a callback writes is newer than the whole report.
        foreach (var (id, value) in changed)
        {
            Inject(value);
            Put(syncCache, id, value);
            untold.Add(id);
        }
        saved.Save(syncCache, asHost: rooms.IsMaster);
        foreach (var (id, _) in changed)
            Tell(id);
    }

    private void Tell(string id)
    {
        if (!untold.Remove(id))
            return;
        var (old, value) = (told.GetValueOrDefault(id), syncCache.GetValueOrDefault(id));
        Put(told, id, value);
        if (old is null && value is null)
            return;
        GameEngine.Current.Log.Guard(synchronizer, () => Tell(old, value));
        // A newer write of this client is still on its way round, and this client goes by it already.
        if (!rooms.IsOwnWritePending(propertyPrefix + id))
            SetLocally(id, syncCache.GetValueOrDefault(id));
    }

    private void Tell(T? old, T? value)
    {
        if (old is null)
            synchronizer.PostConstruct(value!);
        else if (value is null)
            synchronizer.PreDestroy(old);
        else
            synchronizer.UpdateExists(old, value);
    }

    private void SetAllOrRemove(Dictionary<string, T?> values, bool safe)
    {
        if (values.Count == 0)
            return;
        foreach (var (id, value) in values)
            SetLocally(id, value);
        roomPropertiesManager.SetAllProperty(values.ToDictionary(pair => propertyPrefix + pair.Key, pair => pair.Value), safe);
    }

    private void SetLocally(string id, T? value) => Put(localCache, id, value);

    private static void Put(Dictionary<string, T> cache, string id, T? value)
    {
        if (value is null)
            cache.Remove(id);
        else
            cache[id] = value;
    }

    private void Inject(T? element)
    {
        if (element is ISubBean)
            context.InjectDependenciesTo(element);
    }
}
