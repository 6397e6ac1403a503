using System.Collections;
using System.Runtime.CompilerServices;

namespace Drelan.Kesh.Common;

/// <summary>Small extension methods for all services. The game itself does not use all of them.</summary>
public static partial class DrelanUtils
{
    /// <summary>Returns the value of the key, or the default value if the key is missing.</summary>
    public static TValue? Get<TKey, TValue>(this IDictionary<TKey, TValue> dictionary, TKey key) =>
        dictionary.TryGetValue(key, out var value) ? value : default;

    /// <summary>Adds or replaces the value of the key. Null removes the key.</summary>
    public static IDictionary<TKey, TValue> Set<TKey, TValue>(this IDictionary<TKey, TValue> dictionary, TKey key, TValue? value)
    {
        if (value is null)
            dictionary.Remove(key);
        else
            dictionary[key] = value;
        return dictionary;
    }

    /// <summary>
    /// Calls <see cref="Set{TKey, TValue}(IDictionary{TKey, TValue}, TKey, TValue)"/> for every pair of the other dictionary.
    /// </summary>
    public static IDictionary<TKey, TValue> SetAll<TKey, TValue>(
        this IDictionary<TKey, TValue> dictionary, IDictionary<TKey, TValue> other)
    {
        foreach (var (key, value) in other)
            dictionary.Set(key, value);
        return dictionary;
    }

    /// <summary>Adds the pairs whose keys are missing. Existing values stay.</summary>
    public static void AddAll<TKey, TValue>(this IDictionary<TKey, TValue> dictionary, IDictionary<TKey, TValue>? other)
    {
        foreach (var (key, value) in Present(other))
            if (!dictionary.ContainsKey(key))
                dictionary.Set(key, value);
    }

    /// <summary>Returns the distinct values of the given keys. Missing keys are ignored.</summary>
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

    /// <summary>Adds the element if the collection does not contain it.</summary>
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

    /// <summary>Exchanges two elements. Does nothing if an index is outside the list.</summary>
    public static void Swap<T>(this IList<T>? list, int first, int second)
    {
        if (list is not null && (uint)first < (uint)list.Count && (uint)second < (uint)list.Count)
            (list[first], list[second]) = (list[second], list[first]);
    }

    /// <summary>Calls the action for each element and returns the sequence.</summary>
    [OverloadResolutionPriority(1)]
    public static IEnumerable<T> ForEach<T>(this IEnumerable<T> sequence, Action<T> action)
    {
        ArgumentNullException.ThrowIfNull(action);
        foreach (var element in sequence)
            action(element);
        return sequence;
    }

    /// <inheritdoc cref="ForEach{T}(IEnumerable{T}, Action{T})"/>
    /// <param name="action">The action to call with each element and its index.</param>
    public static IEnumerable<T> ForEach<T>(this IEnumerable<T> sequence, Action<T, int> action)
    {
        ArgumentNullException.ThrowIfNull(action);
        var index = 0;
        foreach (var element in sequence)
            action(element, index++);
        return sequence;
    }

    /// <summary>Calls the action for each element of an array with any number of dimensions, and returns the array.</summary>
    public static Array ForEach<T>(this Array array, Action<T> action)
    {
        ArgumentNullException.ThrowIfNull(action);
        foreach (T element in array)
            action(element);
        return array;
    }

    /// <summary>Returns whether the predicate is true for all elements. Calls it for every element, even after a false result.</summary>
    public static bool ForEachAll<T>(this IEnumerable<T> sequence, Func<T, bool> predicate)
    {
        ArgumentNullException.ThrowIfNull(predicate);
        var all = true;
        foreach (var element in sequence)
            all &= predicate(element);
        return all;
    }

    /// <summary>Returns a random element, or the default value if there are none.</summary>
    public static T? Random<T>(this IEnumerable<T> enumerable)
    {
        ArgumentNullException.ThrowIfNull(enumerable);
        var list = enumerable as IReadOnlyList<T> ?? [.. enumerable];
        return list.Count == 0 ? default : list[GameEngine.Current.Random.Next(list.Count)];
    }

    public static void Shuffle<T>(this IList<T> list)
    {
        for (var left = list.Count; left > 1; left--)
            list.Swap(GameEngine.Current.Random.Next(left), left - 1);
    }

    private static T Present<T>(T? collection) where T : class =>
        collection ?? throw new ArgumentNullException("Collection is null");
}
