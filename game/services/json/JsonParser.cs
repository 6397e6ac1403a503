using System.Globalization;
using System.Text;

namespace Drelan.Kesh.Global.JSON;

/// <summary>
/// Parses a text into the values of a <see cref="JsonDocument"/>. Throws a <see cref="FormatException"/> if the text is malformed.
/// </summary>
internal ref struct JsonParser(string text, List<JsonDocument.Node> nodes)
{
    /// <summary>The deepest nesting allowed. No record needs as much, and the stack of every thread is large enough for it.</summary>
    private const int DeepestNesting = 256;

    private readonly ReadOnlySpan<char> text = text;
    private int at;
    private int depth;

    public void Parse()
    {
        ParseValue("a value");
        SkipSpace();
        if (at < text.Length)
            throw Fault($"Unexpected text behind the value: '{text[at]}'");
    }

    private void ParseValue(string what)
    {
        switch (Peek(what))
        {
            case '{': ParseObject(); break;
            case '[': ParseArray(); break;
            case '"': ParseText(); break;
            default: ParseWord(); break;
        }
    }

    private void ParseObject()
    {
        var index = Open(JsonKind.Object);
        var isSpecial = false;
        while (Peek("an object") != '}')
        {
            if (text[at] != '"')
                throw Fault("No closing } for object");
            ParseText();
            isSpecial |= JsonMetadata.IsSuspicious(text.Slice(nodes[^1].Start, nodes[^1].Length));
            if (Peek("an object") != ':')
                throw Fault("No : behind the name of a member");
            at++;
            ParseValue("an object");
            if (Peek("an object") == ',')
                at++;
            else if (text[at] != '}')
                throw Fault("No closing } for object");
        }
        Close(index, isSpecial);
    }

    private void ParseArray()
    {
        var index = Open(JsonKind.Array);
        while (Peek("an array") != ']')
        {
            ParseValue("an array");
            if (Peek("an array") == ',')
                at++;
            else if (text[at] != ']')
                throw Fault("No closing ] for array");
        }
        Close(index);
    }

    private int Open(JsonKind kind)
    {
        if (++depth > DeepestNesting)
            throw Fault("Nested too deeply");
        nodes.Add(new(kind, false, at++, 0, 0));
        return nodes.Count - 1;
    }

    private void Close(int index, bool isSpecial = false)
    {
        at++;
        depth--;
        nodes[index] = nodes[index] with { IsSpecial = isSpecial, Length = at - nodes[index].Start, End = nodes.Count };
    }

    private void ParseText()
    {
        var start = ++at;
        var escaped = false;
        while (true)
        {
            var length = text[at..].IndexOfAny('"', '\\');
            if (length < 0)
                throw Fault("No closing \" for string");
            at += length;
            if (text[at] == '"')
                break;
            escaped = true;
            at = Math.Min(at + 2, text.Length);
        }
        if (escaped)
            Unescape(text[start..at]);
        Add(new(JsonKind.Text, escaped, start, at++ - start, 0));
    }

    private void ParseWord()
    {
        var start = at;
        while (at < text.Length && (char.IsAsciiLetterOrDigit(text[at]) || text[at] is '+' or '-' or '.'))
            at++;
        var word = text[start..at];
        if (word.IsEmpty)
            throw Fault($"Unexpected character '{text[at]}'");
        var kind = word switch
        {
            "null" => JsonKind.Null,
            "true" => JsonKind.True,
            "false" => JsonKind.False,
            "NaN" or "Infinity" or "-Infinity" => JsonKind.Floating,
            _ => word.IndexOfAny('.', 'e', 'E') >= 0 ? JsonKind.Floating : JsonKind.Integer,
        };
        if (kind == JsonKind.Integer && !long.TryParse(word, CultureInfo.InvariantCulture, out _) && !ulong.TryParse(word, out _))
            throw Fault($"Bad Int64 format with {word}");
        if (kind == JsonKind.Floating && !double.TryParse(word, NumberStyles.Float, CultureInfo.InvariantCulture, out _))
            throw Fault($"Bad Double format with {word}");
        Add(new(kind, false, start, word.Length, 0));
    }

    private readonly void Add(in JsonDocument.Node node) => nodes.Add(node with { End = nodes.Count + 1 });

    /// <summary>Skips white space and comments and returns the next character. Throws at the end of the text.</summary>
    private char Peek(string what)
    {
        SkipSpace();
        return at < text.Length ? text[at] : throw Fault($"Unexpected end of input when parsing {what}");
    }

    private void SkipSpace()
    {
        while (at < text.Length)
            if (char.IsWhiteSpace(text[at]))
                at++;
            else if (text[at..].StartsWith("//"))
                SkipTo("\n");
            else if (text[at..].StartsWith("/*"))
                SkipTo("*/");
            else
                break;
    }

    private void SkipTo(string end)
    {
        // Starts after the opening characters, so that "/*/" is not a complete comment.
        var length = text[(at + 2)..].IndexOf(end);
        at = length < 0 ? text.Length : at + 2 + length + end.Length;
    }

    private readonly FormatException Fault(string problem) => new($"{problem} (at character {at}).");

    public static string Unescape(ReadOnlySpan<char> raw)
    {
        var plain = new StringBuilder(raw.Length);
        while (raw.IndexOf('\\') is >= 0 and var escape)
        {
            plain.Append(raw[..escape]);
            var rest = raw[(escape + 1)..];
            if (rest[0] == 'u')
            {
                if (rest.Length < 5
                    || !ushort.TryParse(rest[1..5], NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out var code))
                    throw new FormatException("A \\u needs four hexadecimal digits.");
                plain.Append((char)code);
                raw = rest[5..];
                continue;
            }
            plain.Append(rest[0] switch
            {
                '"' or '\\' or '/' => rest[0],
                'a' => '\a',
                'b' => '\b',
                'f' => '\f',
                'n' => '\n',
                'r' => '\r',
                't' => '\t',
                '0' => '\0',
                _ => throw new FormatException($"The escape sequence \\{rest[0]} is unknown."),
            });
            raw = rest[1..];
        }
        return plain.Append(raw).ToString();
    }
}
