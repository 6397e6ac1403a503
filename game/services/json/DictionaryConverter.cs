using System.Collections;

namespace Drelan.Kesh.Global.JSON;

internal sealed class DictionaryConverter(Type type, Type keyType, Type valueType) : JsonConverter
{
    private readonly bool hasTextKeys = keyType.IsEnum
        || keyType == typeof(string)
        || keyType == typeof(Guid)
        || keyType == typeof(DateTime)
        || keyType == typeof(char) || keyType == typeof(TimeSpan) || keyType == typeof(DateTimeOffset);

    public override bool IsShared => !type.IsValueType;

    /// <summary>
    /// Whether the dictionary is written as an object. Keys that are not texts, or that <see cref="JsonMetadata"/> would
    /// misunderstand, need an array of pairs.
    /// </summary>
    public override bool IsObject(object value)
    {
        var dictionary = (IDictionary)value;
        if (dictionary.Count == 0)
            return true;
        if (!hasTextKeys)
            return false;
        if (keyType != typeof(string))
            return true;
        foreach (string key in dictionary.Keys)
            if (JsonMetadata.IsReserved(key) || (dictionary.Count <= 2 && key is "Data" or "ReferenceId"))
                return false;
        return true;
    }

    public override void Write(JsonWriter writer, object value)
    {
        var isObject = IsObject(value);
        var first = true;
        writer.Text.Add(isObject ? '{' : '[');
        foreach (DictionaryEntry entry in (IDictionary)value)
        {
            if (!first)
                writer.Text.Add(',');
            first = false;
            if (isObject)
            {
                writer.Write(entry.Key, keyType);
                writer.Text.Add(':');
                writer.Write(entry.Value, valueType);
            }
            else
                PairConverter.Write(writer, entry.Key, keyType, entry.Value, valueType);
        }
        writer.Text.Add(isObject ? '}' : ']');
    }

    public override object? Read(JsonReader reader, JsonValue json, object? existing)
    {
        var dictionary = (IDictionary)(existing ?? Activator.CreateInstance(type, nonPublic: true)!);
        reader.Created(dictionary);
        switch (json.Kind)
        {
            case JsonKind.Object:
                for (var parts = json.GetEnumerator(); parts.MoveNext();)
                {
                    var name = parts.Current;
                    parts.MoveNext();
                    if (!JsonMetadata.IsReserved(name.Raw))
                        Put(reader, dictionary, name, parts.Current);
                }
                break;
            case JsonKind.Array:
                foreach (var pair in json)
                    if (pair.Member("Key") is { } key && pair.Member("Value") is { } value)
                        Put(reader, dictionary, key, value);
                break;
            default:
                throw new FormatException($"A dictionary was expected, not {json.Kind}.");
        }
        return dictionary;
    }

    private void Put(JsonReader reader, IDictionary dictionary, JsonValue name, JsonValue json)
    {
        if (reader.TryRead(name, keyType, null, out var key) && key is not null && reader.TryRead(json, valueType, null, out var value))
            dictionary[key] = value;
    }
}

/// <summary>Reads and writes a key with its value, alone or as part of a dictionary that is written as an array.</summary>
internal sealed class PairConverter(Type type) : JsonConverter
{
    private readonly Type[] arguments = type.GetGenericArguments();

    public override bool IsObject(object value) => true;

    public static void Write(JsonWriter writer, object? key, Type keyType, object? value, Type valueType)
    {
        writer.Text.Add("{\"Key\":");
        writer.Write(key, keyType);
        writer.Text.Add(",\"Value\":");
        writer.Write(value, valueType);
        writer.Text.Add('}');
    }

    public override void Write(JsonWriter writer, object value) => Write(
        writer, type.GetProperty("Key")!.GetValue(value), arguments[0], type.GetProperty("Value")!.GetValue(value), arguments[1]);

    public override object? Read(JsonReader reader, JsonValue json, object? existing) =>
        json.Member("Key") is { } key && json.Member("Value") is { } value
        && reader.TryRead(key, arguments[0], null, out var first) && reader.TryRead(value, arguments[1], null, out var second)
            ? Activator.CreateInstance(type, first, second)
            : throw new FormatException("A pair has no valid key and value.");
}
