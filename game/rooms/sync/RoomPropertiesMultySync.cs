using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Global.Preferences;

namespace Drelan.Kesh.Mission.RoomPropertiesManager;

/// <summary>
/// A collection of records that all players of a room share, each under its own id. The owner's callbacks run on every client when the room
/// reports changes. Changes that several players may want at once are requests to the host. At the start, the host publishes its saved
/// records, and guests read those of the room.
/// </summary>
public sealed class RoomPropertiesMultySync<T> : IPostInject, IRoomEventTarget where T : class, IHaveId<string>, ISyncEntity
{
    /// <summary>How many records a guest's request can expect, and how many it can change.</summary>
    public const int MostRequested = 64;

    /// <summary>
    /// The most characters that an id can have. The room refuses much longer keys, with everything that is written together with them.
    /// </summary>
    internal const int LongestId = 80;

    [Inject] private readonly SceneContext context = null!;
    [Inject] private readonly IRoomPropertiesManager roomPropertiesManager = null!;
    [Inject] private readonly ICloudPreferenceManager cloudPreferenceManager = null!;
    [Inject] private readonly IPreferenceManager preferenceManager = null!;

    private readonly Dictionary<string, T> syncCache = [];
    private readonly Dictionary<string, T> localCache = [];

    /// <summary>The records with changes that the owner has not been told of yet, as he knows them. Null for new ones.</summary>
    private readonly Dictionary<string, T?> untold = [];

    /// <summary>Ids of the saved records that the owner knows before the room has confirmed them.</summary>
    private readonly HashSet<string> unconfirmed = [];

    private readonly IRoomPropertiesSynchronizer<T> synchronizer;
    private readonly string propertyPrefix;
    private readonly string? preferencePrefix, cloudPrefix;
    private readonly GuestLimits<T> limits;
    private readonly IRoomsClient rooms = GameEngine.Current.Rooms;
    private SavedCollection<T> saved = null!;
    private HostRequests requests = null!;

    /// <summary>Whether this is the player's own world, which he saves and in which he decides.</summary>
    private bool isHosted;

    private RoomPropertiesMultySync(
        IRoomPropertiesSynchronizer<T> synchronizer, string propertyPrefix, string? preferencePrefix, string? cloudPrefix) =>
        (this.synchronizer, this.propertyPrefix, this.preferencePrefix, this.cloudPrefix, limits) =
        (synchronizer, propertyPrefix, preferencePrefix, cloudPrefix, new(localCache, synchronizer));

    /// <summary>
    /// Creates a collection, stores it in the owner's field, and starts it. Called in the owner's start hook. The owner's first callbacks
    /// run inside this call and can use the field already, which is why this is the only way to create a collection. Call
    /// <see cref="Stop"/> when the owner is destroyed.
    /// </summary>
    /// <param name="field">The owner's field for the collection.</param>
    /// <param name="preferencePrefix">Key of the copy that every client saves; null to save none.</param>
    /// <param name="cloudPrefix">Key under which the host saves the collection with his world; null to save none. Guests ignore it.</param>
    public static void Start(
        out RoomPropertiesMultySync<T> field, SceneContext context, IRoomPropertiesSynchronizer<T> owner,
        string propertyPrefix, string? preferencePrefix, string? cloudPrefix)
    {
        field = new(owner, propertyPrefix, preferencePrefix, cloudPrefix);
        context.InjectDependenciesTo(field);
    }

    public void PostInject()
    {
        requests = context.InjectDependenciesTo(new HostRequests(propertyPrefix, synchronizer, Decide));
        isHosted = requests.IsHosted;
        saved = new(preferenceManager, cloudPreferenceManager, preferencePrefix, isHosted ? cloudPrefix : null);
        roomPropertiesManager.AddListener<OnRoomPropertiesUpdateEvent>(RoomPropertiesUpdateEvent, EventContextType.Scene);
        if (isHosted)
            Open(saved.Load(IsUsable));
        else if (rooms.InRoom)
            Receive(roomPropertiesManager.GetProperties());
        rooms.AddTarget(this);
    }

    /// <summary>On the host, all records, including the latest writes. On other clients, only what the room has confirmed.</summary>
    public IReadOnlyDictionary<string, T> GetCache() => isHosted || rooms.IsMaster ? localCache : syncCache;

    /// <summary>All records, including those writes of this client that the room has not confirmed yet.</summary>
    public IReadOnlyDictionary<string, T> GetLocalCache() => localCache;

    /// <param name="safe">
    /// Whether to write only if the room still has the value that this client knows. See
    /// <see cref="IRoomPropertiesManager.SetProperty{T}"/>.
    /// </param>
    public void Set(string id, T? value, bool safe)
    {
        if (isHosted || rooms.MayWrite(propertyPrefix + id))
        {
            SetLocally(id, value);
            roomPropertiesManager.SetProperty(propertyPrefix + id, value, safe);
        }
        else
            AskToWrite([new(id, value)]);
    }

    /// <summary>
    /// Writes all records in one message. A guest can't change records that others have written, so the host is asked to do that.
    /// </summary>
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
    /// Asks the host for a change that other players may want too. It is made only if the host still has the expected records. In the
    /// player's own world, the answer comes inside this call. A player who leaves before the answer gets only what belongs to the
    /// hand-over.
    /// </summary>
    /// <param name="handOver">The items and gems that the player gives and gets by the change; null if there are none.</param>
    public void ConcurrentChange(T[] expectedState, T[] requestedState, Action<bool>? responseHandler, HandOver? handOver = null) =>
        requests.Ask([expectedState, requestedState, Array.Empty<string>()], responseHandler, handOver);

    /// <summary>Applies requested records on the host, all at once: removes those that are void, and adds or updates the others.</summary>
    public void DefaultExecuteRequest(T[] ts)
    {
        var changes = new Dictionary<string, T?>();
        foreach (var element in ts)
            changes[element.GetId()] = element.IsVoid() ? null : element;
        SetAllOrRemove(changes, false);
    }

    /// <summary>Ends the collection, and saves the present state of the records that change by themselves.</summary>
    public void Stop()
    {
        rooms.RemoveTarget(this);
        if (isHosted && localCache.Values.Any(element => element.RunsOn()))
            saved.Save(asHost: true);
        foreach (var element in localCache.Values.Concat(syncCache.Values))
            element.Release();
    }

    public void OnEvent(RoomEvent raised) => requests.OnEvent(raised);

    /// <summary>Asks the host to change records that others have written. The owner checks this like any other request.</summary>
    private void AskToWrite(IEnumerable<KeyValuePair<string, T?>> values)
    {
        foreach (var some in values.Chunk(MostRequested))
            requests.Ask(
            [
                some.Select(pair => syncCache.GetValueOrDefault(pair.Key)).OfType<T>().ToArray(),
                some.Select(pair => pair.Value).OfType<T>().ToArray(),
                some.Where(pair => pair.Value is null).Select(pair => pair.Key).ToArray(),
            ], null, null);
    }

    private bool Decide(RoomPlayer asker, object?[] request) =>
        request is [var expected, var requested, string[] removed]
        && (asker.IsLocal || limits.Allow(asker, expected as T[] ?? [], requested as T[] ?? [], removed))
        && Decide(asker, expected as T[], requested as T[], removed);

    /// <summary>
    /// Decides about a request. The asker gets an answer even if the owner throws: a refusal if that happens in the check, otherwise a yes,
    /// as the change has begun by then.
    /// </summary>
    private bool Decide(RoomPlayer asker, T[]? expected, T[]? requested, string[] removed)
    {
        foreach (var element in (expected ?? []).Concat(requested ?? []))
            Inject(element);
        var log = GameEngine.Current.Log;
        var accepted = false;
        if (!log.Guard(synchronizer, () => accepted = synchronizer.CheckConcurrentRequest(expected)) || !accepted
            || !asker.MayAdd((requested ?? []).Count(element => !localCache.ContainsKey(element.GetId()))))
            return false;
        if (requested is not [] || removed.Length == 0)
            log.Guard(synchronizer, () => synchronizer.ExecuteConcurrentRequest(requested ?? []));
        RemoveAll(removed, false);
        return true;
    }

    private void RoomPropertiesUpdateEvent(OnRoomPropertiesUpdateEventParameters parameters) => Receive(parameters.properties);

    /// <summary>
    /// Publishes the saved records of the player's own world. The owner is told of them at once, as a distant server may confirm them only
    /// after the land has loaded: by then, the player would have fallen through his floor.
    /// </summary>
    private void Open(Dictionary<string, T> world)
    {
        SetAll(world, false);
        // This has confirmed them already.
        if (rooms.OfflineMode)
            return;
        foreach (var (id, value) in world)
            Store(id, value);
        unconfirmed.UnionWith(world.Keys);
        foreach (var id in world.Keys)
            Tell(id);
    }

    private void Receive(IReadOnlyDictionary<string, object?> properties)
    {
        // Copy the changes first: callbacks may write, and at the start of a client this is the room's table itself.
        var changed = new List<(string Id, T? Value)>();
        // Read only the entries of this collection, as reading an entry of the room's table decodes it. A record with a longer id could not be
        // loaded from the saved world.
        foreach (var key in properties.Keys)
            if (key.StartsWith(propertyPrefix, StringComparison.Ordinal) && key[propertyPrefix.Length..] is { Length: <= LongestId } id
                && properties.TryGetValue(key, out var value)
                && (value is null || (value is T record && record.GetId() == id && record.IsSound()))
                // The owner was told of the player's saved world when it was opened.
                && !unconfirmed.Remove(id))
                changed.Add((id, (T?)value));
        // Only a tampered game puts something up in the host's world without a request, and could fill the village's places for chests.
        if (isHosted && changed.FindAll(change => limits.PutsUp(change.Id, change.Value)
            && !rooms.IsOwnWritePending(propertyPrefix + change.Id)) is { Count: > 0 } unasked)
        {
            changed.RemoveAll(unasked.Contains);
            RemoveAll(unasked.Select(change => change.Id), false);
        }
        if (changed.Count == 0)
            return;
        // Store all changes before the owner hears of any. What its callbacks write is newer than the whole report.
        foreach (var (id, value) in changed)
        {
            Inject(value);
            Store(id, value);
            // If the host has written the record meanwhile, that newer value is saved already.
            if (!isHosted || !rooms.IsOwnWritePending(propertyPrefix + id))
                saved.Put(id, value);
        }
        saved.Save(asHost: isHosted);
        foreach (var (id, _) in changed)
            Tell(id);
    }

    /// <summary>Stores the latest value of a record, and notes that the owner has yet to be told of it.</summary>
    private void Store(string id, T? value)
    {
        untold.TryAdd(id, syncCache.GetValueOrDefault(id));
        Put(syncCache, id, value);
    }

    private void Tell(string id)
    {
        if (!untold.Remove(id, out var old))
            return;
        var value = syncCache.GetValueOrDefault(id);
        // If this client has written the record meanwhile, it goes on using that newer value.
        if (!rooms.IsOwnWritePending(propertyPrefix + id))
            Put(localCache, id, value);
        // The room has refused a new record of this client, of which the owner was never told.
        if (old is null && value is null)
            return;
        GameEngine.Current.Log.Guard(synchronizer, () => Tell(old, value));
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
        if (!isHosted && values.Where(pair => !rooms.MayWrite(propertyPrefix + pair.Key)).ToArray() is { Length: > 0 } foreign)
        {
            AskToWrite(foreign);
            foreach (var (id, _) in foreign)
                values.Remove(id);
        }
        if (values.Count == 0)
            return;
        foreach (var (id, value) in values)
            SetLocally(id, value);
        roomPropertiesManager.SetAllProperty(values.ToDictionary(pair => propertyPrefix + pair.Key, pair => pair.Value), safe);
    }

    /// <summary>
    /// Stores a change of this client. In the player's own world, the change is saved at once, even if the room never confirms it.
    /// </summary>
    private void SetLocally(string id, T? value)
    {
        Put(localCache, id, value);
        if (!isHosted)
            return;
        saved.Put(id, value);
        saved.Save(asHost: true);
    }

    private static void Put(Dictionary<string, T> cache, string id, T? value)
    {
        if (value is null)
            cache.Remove(id);
        else
            cache[id] = value;
    }

    private bool IsUsable(T element) =>
        element.GetId().Length <= LongestId && GameEngine.Current.Log.Guard(synchronizer, () => Inject(element));

    private void Inject(T? element)
    {
        if (element is ISubBean)
            context.InjectDependenciesTo(element);
    }
}
