/*
 * Writes a graph of values as JSON in two passes. Write appends to Text, and converters call back
 * into it for the parts of a value. A shared instance gets a number, its index in places, when it
 * is first met; later occurrences become a $ref and mark that place. Finish then inserts an $id at
 * the marked places, so call it once, after the last Write.
 */
namespace Drelan.Kesh.Global.JSON;

/// <summary>Writes a value as text. An object that occurs again is written as a reference to its first occurrence.</summary>
internal sealed class JsonWriter : IDisposable
{
    private const int DeepestNesting = 200;

    /// <summary>
    /// Compares by identity, so two equal but separate instances get separate numbers.
    /// </summary>
    private readonly Dictionary<object, int> numbers = new(ReferenceEqualityComparer.Instance);
    private readonly List<Place> places = [];
    private int depth;

    private readonly record struct Place(int Start, int End, bool IsObject, bool IsReferred);

    public JsonText Text { get; } = new();

    /// <param name="declared">The type that the reader expects. If the value has another type, this is written, too.</param>
    public void Write(object? value, Type declared)
    {
        if (value is null)
        {
            Text.Add("null");
            return;
        }
        var converter = JsonConverter.Of(value.GetType());
        if (!converter.IsShared)
            WriteForm(converter, value, declared);
        else if (numbers.TryGetValue(value, out var number))
        {
            places[number] = places[number] with { IsReferred = true };
            Text.Add($"{{\"$ref\":\"{number}\"}}");
        }
        else
            WriteFirst(converter, value, declared);
    }

    /// <summary>Writes a part of a value. If it can't be written, removes what was written of it and returns false.</summary>
    public bool TryWrite(string prefix, object? value, Type declared)
    {
        // Remembers text, places and nesting together, because WriteFirst does not lower depth
        // when it throws.
        var (length, count, level) = (Text.Length, places.Count, depth);
        try
        {
            Text.Add(prefix);
            Write(value, declared);
            return true;
        }
        catch (NotSupportedException)
        {
            Text.CutTo(length);
            depth = level;
            // Instances first met in the dropped part must be forgotten. A later occurrence would
            // otherwise refer to text that is gone.
            foreach (var (instance, number) in numbers.ToArray())
                if (number >= count)
                    numbers.Remove(instance);
            places.RemoveRange(count, places.Count - count);
            return false;
        }
    }

    public string Finish()
    {
        for (var number = 0; number < places.Count; number++)
            if (places[number] is { IsReferred: true } place)
                AddId(place, number);
        return Text.ToString();
    }

    public void Dispose() => Text.Dispose();

    private void WriteFirst(JsonConverter converter, object value, Type declared)
    {
        if (++depth > DeepestNesting)
            throw new NotSupportedException("The record is nested too deeply to be saved.");
        var number = places.Count;
        numbers.Add(value, number);
        // Reserves the slot before the content is written, so that nested values get higher
        // numbers and a cycle back to this value can already mark it.
        places.Add(default);
        var start = Text.Length;
        var isObject = WriteForm(converter, value, declared);
        places[number] = new(start, Text.Length, isObject, places[number].IsReferred);
        depth--;
    }

    /// <summary>Writes the value, with its type if needed. Returns whether the result is an object.</summary>
    private bool WriteForm(JsonConverter converter, object value, Type declared)
    {
        var type = value.GetType();
        var isObject = converter.IsObject(value);
        // If the declared type is sealed, the reader needs no type name, as for an int in an int?
        // field.
        if (type == declared || declared.IsSealed)
        {
            converter.Write(this, value);
            return isObject;
        }
        // An int 5 in an object field becomes {"$content":5,"$type":"System.Int32"}.
        if (!isObject)
            Text.Add("{\"$content\":");
        converter.Write(this, value);
        // Reopens the object by removing its closing brace. An empty {} leaves {, after which no
        // comma may follow.
        if (isObject)
            Text.CutTo(Text.Length - 1);
        if (Text.Last != '{')
            Text.Add(',');
        Text.Add("\"$type\":");
        Text.AddString(TypeNames.NameOf(type));
        Text.Add('}');
        return true;
    }

    /// <summary>
    /// The content [1] with number 0 becomes {"$content":[1],"$id":"0"}. A length of 2 means {},
    /// where the id needs no comma.
    /// </summary>
    private void AddId(Place place, int number)
    {
        if (!place.IsObject)
        {
            Text.Insert(place.Start, "{\"$content\":");
            Text.Insert(place.End, $",\"$id\":\"{number}\"}}");
        }
        else
            Text.Insert(place.End - 1, place.End - place.Start > 2 ? $",\"$id\":\"{number}\"" : $"\"$id\":\"{number}\"");
    }
}
