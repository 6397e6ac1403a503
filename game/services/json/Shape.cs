using System.Collections;
using System.Collections.Concurrent;

namespace Drelan.Kesh.Global.JSON;

/// <summary>How the values of one type are written and read.</summary>
internal abstract class Shape
{
    private static readonly ConcurrentDictionary<Type, Shape> known = new();

    /// <summary>Whether its values have an identity, so that two places can refer to the same one.</summary>
    public virtual bool IsShared => false;

    public static Shape Of(Type type) => known.GetOrAdd(type, static type => Find(type));

    /// <summary>Whether this value's text is an object, which can take further members.</summary>
    public virtual bool IsObject(object value) => false;

    public abstract void Write(JsonWriter writer, object value);

    /// <summary>Builds the value. Throws when the text holds nothing of the kind; whoever asked then goes without it.</summary>
    /// <param name="existing">What the place holds already; containers fill it instead of making a new one.</param>
    public abstract object? Read(JsonReader reader, JsonValue json, object? existing);

    private static Shape Find(Type type)
    {
        if (ScalarShape.For(type) is { } scalar)
            return scalar;
        if (type.IsArray)
            return new ArrayShape(type.GetElementType()!);
        if (typeof(IDictionary).IsAssignableFrom(type) && Arguments(type, typeof(IDictionary<,>)) is [var key, var value])
            return new DictionaryShape(type, key, value);
        if (CollectionShape.For(type) is { } collection)
            return collection;
        if (type.IsGenericType && type.GetGenericTypeDefinition() == typeof(KeyValuePair<,>))
            return new PairShape(type);
        return new RecordShape(type);
    }

    /// <summary>What the type fills into a generic interface, if it implements it once.</summary>
    protected static Type[]? Arguments(Type type, Type generic) =>
        Array.Find([type, .. type.GetInterfaces()], candidate => candidate.IsGenericType && candidate.GetGenericTypeDefinition() == generic)
            ?.GetGenericArguments();
}
