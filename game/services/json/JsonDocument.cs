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
/// A parsed text: its values lie one behind the other, each container before what it holds, member names as texts before their
/// values. A value's type may stand behind its members, so nothing can be built before all is read.
/// </summary>
internal sealed class JsonDocument
{
    private readonly List<Node> nodes;

    public JsonDocument(string text)
    {
        Text = text;
        // Enough for most records: growing would copy all of it several times.
        nodes = new(text.Length / 8 + 4);
        new JsonParser(text, nodes).Parse();
    }

    public string Text { get; }

    public JsonValue Root => new(this, 0);

    /// <param name="End">The index behind the last value inside it.</param>
    /// <param name="Start">Where its characters begin; for texts, behind the quote.</param>
    /// <param name="IsSpecial">For texts: there are escapes in it. For objects: some members may not be members, see <see cref="JsonNotes"/>.</param>
    public readonly record struct Node(JsonKind Kind, bool IsSpecial, int Start, int Length, int End);

    public ref readonly Node this[int index] => ref CollectionsMarshal.AsSpan(nodes)[index];
}

/// <summary>A place in a parsed text.</summary>
internal readonly record struct JsonValue(JsonDocument Document, int Index)
{
    private ref readonly JsonDocument.Node Node => ref Document[Index];

    public JsonKind Kind => Node.Kind;

    public bool IsNumber => Kind is JsonKind.Integer or JsonKind.Floating;

    /// <summary>The characters as they stand in the text.</summary>
    public ReadOnlySpan<char> Raw => Document.Text.AsSpan(Node.Start, Node.Length);

    public string Text => Node.IsSpecial ? JsonParser.Unescape(Raw) : Raw.ToString();

    public double Floating => double.Parse(Raw, NumberStyles.Float, CultureInfo.InvariantCulture);

    public bool Is(string text) => !Node.IsSpecial && Raw.SequenceEqual(text);

    /// <inheritdoc cref="JsonDocument.Node.IsSpecial"/>
    public bool IsSpecial => Node.IsSpecial;

    /// <summary>The elements of an array, or in turn the names and values of an object.</summary>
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

    /// <summary>How many elements or members it has.</summary>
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
