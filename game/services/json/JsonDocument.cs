using System.Globalization;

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
    private readonly List<Node> nodes = [];

    public JsonDocument(string text)
    {
        Text = text;
        new JsonParser(text, nodes).Parse();
    }

    public string Text { get; }

    public JsonValue Root => new(this, 0);

    /// <param name="End">The index behind the last value inside it.</param>
    /// <param name="Start">Where its characters begin; for texts, behind the quote.</param>
    /// <param name="Escaped">Whether a text holds escapes.</param>
    public readonly record struct Node(JsonKind Kind, bool Escaped, int Start, int Length, int End);

    public Node this[int index] => nodes[index];
}

/// <summary>A place in a parsed text.</summary>
internal readonly record struct JsonValue(JsonDocument Document, int Index)
{
    private JsonDocument.Node Node => Document[Index];

    public JsonKind Kind => Node.Kind;

    public bool IsNumber => Kind is JsonKind.Integer or JsonKind.Floating;

    /// <summary>The value behind this one, whatever it holds.</summary>
    public JsonValue Next => new(Document, Node.End);

    /// <summary>The characters as they stand in the text.</summary>
    public ReadOnlySpan<char> Raw => Document.Text.AsSpan(Node.Start, Node.Length);

    public string Text => Node.Escaped ? JsonParser.Unescape(Raw) : Raw.ToString();

    public double Floating => double.Parse(Raw, NumberStyles.Float, CultureInfo.InvariantCulture);

    public bool Is(string text) => !Node.Escaped && Raw.SequenceEqual(text);

    /// <summary>The elements of an array.</summary>
    public IEnumerable<JsonValue> Elements
    {
        get
        {
            for (var at = Index + 1; at < Node.End; at = Document[at].End)
                yield return new(Document, at);
        }
    }

    /// <summary>The names and values of an object.</summary>
    public IEnumerable<(JsonValue Name, JsonValue Value)> Members
    {
        get
        {
            for (var at = Index + 1; at < Node.End; at = Document[at + 1].End)
                yield return (new(Document, at), new(Document, at + 1));
        }
    }

    public JsonValue? Member(string name)
    {
        if (Kind == JsonKind.Object)
            for (var at = Index + 1; at < Node.End; at = Document[at + 1].End)
                if (new JsonValue(Document, at).Is(name))
                    return new(Document, at + 1);
        return null;
    }

    public int Count
    {
        get
        {
            var count = 0;
            for (var at = Index + 1; at < Node.End; at = Document[Kind == JsonKind.Object ? at + 1 : at].End)
                count++;
            return count;
        }
    }
}
