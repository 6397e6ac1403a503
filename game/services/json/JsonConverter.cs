using System.Collections;
using System.Collections.Concurrent;

namespace Drelan.Kesh.Global.JSON;

/// <summary>Reads and writes the values of one type.</summary>
internal abstract class JsonConverter
{
    private static readonly ConcurrentDictionary<Type, JsonConverter> known = new();

    /// <summary>Whether the type has reference semantics, so that two places can refer to the same instance.</summary>
    public virtual bool IsShared => false;

    public static JsonConverter Of(Type type) => known.GetOrAdd(type, static type => Find(type));

    /// <summary>Whether the value is written as an object, to which members can be added.</summary>
    public virtual bool IsObject(object value) => false;

    public abstract void Write(JsonWriter writer, object value);

    /// <summary>Creates the value. Throws if the text does not fit the type; the caller then skips this part.</summary>
    /// <param name="existing">The current value of the field. Containers fill it instead of creating a new one.</param>
    public abstract object? Read(JsonReader reader, JsonValue json, object? existing);

    private static JsonConverter Find(Type type)
    {
        if (ScalarConverter.For(type) is { } scalar)
            return scalar;
        if (type.IsArray)
            return new ArrayConverter(type.GetElementType()!);
        if (typeof(IDictionary).IsAssignableFrom(type) && Arguments(type, typeof(IDictionary<,>)) is [var key, var value])
            return new DictionaryConverter(type, key, value);
        if (CollectionConverter.For(type) is { } collection)
            return collection;
        if (type.IsGenericType && type.GetGenericTypeDefinition() == typeof(KeyValuePair<,>))
            return new PairConverter(type);
        return new RecordConverter(type);
    }

    /// <summary>Returns the type arguments with which the type implements a generic interface, or null.</summary>
    protected static Type[]? Arguments(Type type, Type generic) =>
        Array.Find([type, .. type.GetInterfaces()], candidate => candidate.IsGenericType && candidate.GetGenericTypeDefinition() == generic)
            ?.GetGenericArguments();
}
