using System.Text;

namespace Drelan.Kesh.Global.Network;

/// <summary>Writes an object and everything that it refers to as one [MS-NRBF] stream. Equal contents always give equal bytes.</summary>
internal sealed class NrbfWriter
{
    private readonly MemoryStream stream = new(1024);
    private readonly BinaryWriter output;
    private readonly Dictionary<object, int> ids = new(ReferenceEqualityComparer.Instance);
    private readonly Dictionary<Shape, int> written = [];
    private readonly Queue<(object Value, int Id)> waiting = new();
    private int lastId = NrbfDefinition.LibraryId;
    private bool libraryWritten;

    private NrbfWriter() => output = new(stream, Encoding.UTF8);

    /// <summary>The stream that stands for null, as the format always needs a root object.</summary>
    public static byte[] Nothing { get; } = [0, 0, 0, 0, 0, 255, 255, 255, 255, 1, 0, 0, 0, 0, 0, 0, 0, 10, 11];

    public static byte[] Write(object? root)
    {
        if (root is null)
            return Nothing;
        var writer = new NrbfWriter();
        writer.WriteAll(root);
        return writer.stream.ToArray();
    }

    private void WriteAll(object root)
    {
        Begin(NrbfRecord.Header);
        var rootId = ++lastId;
        output.Write(rootId);
        output.Write(-1);
        output.Write(1);
        output.Write(0);
        ids.Add(root, rootId);
        waiting.Enqueue((root, rootId));
        while (waiting.TryDequeue(out var next))
            if (next.Value is Array array)
                WriteArray(array, next.Id);
            else if (next.Value is string text)
                WriteText(text, next.Id);
            else
                WriteRecord(next.Value, next.Id);
        Begin(NrbfRecord.End);
    }

    private void Begin(NrbfRecord record) => output.Write((byte)record);

    private void WriteText(string text, int id)
    {
        Begin(NrbfRecord.Text);
        output.Write(id);
        output.Write(text);
    }

    private void WriteRecord(object value, int id)
    {
        var shape = Shape.Of(value.GetType());
        if (written.TryGetValue(shape, out var like))
        {
            Begin(NrbfRecord.KnownClass);
            output.Write(id);
            output.Write(like);
        }
        else
        {
            written.Add(shape, id);
            WriteClass(shape, id);
        }
        foreach (var member in shape.Members)
            WriteValue(member.Primitive != 0, member.Get(value));
    }

    private void WriteClass(Shape shape, int id)
    {
        if (shape.NeedsLibrary)
            WriteLibrary();
        Begin(shape.IsSystem ? NrbfRecord.SystemClass : NrbfRecord.Class);
        output.Write(id);
        output.Write(shape.Definition);
    }

    private void WriteLibrary()
    {
        if (libraryWritten)
            return;
        libraryWritten = true;
        Begin(NrbfRecord.Library);
        output.Write(NrbfDefinition.LibraryId);
        output.Write(NrbfTypes.GameLibrary);
    }

    /// <param name="isPlain">
    /// Whether the value belongs to a member or array of numbers of one type, which are written without a record.
    /// </param>
    private void WriteValue(bool isPlain, object? value)
    {
        if (value is null)
            Begin(NrbfRecord.Null);
        else if (isPlain)
            WritePrimitive(value);
        else if (value is string text)
            WriteText(text, ++lastId);
        else if (NrbfTypes.Primitive(value.GetType()) is not 0 and var primitive)
        {
            // A member of type object does not tell the number's type, so write it too.
            Begin(NrbfRecord.TypedPrimitive);
            output.Write(primitive);
            WritePrimitive(value);
        }
        else if (value.GetType().IsValueType)
            WriteRecord(value, ++lastId);
        else
            WriteReference(value);
    }

    private void WriteReference(object value)
    {
        if (!ids.TryGetValue(value, out var id))
        {
            ids.Add(value, id = ++lastId);
            waiting.Enqueue((value, id));
        }
        Begin(NrbfRecord.Reference);
        output.Write(id);
    }

    private void WriteArray(Array array, int id)
    {
        var element = array.GetType().GetElementType()!;
        var kind = NrbfTypes.KindOf(element);
        // The library must be written before the array that refers to it.
        if (kind == NrbfKind.Class)
            WriteLibrary();
        Begin(kind switch
        {
            NrbfKind.Primitive => NrbfRecord.PrimitiveArray,
            NrbfKind.Text => NrbfRecord.TextArray,
            NrbfKind.Object => NrbfRecord.ObjectArray,
            _ => NrbfRecord.Array,
        });
        output.Write(id);
        if (kind is NrbfKind.Primitive or NrbfKind.Text or NrbfKind.Object)
            output.Write(array.Length);
        else
        {
            output.Write((byte)0);
            output.Write(1);
            output.Write(array.Length);
            output.Write((byte)kind);
        }
        if (kind is not (NrbfKind.Text or NrbfKind.Object))
            NrbfDefinition.WriteDetail(output, element);
        if (array is byte[] bytes)
            output.Write(bytes);
        else
            foreach (var item in array)
                WriteValue(kind == NrbfKind.Primitive, item);
    }

    private void WritePrimitive(object value)
    {
        switch (value)
        {
            case bool flag: output.Write(flag); break;
            case byte number: output.Write(number); break;
            case char letter: output.Write(letter); break;
            case double number: output.Write(number); break;
            case short number: output.Write(number); break;
            case int number: output.Write(number); break;
            case long number: output.Write(number); break;
            case sbyte number: output.Write(number); break;
            case float number: output.Write(number); break;
            case TimeSpan span: output.Write(span.Ticks); break;
            case DateTime time: output.Write(time.Ticks | ((long)time.Kind << 62)); break;
            case ushort number: output.Write(number); break;
            case uint number: output.Write(number); break;
            case ulong number: output.Write(number); break;
        }
    }
}
