using System.Formats.Nrbf;

namespace Drelan.Kesh.Global.Network;

/// <summary>
/// Builds an object from an [MS-NRBF] stream. The fields decide which types are built, not the stream, as it may come from a tampered game.
/// Only where a field can hold several types, the stream selects one of the game's classes by name.
/// </summary>
internal sealed class NrbfReader(int streamLength)
{
    private const int DeepestObject = 24;

    private readonly Dictionary<SerializationRecordId, object> built = [];

    public static object? Read(byte[] data, Type root)
    {
        if (data.AsSpan().SequenceEqual(NrbfWriter.Nothing))
            return null;
        if (FastNrbfReader.TryRead(data, root, out var value))
            return value;
        using var stream = new MemoryStream(data, writable: false);
        var record = NrbfDecoder.Decode(stream);
        return new NrbfReader(data.Length).Build(root, record, 0);
    }

    private object? Build(Type type, object? value, int depth)
    {
        if (depth > DeepestObject)
            throw new InvalidDataException("The objects are nested too deeply.");
        return value switch
        {
            null => type.IsValueType && Nullable.GetUnderlyingType(type) is null
                ? throw new InvalidDataException($"A {type.Name} is missing.")
                : null,
            PrimitiveTypeRecord primitive => Checked(type, primitive.Value),
            ClassRecord record => BuildRecord(type, record, depth),
            ArrayRecord array => BuildArray(type, array, depth),
            _ => Checked(type, value),
        };
    }

    /// <summary>
    /// Returns the value if it has exactly the requested type, and throws otherwise. Infinity and NaN are refused, as they would spoil
    /// every value that is calculated from them.
    /// </summary>
    private static object Checked(Type type, object value)
    {
        if (!type.IsInstanceOfType(value) && Nullable.GetUnderlyingType(type) != value.GetType())
            throw new InvalidDataException($"A {type.Name} was expected, not a {value.GetType().Name}.");
        return value is float number && !float.IsFinite(number) || value is double large && !double.IsFinite(large)
            ? throw new InvalidDataException("A number is not finite.")
            : value;
    }

    private object BuildRecord(Type type, ClassRecord record, int depth)
    {
        if (built.TryGetValue(record.Id, out var known))
            return Checked(type, known);
        var shape = Shape.Of(NetworkTypes.Choose(type, record.TypeName.FullName));
        var made = shape.Create();
        if (!made.GetType().IsValueType)
            built.Add(record.Id, made);
        var values = new object?[shape.Members.Length];
        for (var i = 0; i < values.Length; i++)
            values[i] = Build(shape.Members[i].Type, record.GetRawValue(shape.Members[i].Name), depth + 1);
        return shape.Fill(made, values);
    }

    private object BuildArray(Type type, ArrayRecord record, int depth)
    {
        // Build an array only once, however often the stream refers to it. Otherwise, a small stream could grow without limit.
        if (built.TryGetValue(record.Id, out var known))
            return Checked(type, known);
        // The format can declare any number of nulls in five bytes. This game's streams use at least one byte for each item.
        if (record.Lengths is not [var length] || length > streamLength)
            throw new InvalidDataException("An array is longer than its stream.");
        if (record is SZArrayRecord<SerializationRecord> or SZArrayRecord<object> or SZArrayRecord<string>)
            return BuildItems(type.GetElementType() ?? typeof(object), record, depth);
        if (!type.IsArray || !record.TypeNameMatches(type))
            throw new InvalidDataException($"A {type.Name} was expected, not an array of another type.");
        var plain = record.GetArray(type);
        if (plain is float[] numbers && !Array.TrueForAll(numbers, float.IsFinite))
            throw new InvalidDataException("A number is not finite.");
        built.Add(record.Id, plain);
        return plain;
    }

    private Array BuildItems(Type element, ArrayRecord record, int depth)
    {
        object?[] items = record switch
        {
            SZArrayRecord<SerializationRecord> records => records.GetArray(),
            SZArrayRecord<string> texts => texts.GetArray(),
            _ => ((SZArrayRecord<object>)record).GetArray(),
        };
        var made = Array.CreateInstance(element, items.Length);
        built.Add(record.Id, made);
        for (var i = 0; i < items.Length; i++)
            made.SetValue(Build(element, items[i], depth + 1), i);
        return made;
    }
}
