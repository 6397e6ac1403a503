using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Mission.RoomPropertiesManager;

/// <summary>
/// A shared record that holds values by id. The methods that change it return a changed copy, and leave this record as it is.
/// </summary>
public abstract class RoomPropertiesSyncDict<TKey, TValue> : RoomPropertiesSyncObject, IPostInject
    where TKey : notnull
    where TValue : class, IHaveId<TKey>
{
    [Inject] private BindwellContext? context;

    private TKey nextId = default!;
    private Dictionary<TKey, TValue> collection = [];

    /// <summary>The id that follows <see cref="GetNextId"/>.</summary>
    public abstract TKey NextId();

    public TKey GetNextId() => nextId;

    public void SetNextId(TKey value) => nextId = value;

    public Dictionary<TKey, TValue> GetDict() => collection;

    public RoomPropertiesSyncDict<TKey, TValue> ClonedFrom(RoomPropertiesSyncDict<TKey, TValue> o)
    {
        base.ClonedFrom(o);
        nextId = o.nextId;
        collection = new(o.collection);
        context = o.context;
        return this;
    }

    /// <summary>Adds a value, which gets the next id.</summary>
    public RoomPropertiesSyncDict<TKey, TValue> Add(TValue value) => AddAll([value]);

    public RoomPropertiesSyncDict<TKey, TValue> AddAll(IEnumerable<TValue> values) => Change(copy =>
    {
        foreach (var value in values)
        {
            value.SetId(copy.nextId);
            copy.collection.Add(copy.nextId, Inject(value));
            copy.nextId = copy.NextId();
        }
    });

    public RoomPropertiesSyncDict<TKey, TValue> Remove(TKey key) => RemoveAll([key]);

    public RoomPropertiesSyncDict<TKey, TValue> RemoveAll(IEnumerable<TKey> keys) => Change(copy =>
    {
        foreach (var key in keys)
            copy.collection.Remove(key);
    });

    /// <param name="value">Null removes the entry.</param>
    public RoomPropertiesSyncDict<TKey, TValue> Set(TKey key, TValue? value) => Change(copy =>
    {
        if (value is null)
            copy.collection.Remove(key);
        else
            copy.collection[key] = value;
    });

    /// <summary>Sets the services of a value, if it needs any.</summary>
    public TValue Inject(TValue value) => value is ISubBean && context is not null ? context.InjectDependenciesTo(value) : value;

    public void PostInject()
    {
        foreach (var value in collection.Values)
            Inject(value);
    }

    private RoomPropertiesSyncDict<TKey, TValue> Change(Action<RoomPropertiesSyncDict<TKey, TValue>> change)
    {
        var copy = (RoomPropertiesSyncDict<TKey, TValue>)GetCloned();
        change(copy);
        return copy;
    }
}
