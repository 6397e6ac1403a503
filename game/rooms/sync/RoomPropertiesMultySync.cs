using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.EventController;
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
    : IPostInject, IRoomEventTarget
    where T : class, IHaveId<string>, ISyncEntity
{
    /// <summary>The most elements that a request of a guest can expect, and change.</summary>
    public const int MostRequested = 64;

    /// <summary>Letters of an id. The room refuses much longer ones, with all that is written together with them.</summary>
    private const int LongestId = 80;

    [Inject] private readonly SceneContext context = null!;
    [Inject] private readonly IRoomPropertiesManager roomPropertiesManager = null!;
    [Inject] private readonly ICloudPreferenceManager cloudPreferenceManager = null!;
    [Inject] private readonly IPreferenceManager preferenceManager = null!;

    private readonly Dictionary<string, T> syncCache = [];
    private readonly Dictionary<string, T> localCache = [];

    /// <summary>What the owner was last told, and the ids of which it has yet to hear.</summary>
    private readonly Dictionary<string, T> told = [];
    private readonly HashSet<string> untold = [];

    private readonly IRoomsClient rooms = GameEngine.Current.Rooms;
    private SavedCollection<T> saved = null!;
    private HostRequests requests = null!;

    /// <summary>This is the player's own world, which he saves and in which he decides.</summary>
    private bool isHosted;

    public void PostInject()
    {
        saved = new(preferenceManager, cloudPreferenceManager, preferencePrefix, cloudPrefix);
        roomPropertiesManager.AddListener<OnRoomPropertiesUpdateEvent>(RoomPropertiesUpdateEvent, EventContextType.Scene);
        requests = context.InjectDependenciesTo(new HostRequests(propertyPrefix, synchronizer, Decide));
        isHosted = requests.IsHosted;
        if (isHosted)
        {
            SetAll(saved.Load(IsUsable), false);
        }
        else if (rooms.InRoom)
            Receive(roomPropertiesManager.GetProperties());
        rooms.AddTarget(this);
    }

    /// <summary>What the host believes, its own latest writes included; on other clients, what the room has confirmed.</summary>
    public IReadOnlyDictionary<string, T> GetCache() => isHosted || rooms.IsMaster ? localCache : syncCache;

    /// <summary>What the room has confirmed and, before it has, what this client has written.</summary>
    public IReadOnlyDictionary<string, T> GetLocalCache() => localCache;

    /// <param name="safe">See <see cref="IRoomPropertiesManager.SetProperty{T}"/>.</param>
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
    /// Writes all of them in one message. What others have written, only the host can change: a guest asks him for it by himself.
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
    /// Asks the host for a change that others may want too: it holds only if the host still has what is expected. In the player's
    /// own world the answer comes inside the call. Who is gone before he has it gets nothing but what he hands over.
    /// </summary>
    /// <param name="handOver">What the player gets and gives by it. See there.</param>
    public void ConcurrentChange(T[] expectedState, T[] requestedState, Action<bool>? responseHandler, HandOver? handOver = null) =>
        requests.Ask([expectedState, requestedState, Array.Empty<string>()], responseHandler, handOver);

    /// <summary>Applies requested elements on the host, all at once: removes the void ones, adds or updates the others.</summary>
    public void DefaultExecuteRequest(T[] ts)
    {
        var changes = new Dictionary<string, T?>();
        foreach (var element in ts)
            changes[element.GetId()] = element.IsVoid() ? null : element;
        SetAllOrRemove(changes, false);
    }

    public void OnEvent(RoomEvent raised)
    {
        if (synchronizer.IsAlive())
            requests.OnEvent(raised);
        else
            rooms.RemoveTarget(this);
    }

    /// <summary>Asks the host to write over what others have written. The owning service has its say as for any request.</summary>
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
        && (asker.IsLocal || IsSensible(expected as T[] ?? [], requested as T[] ?? [], removed))
        && Decide(asker, expected as T[], requested as T[], removed);

    /// <summary>
    /// What the owner can't judge: not too much at once, and nothing that exists is changed unless it is among the expected elements,
    /// which it checks.
    /// </summary>
    private bool IsSensible(T[] expected, T[] requested, string[] removed)
    {
        if (Math.Max(expected.Length, requested.Length + removed.Length) > MostRequested || !IsWhole(expected) || !IsWhole(requested))
            return false;
        var changed = requested.Select(element => element.GetId()).Concat(removed).ToArray();
        return changed.Distinct().Count() == changed.Length && changed.All(id => id is { Length: <= LongestId })
            && changed.Except(expected.Select(element => element.GetId())).All(id => !localCache.ContainsKey(id));
    }

    /// <summary>Whoever asks gets an answer, also when the owner has a fault: a no when it checks, a yes when it has begun.</summary>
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

    /// <summary>Owners may rely on getting neither gaps nor elements without an id, nor impossible ones.</summary>
    private static bool IsWhole(T[]? elements) =>
        elements is null || Array.TrueForAll(elements, element => element?.GetId() is not null && element.IsSound());

    private void RoomPropertiesUpdateEvent(OnRoomPropertiesUpdateEventParameters parameters) => Receive(parameters.properties);

    private void Receive(IReadOnlyDictionary<string, object?> properties)
    {
        // A copy: callbacks may write, and the table is the live one when a client starts.
        var changed = new List<(string Id, T? Value)>();
        // Only the own ones are read: in the live table, that means to decode them.
        foreach (var key in properties.Keys)
            if (key.StartsWith(propertyPrefix, StringComparison.Ordinal) && key[propertyPrefix.Length..] is var id
                && properties.TryGetValue(key, out var value) && (value is null || (value is T record && record.GetId() == id && record.IsSound())))
                changed.Add((id, (T?)value));
        if (changed.Count == 0)
            return;
        // All of it holds before the owner hears of any: what a callback writes is newer than the whole report.
        foreach (var (id, value) in changed)
        {
            Inject(value);
            Put(syncCache, id, value);
            untold.Add(id);
            // What the host has written meanwhile is newer, and saved.
            if (!isHosted || !rooms.IsOwnWritePending(propertyPrefix + id))
                saved.Put(id, value);
        }
        saved.Save(asHost: isHosted);
        foreach (var (id, _) in changed)
            Tell(id);
    }

    private void Tell(string id)
    {
        if (!untold.Remove(id))
            return;
        var (old, value) = (told.GetValueOrDefault(id), syncCache.GetValueOrDefault(id));
        Put(told, id, value);
        // A newer write of this client is still on its way round, and this client goes by it already.
        if (!rooms.IsOwnWritePending(propertyPrefix + id))
            Put(localCache, id, value);
        // The room has refused what this client wrote.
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

    /// <summary>What a host does belongs to its world at once, also when the room never hears of it.</summary>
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
