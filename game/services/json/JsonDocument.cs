using System.Globalization;
using System.Runtime.InteropServices;

namespace Drelan.Kesh.Global.JSON;

internal enum JsonKind : byte
{
    Null,
    True,
    False,
    Integer,
    Floating,
    Text,
    Array,
    Object,
}

/// <summary>
/// A parsed text as a flat list of values. Containers come before their content, and the names of members before their values. The
/// type of an object may follow after its members, so the whole text is parsed before any object is created.
/// </summary>
internal sealed class JsonDocument
{
    private readonly List<Node> nodes;

    public JsonDocument(string text)
    {
        Text = text;
        // Large enough for most records. Growing the list would copy it several times.
        nodes = new(text.Length / 8 + 4);
        new JsonParser(text, nodes).Parse();
    }

    public string Text { get; }

    public JsonValue Root => new(this, 0);

    /// <param name="End">Index after the last value inside this one.</param>
    /// <param name="Start">Index of the first character. For texts, the one after the quotation mark.</param>
    /// <param name="IsSpecial">
    /// For texts, whether they contain escapes. For objects, whether they may have members that are <see cref="JsonMetadata"/>.
    /// </param>
    public readonly record struct Node(JsonKind Kind, bool IsSpecial, int Start, int Length, int End);

    public ref readonly Node this[int index] => ref CollectionsMarshal.AsSpan(nodes)[index];
}

/// <summary>A value in a parsed text.</summary>
internal readonly record struct JsonValue(JsonDocument Document, int Index)
{
    private ref readonly JsonDocument.Node Node => ref Document[Index];

    public JsonKind Kind => Node.Kind;

    public bool IsNumber => Kind is JsonKind.Integer or JsonKind.Floating;

    /// <summary>The characters of the value as they are in the text, with escapes.</summary>
    public ReadOnlySpan<char> Raw => Document.Text.AsSpan(Node.Start, Node.Length);

    public string Text => Node.IsSpecial ? JsonParser.Unescape(Raw) : Raw.ToString();

    public double Floating => double.Parse(Raw, NumberStyles.Float, CultureInfo.InvariantCulture);

    public bool Is(string text) => !Node.IsSpecial && Raw.SequenceEqual(text);

    /// <inheritdoc cref="JsonDocument.Node.IsSpecial"/>
    public bool IsSpecial => Node.IsSpecial;

    /// <summary>Returns the elements of an array, or the names and values of an object in turn.</summary>
    public Enumerator GetEnumerator() => new(Document, Index + 1, Node.End);

    public JsonValue? Member(string name)
    {
        if (Kind == JsonKind.Object)
            for (var parts = GetEnumerator(); parts.MoveNext();)
            {
                var found = parts.Current.Is(name);
                parts.MoveNext();
                if (found)
                    return parts.Current;
            }
        return null;
    }

    /// <summary>The number of elements or members.</summary>
    public int Count
    {
        get
        {
            var count = 0;
            foreach (var _ in this)
                count++;
            return Kind == JsonKind.Object ? count / 2 : count;
        }
    }

    public struct Enumerator(JsonDocument document, int next, int end)
    {
        public JsonValue Current { get; private set; }

        public bool MoveNext()
        {
            if (next >= end)
                return false;
            Current = new(document, next);
            next = document[next].End;
            return true;
        }
    }
}
