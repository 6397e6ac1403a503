/*
 * Reads a JSON array into a new array and ignores the existing one, as the length of an array is
 * fixed; writing is left to CollectionConverter.
 */
namespace Drelan.Kesh.Global.JSON;

internal sealed class ArrayConverter(Type element) : JsonConverter
{
    public override bool IsShared => true;

    public override void Write(JsonWriter writer, object value) => CollectionConverter.WriteElements(writer, (Array)value, element);

    public override object? Read(JsonReader reader, JsonValue json, object? existing)
    {
        if (json.Kind != JsonKind.Array)
            throw new FormatException($"An array was expected, not {json.Kind}.");
        var array = Array.CreateInstance(element, json.Count);
        reader.Created(array);
        var count = 0;
        foreach (var part in json)
            if (reader.TryRead(part, element, null, out var value))
                array.SetValue(value, count++);
        // Elements that TryRead refuses leave no gap: if 1 of 4 is refused, count is 3 and the
        // first 3 slots are copied to a shorter array.
        if (count == array.Length)
            return array;
        var shorter = Array.CreateInstance(element, count);
        Array.Copy(array, shorter, count);
        return shorter;
    }
}
