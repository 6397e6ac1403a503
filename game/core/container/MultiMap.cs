using System.Collections;
using System.Diagnostics.CodeAnalysis;

namespace Drelan.Bindwell.Core;

/// <summary>A map that can hold several values for a key. Used as a dictionary, it shows the first value of each key.</summary>
public sealed class MultiMap<TKey, TValue> : IDictionary<TKey, TValue> where TKey : notnull
{
    private readonly Dictionary<TKey, TValue> firsts = [];
    private readonly Dictionary<TKey, List<TValue>> others = [];

    /// <summary>The number of keys.</summary>
    public int Count => firsts.Count;

    public bool IsReadOnly => false;

    public ICollection<TKey> Keys => firsts.Keys;

    public ICollection<TValue> Values => firsts.Values;

    /// <summary>The first value of a key.</summary>
    public TValue this[TKey key]
    {
        get => firsts[key];
        set => firsts[key] = value;
    }

    /// <summary>Adds a value after those that the key already has.</summary>
    public void Add(TKey key, TValue value)
    {
        if (firsts.TryAdd(key, value))
            return;
        if (!others.TryGetValue(key, out var list))
            others.Add(key, list = []);
        list.Add(value);
    }

    public void Add(KeyValuePair<TKey, TValue> item) => Add(item.Key, item.Value);

    public bool TryGetValue(TKey key, [MaybeNullWhen(false)] out TValue value) => firsts.TryGetValue(key, out value);

    public bool ContainsKey(TKey key) => firsts.ContainsKey(key);

    public bool Contains(KeyValuePair<TKey, TValue> item) => ValuesByKey(item.Key).Contains(item.Value);

    /// <summary>Returns a new list of all values of a key, in the order they were added.</summary>
    public List<TValue> ValuesByKey(TKey key) => ValuesByKey<TValue>(key);

    /// <inheritdoc cref="ValuesByKey(TKey)"/>
    public List<T> ValuesByKey<T>(TKey key)
    {
        var values = new List<T>();
        CollectValues(key, values);
        return values;
    }

    /// <summary>Returns the value that was added last, or the default if the key has none.</summary>
    public TValue? Last(TKey key) => others.Count > 0 && others.TryGetValue(key, out var list) ? list[^1] : firsts.GetValueOrDefault(key);

    public int ValuesCount(TKey key) =>
        others.TryGetValue(key, out var list) ? 1 + list.Count : firsts.ContainsKey(key) ? 1 : 0;

    /// <summary>Removes the value that was added last. The key goes with its only value.</summary>
    public bool Remove(TKey key)
    {
        if (!others.TryGetValue(key, out var list))
            return firsts.Remove(key);
        list.RemoveAt(list.Count - 1);
        if (list.Count == 0)
            others.Remove(key);
        return true;
    }

    public bool Remove(KeyValuePair<TKey, TValue> item) => Remove(item.Key);

    public void Clear()
    {
        firsts.Clear();
        others.Clear();
    }

    public void CopyTo(KeyValuePair<TKey, TValue>[] array, int arrayIndex) => throw new NotImplementedException();

    public IEnumerator<KeyValuePair<TKey, TValue>> GetEnumerator() => firsts.GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    internal void CollectValues<T>(TKey key, List<T> into)
    {
        if (!firsts.TryGetValue(key, out var first))
            return;
        into.Add((T)(object)first!);
        if (others.TryGetValue(key, out var list))
            foreach (var value in list)
                into.Add((T)(object)value!);
    }
}
