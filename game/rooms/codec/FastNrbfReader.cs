using System.Buffers.Binary;
using System.Text;

namespace Drelan.Kesh.Global.Network;

/// <summary>
/// Reads streams that are laid out exactly as <see cref="NrbfWriter"/> writes them, several times as fast as <see cref="NrbfReader"/>.
/// Gives up on all other streams, which <see cref="NrbfReader"/> then reads.
/// </summary>
internal ref struct FastNrbfReader
{
    private const int HeaderLength = 17;

    /// <summary>Parents stand before the objects that they hold. Going backwards finishes the held objects first.</summary>
    private readonly List<Entry> entries = [];
    private readonly Dictionary<int, Entry> byId = [];
    private readonly Dictionary<int, Shape> shapes = [];
    private readonly Queue<Entry> awaited = new();
    private ReadOnlySpan<byte> left;
    private bool givesUp;

    private FastNrbfReader(ReadOnlySpan<byte> stream) => left = stream;

    public static bool TryRead(ReadOnlySpan<byte> stream, Type root, out object? value)
    {
        value = null;
        if (stream.Length <= HeaderLength || stream[0] != (byte)NrbfRecord.Header)
            return false;
        var reader = new FastNrbfReader(stream[HeaderLength..]);
        reader.Await(BinaryPrimitives.ReadInt32LittleEndian(stream[1..]), root);
        return reader.ReadAll(out value);
    }

    private bool ReadAll(out object? value)
    {
        value = null;
        while (awaited.TryDequeue(out var entry))
        {
            ReadObject(entry);
            if (givesUp)
                return false;
        }
        if ((NrbfRecord)Byte() != NrbfRecord.End || left.Length > 0 || givesUp)
            return false;
        for (var i = entries.Count - 1; i >= 0; i--)
            entries[i].Finish();
        value = entries[0].Result;
        return true;
    }

    private Entry Await(int id, Type type)
    {
        var entry = new Entry(id, type);
        byId.Add(id, entry);
        awaited.Enqueue(entry);
        entries.Add(entry);
        return entry;
    }

    private void ReadObject(Entry entry)
    {
        var record = (NrbfRecord)Byte();
        if (record == NrbfRecord.Library)
        {
            Take(sizeof(int));
            Text();
            record = (NrbfRecord)Byte();
        }
        if (record is NrbfRecord.Class or NrbfRecord.SystemClass or NrbfRecord.KnownClass)
            ReadRecord(entry, record);
        else if (entry.Type.IsArray)
            ReadArray(entry, record);
        else
            givesUp = true;
    }

    private void ReadRecord(Entry entry, NrbfRecord record)
    {
        var id = Int();
        if (entry.Id != id || givesUp || entry.Type.IsAbstract || entry.Type.IsArray || entry.Type == typeof(object))
        {
            givesUp = true;
            return;
        }
        var shape = Shape.Of(entry.Type);
        if (record == NrbfRecord.KnownClass)
            givesUp |= !shapes.TryGetValue(Int(), out var known) || known != shape;
        else if (left.StartsWith(shape.Definition))
        {
            Take(shape.Definition.Length);
            shapes.TryAdd(id, shape);
        }
        else
            givesUp = true;
        if (givesUp)
            return;
        entry.Begin(shape);
        for (var i = 0; i < shape.Members.Length && !givesUp; i++)
            entry.Values[i] = Value(shape.Members[i].Type, shape.Members[i].Primitive);
    }

    private void ReadArray(Entry entry, NrbfRecord record)
    {
        var element = entry.Type.GetElementType()!;
        var primitive = NrbfTypes.Primitive(element);
        givesUp |= entry.Id != Int();
        if (record == NrbfRecord.PrimitiveArray && primitive != 0)
        {
            var length = Int();
            givesUp |= Byte() != primitive;
            ReadItems(entry, element, primitive, length);
        }
        else if (record == NrbfRecord.TextArray && element == typeof(string))
            ReadItems(entry, element, 0, Int());
        else if (record == NrbfRecord.Array && NrbfTypes.KindOf(element) is NrbfKind.Class or NrbfKind.SystemClass)
        {
            // The array must have one dimension, as all arrays from NrbfWriter have.
            givesUp |= Byte() != 0 || Int() != 1;
            var length = Int();
            var detail = NrbfDefinition.DetailOf(element);
            givesUp |= !left.StartsWith(detail);
            Take(detail.Length);
            ReadItems(entry, element, 0, length);
        }
        else
            givesUp = true;
    }

    private void ReadItems(Entry entry, Type element, byte primitive, int length)
    {
        // Each item takes at least one byte, so a small stream can't ask for a large array.
        if (givesUp || length < 0 || length > left.Length)
        {
            givesUp = true;
            return;
        }
        if (element == typeof(byte))
        {
            entry.Result = Take(length).ToArray();
            return;
        }
        entry.Begin(length);
        for (var i = 0; i < length && !givesUp; i++)
            entry.Values[i] = Value(element, primitive);
    }

    private object? Value(Type type, byte primitive)
    {
        if (primitive != 0)
            return Number(primitive);
        var record = (NrbfRecord)Byte();
        switch (record)
        {
            case NrbfRecord.Null:
                givesUp |= type.IsValueType;
                return null;
            case NrbfRecord.Text when type == typeof(string):
                Take(sizeof(int));
                return Text();
            case NrbfRecord.Reference when !type.IsValueType && type != typeof(string):
                var id = Int();
                if (givesUp || !byId.TryGetValue(id, out var known))
                    return givesUp ? null : Await(id, type);
                givesUp |= known.Type != type;
                return known;
            case NrbfRecord.Class or NrbfRecord.SystemClass or NrbfRecord.KnownClass when type.IsValueType && left.Length >= sizeof(int):
                var entry = new Entry(BinaryPrimitives.ReadInt32LittleEndian(left), type);
                entries.Add(entry);
                ReadRecord(entry, record);
                return entry;
            default:
                givesUp = true;
                return null;
        }
    }

    private object? Number(byte primitive)
    {
        switch (primitive)
        {
            case 1: return Byte() != 0;
            case 2: return Byte();
            case 6:
                var large = BitConverter.Int64BitsToDouble(Long());
                givesUp |= !double.IsFinite(large);
                return large;
            case 7: return (short)Short();
            case 8: return Int();
            case 9: return Long();
            case 10: return (sbyte)Byte();
            case 11:
                var number = BitConverter.Int32BitsToSingle(Int());
                givesUp |= !float.IsFinite(number);
                return number;
            case 14: return Short();
            case 15: return (uint)Int();
            case 16: return (ulong)Long();
            default:
                givesUp = true;
                return null;
        }
    }

    private byte Byte() => Take(1) is [var value] ? value : (byte)0;

    private ushort Short() => Take(sizeof(ushort)) is { Length: > 0 } bytes ? BinaryPrimitives.ReadUInt16LittleEndian(bytes) : (ushort)0;

    private int Int() => Take(sizeof(int)) is { Length: > 0 } bytes ? BinaryPrimitives.ReadInt32LittleEndian(bytes) : 0;

    private long Long() => Take(sizeof(long)) is { Length: > 0 } bytes ? BinaryPrimitives.ReadInt64LittleEndian(bytes) : 0;

    private string Text()
    {
        var length = 0;
        for (var shift = 0; shift < 28; shift += 7)
        {
            var part = Byte();
            length |= (part & 0x7F) << shift;
            if (part < 0x80)
                return Encoding.UTF8.GetString(Take(length));
        }
        givesUp = true;
        return "";
    }

    /// <summary>Returns the next bytes and moves on. Gives up and returns nothing if fewer are left.</summary>
    private ReadOnlySpan<byte> Take(int length)
    {
        if (length > left.Length)
        {
            givesUp = true;
            return [];
        }
        var taken = left[..length];
        left = left[length..];
        return taken;
    }

    /// <summary>An object that is being read. Its values may be other entries until all objects have been read.</summary>
    private sealed class Entry(int id, Type type)
    {
        private Shape? shape;

        public int Id { get; } = id;

        public Type Type { get; } = type;

        public object?[] Values { get; private set; } = [];

        public object? Result { get; set; }

        public void Begin(Shape shape)
        {
            this.shape = shape;
            Values = new object?[shape.Members.Length];
            Result = shape.Create();
        }

        public void Begin(int length)
        {
            Values = new object?[length];
            Result = Array.CreateInstance(Type.GetElementType()!, length);
        }

        public void Finish()
        {
            for (var i = 0; i < Values.Length; i++)
                if (Values[i] is Entry entry)
                    Values[i] = entry.Result;
            if (shape is not null)
                Result = shape.Fill(Result!, Values);
            else if (Result is Array array)
                for (var i = 0; i < Values.Length; i++)
                    array.SetValue(Values[i], i);
        }
    }
}
