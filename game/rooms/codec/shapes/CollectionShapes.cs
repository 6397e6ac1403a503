namespace Drelan.Kesh.Global.Network;

/// <summary>How a list is written: with the members that the format gives to the standard class.</summary>
internal sealed class ListShape<T>() : Shape(typeof(List<T>),
[
    new("_items", typeof(T[]), value => ((List<T>)value).ToArray()),
    new("_size", typeof(int), value => ((List<T>)value).Count),
    new("_version", typeof(int), _ => 0),
])
{
    public override object Create() => new List<T>();

    public override object Fill(object made, ReadOnlySpan<object?> values)
    {
        var items = (T[])values[0]!;
        ((List<T>)made).AddRange(items.AsSpan(0, Math.Clamp((int)values[1]!, 0, items.Length)));
        return made;
    }
}

internal sealed class DictionaryShape<TKey, TValue>() : Shape(typeof(Dictionary<TKey, TValue>),
[
    new("Version", typeof(int), _ => 0),
    new("Comparer", typeof(object), _ => null),
    new("HashSize", typeof(int), value => ((Dictionary<TKey, TValue>)value).Count),
    new("KeyValuePairs", typeof(KeyValuePair<TKey, TValue>[]), value => ((Dictionary<TKey, TValue>)value).ToArray()),
])
    where TKey : notnull
{
    public override object Create() => new Dictionary<TKey, TValue>();

    public override object Fill(object made, ReadOnlySpan<object?> values)
    {
        var entries = (Dictionary<TKey, TValue>)made;
        foreach (var (key, value) in values[3] as KeyValuePair<TKey, TValue>[] ?? [])
            entries[key] = value;
        return entries;
    }
}

internal sealed class SetShape<T>() : Shape(typeof(HashSet<T>),
[
    new("Version", typeof(int), _ => 0),
    new("Comparer", typeof(object), _ => null),
    new("Capacity", typeof(int), value => ((HashSet<T>)value).Count),
    new("Elements", typeof(T[]), value => ((HashSet<T>)value).ToArray()),
])
{
    public override object Create() => new HashSet<T>();

    public override object Fill(object made, ReadOnlySpan<object?> values)
    {
        ((HashSet<T>)made).UnionWith(values[3] as T[] ?? []);
        return made;
    }
}
