using System.Numerics;
using Drelan.Rooms;

namespace Drelan.Engine;

/// <summary>
/// Encodes and decodes the values that players send each other: numbers, texts, vectors, arrays, tables, and types registered under a code.
/// Received bytes are checked here, so that callers get valid values only.
/// </summary>
public sealed class RoomValues(Log log)
{
    private const int DeepestValue = 8;

    private static readonly Dictionary<Type, Kind> plainKinds = new()
    {
        [typeof(byte)] = Kind.Byte,
        [typeof(short)] = Kind.Short,
        [typeof(int)] = Kind.Int,
        [typeof(long)] = Kind.Long,
        [typeof(float)] = Kind.Float,
        [typeof(double)] = Kind.Double,
        [typeof(string)] = Kind.Text,
        [typeof(Vector2)] = Kind.Vector2,
        [typeof(Vector3)] = Kind.Vector3,
        [typeof(Quaternion)] = Kind.Rotation,
        [typeof(bool)] = Kind.True,
    };

    private readonly Dictionary<Type, Custom> byType = [];
    private readonly Custom?[] byCode = new Custom[256];

    private enum Kind : byte
    {
        None,
        False,
        True,
        Byte,
        Short,
        Int,
        Long,
        Float,
        Double,
        Text,
        Vector2,
        Vector3,
        Rotation,
        Bytes,
        List,
        Array,
        Table,
        Custom,
        CustomArray,
    }

    /// <inheritdoc cref="WireReader.IsPossible(Vector3)"/>
    public static bool IsPossible(Vector3 value) => WireReader.IsPossible(value);

    /// <inheritdoc cref="WireReader.IsPossible(Quaternion)"/>
    public static bool IsPossible(Quaternion value) => WireReader.IsPossible(value);

    /// <summary>Allows values of a type to be sent. All players must register the type under the same code.</summary>
    public void Register(Type type, byte code, Func<object, byte[]> write, Func<byte[], object?> read)
    {
        if (byCode[code] is { } other && other.Type != type)
            throw new ArgumentException($"Code {code} belongs to {other.Type.Name} already.", nameof(code));
        byType[type] = byCode[code] = new(type, code, write, read);
    }

    public byte[] Encode(object? value)
    {
        var wire = new WireWriter();
        Write(wire, value);
        return wire.ToArray();
    }

    public object? Decode(byte[] bytes)
    {
        var wire = new WireReader(bytes);
        var value = Read(ref wire);
        return wire.Left == 0 ? value : throw new WireException("There are bytes left after the value.");
    }

    /// <summary>Returns false and logs a warning if the bytes hold no valid value.</summary>
    internal bool TryDecode(byte[] bytes, out object? value)
    {
        try
        {
            value = Decode(bytes);
            return true;
        }
        catch (WireException exception)
        {
            log.Warning($"A value from the room was dropped: {exception.Message}");
            value = null;
            return false;
        }
    }

    internal void Write(WireWriter wire, object? value)
    {
        switch (value)
        {
            case null: wire.Byte((byte)Kind.None); break;
            case bool flag: wire.Byte((byte)(flag ? Kind.True : Kind.False)); break;
            case byte number: Tag(Kind.Byte).Byte(number); break;
            case short number: Tag(Kind.Short).Short(number); break;
            case int number: Tag(Kind.Int).Int(number); break;
            case long number: Tag(Kind.Long).Long(number); break;
            case float number: Tag(Kind.Float).Float(number); break;
            case double number: Tag(Kind.Double).Double(number); break;
            case string text: Tag(Kind.Text).Text(text); break;
            case Vector2 vector: WriteVector2(Tag(Kind.Vector2), vector); break;
            case Vector3 vector: Tag(Kind.Vector3).Vector(vector); break;
            case Quaternion rotation: Tag(Kind.Rotation).Rotation(rotation); break;
            case byte[] bytes: Tag(Kind.Bytes).Block(bytes); break;
            case Array array: WriteArray(wire, array); break;
            case IReadOnlyDictionary<string, object?> table when !byType.ContainsKey(value.GetType()): WriteTable(wire, table); break;
            default: WriteCustom(wire, value); break;
        }

        WireWriter Tag(Kind kind)
        {
            wire.Byte((byte)kind);
            return wire;
        }
    }

    internal object? Read(ref WireReader wire, int depth = 0)
    {
        if (depth > DeepestValue)
            throw new WireException("A value is nested too deeply.");
        var kind = (Kind)wire.Byte();
        return kind switch
        {
            Kind.None => null,
            Kind.False => false,
            Kind.True => true,
            Kind.Byte => wire.Byte(),
            Kind.Short => wire.Short(),
            Kind.Int => wire.Int(),
            Kind.Long => wire.Long(),
            Kind.Float => wire.Float(),
            Kind.Double => wire.Double(),
            Kind.Text => wire.Text(),
            Kind.Vector2 => new Vector2(wire.Float(), wire.Float()),
            Kind.Vector3 => wire.Vector(),
            Kind.Rotation => wire.Rotation(),
            Kind.Bytes => wire.Block(),
            Kind.List => ReadItems(ref wire, typeof(object), depth),
            Kind.Array => ReadItems(ref wire, PlainType((Kind)wire.Byte()), depth),
            Kind.Table => ReadTable(ref wire, depth),
            Kind.Custom => ReadCustom(Find(wire.Byte()), wire.Block()),
            Kind.CustomArray => ReadCustomArray(ref wire),
            _ => throw new WireException($"The kind of value {kind} is unknown."),
        };
    }

    private static Type PlainType(Kind kind)
    {
        foreach (var (type, known) in plainKinds)
            if (known == kind)
                return type;
        throw new WireException($"Arrays of {kind} are not supported.");
    }

    private static object? ReadCustom(Custom custom, byte[] bytes)
    {
        try
        {
            var value = custom.Read(bytes);
            return value is null || custom.Type.IsInstanceOfType(value)
                ? value
                : throw new WireException($"A {custom.Type.Name} was expected, not a {value.GetType().Name}.");
        }
        catch (Exception exception) when (exception is not WireException)
        {
            throw new WireException($"A {custom.Type.Name} can't be read: {exception.Message}");
        }
    }

    private static void WriteVector2(WireWriter wire, Vector2 vector)
    {
        wire.Float(vector.X);
        wire.Float(vector.Y);
    }

    private void WriteArray(WireWriter wire, Array array)
    {
        var element = array.GetType().GetElementType()!;
        if (byType.TryGetValue(element, out var custom))
        {
            wire.Byte((byte)Kind.CustomArray);
            wire.Byte(custom.Code);
            wire.Count(array.Length);
            foreach (var item in array)
                wire.BlockOrNone(item is null ? null : custom.Write(item));
            return;
        }
        if (element == typeof(object))
            wire.Byte((byte)Kind.List);
        else if (plainKinds.TryGetValue(element, out var kind))
        {
            wire.Byte((byte)Kind.Array);
            wire.Byte((byte)kind);
        }
        else
            throw CannotTravel(array);
        wire.Count(array.Length);
        foreach (var item in array)
            Write(wire, item);
    }

    private void WriteTable(WireWriter wire, IReadOnlyDictionary<string, object?> table)
    {
        wire.Byte((byte)Kind.Table);
        wire.Count(table.Count);
        foreach (var (key, value) in table)
        {
            wire.Text(key);
            Write(wire, value);
        }
    }

    private void WriteCustom(WireWriter wire, object value)
    {
        if (!byType.TryGetValue(value.GetType(), out var custom))
            throw CannotTravel(value);
        wire.Byte((byte)Kind.Custom);
        wire.Byte(custom.Code);
        wire.Block(custom.Write(value));
    }

    private Array ReadItems(ref WireReader wire, Type type, int depth)
    {
        var items = Array.CreateInstance(type, wire.Items());
        for (var i = 0; i < items.Length; i++)
        {
            var item = Read(ref wire, depth + 1);
            if (item is null ? type.IsValueType : !type.IsInstanceOfType(item))
                throw new WireException($"An array of {type.Name} contains another type.");
            items.SetValue(item, i);
        }
        return items;
    }

    private Dictionary<string, object?> ReadTable(ref WireReader wire, int depth)
    {
        var table = new Dictionary<string, object?>();
        for (var left = wire.Items(2); left > 0; left--)
            table[wire.Text()] = Read(ref wire, depth + 1);
        return table;
    }

    private Array ReadCustomArray(ref WireReader wire)
    {
        var custom = Find(wire.Byte());
        // Fill a list first: an array of large structs could take many times the memory of the message that claims to hold it.
        var items = new List<object?>();
        for (var left = wire.Items(); left > 0; left--)
            items.Add(wire.BlockOrNone() is { } bytes ? ReadCustom(custom, bytes)
                : custom.Type.IsValueType ? throw new WireException($"An array of {custom.Type.Name} contains null.")
                : null);
        var array = Array.CreateInstance(custom.Type, items.Count);
        Array.Copy(items.ToArray(), array, array.Length);
        return array;
    }

    private Custom Find(byte code) => byCode[code] ?? throw new WireException($"No type is registered under code {code}.");

    private static ArgumentException CannotTravel(object value) =>
        new($"A {value.GetType()} can't travel between players. Register its type with RoomValues.Register.");

    private sealed record Custom(Type Type, byte Code, Func<object, byte[]> Write, Func<byte[], object?> Read);
}
