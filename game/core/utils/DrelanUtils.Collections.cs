using System.Collections;
using System.Runtime.CompilerServices;

namespace Drelan.Kesh.Common;

/// <summary>Small helpers that all services share.</summary>
public static partial class DrelanUtils
{
    /// <summary>The value, or the type's default when the key is missing.</summary>
    public static TValue? Get<TKey, TValue>(this IDictionary<TKey, TValue> dictionary, TKey key) =>
        dictionary.TryGetValue(key, out var value) ? value : default;

    /// <summary>Adds or replaces the value; null removes the key.</summary>
    public static IDictionary<TKey, TValue> Set<TKey, TValue>(this IDictionary<TKey, TValue> dictionary, TKey key, TValue? value)
    {
        if (value is null)
            dictionary.Remove(key);
        else
            dictionary[key] = value;
        return dictionary;
    }

    /// <summary><see cref="Set{TKey, TValue}(IDictionary{TKey, TValue}, TKey, TValue)"/> for every pair of the other.</summary>
    public static IDictionary<TKey, TValue> SetAll<TKey, TValue>(
        this IDictionary<TKey, TValue> dictionary, IDictionary<TKey, TValue> other)
    {
        foreach (var (key, value) in other)
            dictionary.Set(key, value);
        return dictionary;
    }

    /// <summary>Adds the pairs whose keys are missing, and keeps those that are there.</summary>
    public static void AddAll<TKey, TValue>(this IDictionary<TKey, TValue> dictionary, IDictionary<TKey, TValue>? other)
    {
        foreach (var (key, value) in Present(other))
            if (!dictionary.ContainsKey(key))
                dictionary.Set(key, value);
    }

    /// <summary>The different values of those keys that are there.</summary>
    public static HashSet<TValue> GetAll<TKey, TValue>(this IDictionary<TKey, TValue> dictionary, IEnumerable keys)
    {
        var values = new HashSet<TValue>();
        foreach (TKey key in keys)
            if (dictionary.TryGetValue(key, out var value))
                values.Add(value);
        return values;
    }

    public static void RemoveAll<TKey, TValue>(this IDictionary<TKey, TValue> dictionary, IEnumerable<TKey>? keys)
    {
        foreach (var key in Present(keys))
            dictionary.Remove(key);
    }

    /// <summary>Adds the element unless it is there.</summary>
    public static ICollection<T> Set<T>(this ICollection<T> collection, T element)
    {
        if (!collection.Contains(element))
            collection.Add(element);
        return collection;
    }

    public static void AddAll<T>(this ICollection<T> collection, IEnumerable<T>? elements)
    {
        if (collection is List<T> list)
            list.AddRange(Present(elements));
        else
            foreach (var element in Present(elements))
                collection.Add(element);
    }

    public static void RemoveAll<T>(this ISet<T> set, IEnumerable<T>? elements)
    {
        foreach (var element in Present(elements))
            set.Remove(element);
    }

    public static bool IsEmpty<T>(this IEnumerable<T> sequence) => !sequence.Any();

    public static List<T> GetListWithDefaultValues<T>(T value, int length) => [.. Enumerable.Repeat(value, length)];

    public static T? FirstNotNull<T>(params ReadOnlySpan<T?> candidates) where T : class
    {
        foreach (var candidate in candidates)
            if (candidate is not null)
                return candidate;
        return null;
    }

    public static bool ArrayHaveMissings<T>(this T?[] array) where T : class => Array.Exists(array, element => element is null);

    /// <summary>Exchanges two elements; an index outside the list changes nothing.</summary>
    public static void Swap<T>(this IList<T>? list, int first, int second)
    {
        if (list is not null && (uint)first < (uint)list.Count && (uint)second < (uint)list.Count)
            (list[first], list[second]) = (list[second], list[first]);
    }

    /// <summary>Calls the action on each element, and returns the sequence.</summary>
    [OverloadResolutionPriority(1)]
    public static IEnumerable<T> ForEach<T>(this IEnumerable<T> sequence, Action<T> action)
    {
        ArgumentNullException.ThrowIfNull(action);
        foreach (var element in sequence)
            action(element);
        return sequence;
    }

    /// <inheritdoc cref="ForEach{T}(IEnumerable{T}, Action{T})"/>
    /// <param name="action">Also takes the element's index.</param>
    public static IEnumerable<T> ForEach<T>(this IEnumerable<T> sequence, Action<T, int> action)
    {
        ArgumentNullException.ThrowIfNull(action);
        var index = 0;
        foreach (var element in sequence)
            action(element, index++);
        return sequence;
    }

    /// <summary>Calls the action on each element of an array of any number of dimensions, and returns the array.</summary>
    public static Array ForEach<T>(this Array array, Action<T> action)
    {
        ArgumentNullException.ThrowIfNull(action);
        foreach (T element in array)
            action(element);
        return array;
    }

    /// <summary>Asks for every element, also after a no, and tells whether all said yes.</summary>
    public static bool ForEachAll<T>(this IEnumerable<T> sequence, Func<T, bool> predicate)
    {
        ArgumentNullException.ThrowIfNull(predicate);
        var all = true;
        foreach (var element in sequence)
            all &= predicate(element);
        return all;
    }

    /// <summary>Any of the elements; the type's default when there is none.</summary>
    public static T? Random<T>(this IEnumerable<T> enumerable)
    {
        ArgumentNullException.ThrowIfNull(enumerable);
        var list = enumerable as IReadOnlyList<T> ?? [.. enumerable];
        return list.Count == 0 ? default : list[GameEngine.Current.Random.Next(list.Count)];
    }

    /// <summary>Puts the list itself in any order.</summary>
    public static void Shuffle<T>(this IList<T> list)
    {
        for (var left = list.Count; left > 1; left--)
            list.Swap(GameEngine.Current.Random.Next(left), left - 1);
    }

    private static T Present<T>(T? collection) where T : class =>
        collection ?? throw new ArgumentNullException("Collection is null");
}
