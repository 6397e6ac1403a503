namespace Drelan.Kesh.Global.JSON;

/// <summary>
/// Writes one value. It numbers the instances it meets: one met again becomes a reference to its first place.
/// </summary>
internal sealed class JsonWriter : IDisposable
{
    private const int DeepestNesting = 200;

    private readonly Dictionary<object, int> numbers = new(ReferenceEqualityComparer.Instance);
    private readonly List<Place> places = [];
    private int depth;

    private readonly record struct Place(int Start, int End, bool IsObject, bool IsReferred);

    public JsonText Text { get; } = new();

    /// <param name="declared">What the reader will expect there. Any other type is written down with the value.</param>
    public void Write(object? value, Type declared)
    {
        if (value is null)
        {
            Text.Add("null");
            return;
        }
        var shape = Shape.Of(value.GetType());
        if (!shape.IsShared)
            WriteForm(shape, value, declared);
        else if (numbers.TryGetValue(value, out var number))
        {
            places[number] = places[number] with { IsReferred = true };
            Text.Add($"{{\"$ref\":\"{number}\"}}");
        }
        else
            WriteFirst(shape, value, declared);
    }

    /// <summary>Writes a part that may fail, and leaves out what can't be written.</summary>
    public bool TryWrite(string prefix, object? value, Type declared)
    {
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

    private void WriteFirst(Shape shape, object value, Type declared)
    {
        if (++depth > DeepestNesting)
            throw new NotSupportedException("The record is nested too deeply to be saved.");
        var number = places.Count;
        numbers.Add(value, number);
        places.Add(default);
        var start = Text.Length;
        var isObject = WriteForm(shape, value, declared);
        places[number] = new(start, Text.Length, isObject, places[number].IsReferred);
        depth--;
    }

    /// <summary>True when the outcome is an object.</summary>
    private bool WriteForm(Shape shape, object value, Type declared)
    {
        var type = value.GetType();
        var isObject = shape.IsObject(value);
        if (type == declared || declared.IsSealed)
        {
            shape.Write(this, value);
            return isObject;
        }
        if (!isObject)
            Text.Add("{\"$content\":");
        shape.Write(this, value);
        if (isObject)
            Text.CutTo(Text.Length - 1);
        if (Text.Last != '{')
            Text.Add(',');
        Text.Add("\"$type\":");
        Text.AddString(TypeNames.NameOf(type));
        Text.Add('}');
        return true;
    }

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
