using System.Collections;
using System.Collections.Concurrent;

namespace Drelan.Kesh.Global.JSON;

/// <summary>Reads and writes the values of one type.</summary>
internal abstract class Shape
{
    private static readonly ConcurrentDictionary<Type, Shape> known = new();

    /// <summary>Whether the type has reference semantics, so that two places can refer to the same instance.</summary>
    public virtual bool IsShared => false;

    public static Shape Of(Type type) => known.GetOrAdd(type, static type => Find(type));

    /// <summary>Whether the value is written as an object, to which members can be added.</summary>
    public virtual bool IsObject(object value) => false;

    public abstract void Write(JsonWriter writer, object value);

    /// <summary>Creates the value. Throws if the text does not fit the type; the caller then skips this part.</summary>
    /// <param name="existing">The current value of the field. Containers fill it instead of creating a new one.</param>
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

    /// <summary>Returns the type arguments with which the type implements a generic interface, or null.</summary>
    protected static Type[]? Arguments(Type type, Type generic) =>
        Array.Find([type, .. type.GetInterfaces()], candidate => candidate.IsGenericType && candidate.GetGenericTypeDefinition() == generic)
            ?.GetGenericArguments();
}
