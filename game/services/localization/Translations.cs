using System.Globalization;
using System.Text;
using System.Text.RegularExpressions;

namespace Drelan.Kesh.Global.Localization;

/// <summary>The texts of one language. Replaces keys and arguments in them.</summary>
internal sealed partial class Translations(IReadOnlyDictionary<string, string> texts)
{
    /// <summary>The deepest nesting of keys in texts. Stops texts that refer to each other.</summary>
    private const int DeepestNesting = 16;

    /// <summary>Returns the text of a key, or of several keys between tildes. Null if none of them has a text.</summary>
    public string? Find(string text)
    {
        if (!text.Contains('~'))
            return texts.TryGetValue(text, out var found) && found.Length > 0 ? found
                : LocalizationUtils.StringIsWhiteSpaces(text) ? text
                : null;
        var pieces = new List<string>();
        LocalizationUtils.SplitTextOnKeys(text, pieces, exceptWhiteSpaces: false);
        var joined = string.Concat(pieces.Select(piece =>
            LocalizationUtils.StringIsWhiteSpaces(piece) ? piece : texts.GetValueOrDefault(piece, "")));
        return joined.Length > 0 ? joined : null;
    }

    /// <summary>
    /// Returns the text of a key and replaces further keys between braces in it. Numbers between braces are left for
    /// <see cref="Fill"/>.
    /// </summary>
    public string Expand(string key, int depth = 0)
    {
        if (depth > DeepestNesting)
            return key;
        var text = key.AsSpan().IndexOfAny('{', '}') < 0 ? Find(key) ?? key : key;
        if (!text.Contains('{'))
            return text;
        var expanded = new StringBuilder(text.Length);
        var at = 0;
        while (text.IndexOf('{', at) is >= 0 and var open)
        {
            expanded.Append(text, at, open - at);
            var close = Partner(text, open);
            // A brace without a partner is a normal character.
            at = Math.Max(close, open) + 1;
            var inner = close < 0 ? "" : text[(open + 1)..close];
            expanded.Append(close < 0 ? "{"
                : IsPlaceholder(text.AsSpan(open..(close + 1))) ? text[open..(close + 1)]
                : Expand(inner, depth + 1));
        }
        return expanded.Append(text, at, text.Length - at).ToString();
    }

    /// <summary>Replaces "{0}", "{1:0.0}" and so on by the arguments. Braces inside the arguments are not replaced.</summary>
    public static string Fill(string text, object?[] args, CultureInfo culture) => Placeholder().Replace(text, place =>
    {
        if (!int.TryParse(place.Groups[1].ValueSpan, out var number) || number >= args.Length)
            return place.Value;
        try
        {
            return string.Format(culture, $"{{0{place.Groups[2].Value}}}", args[number]);
        }
        catch (FormatException)
        {
            return place.Value;
        }
    });

    private static bool IsPlaceholder(ReadOnlySpan<char> group)
    {
        foreach (var match in Placeholder().EnumerateMatches(group))
            return match.Length == group.Length;
        return false;
    }

    private static int Partner(string text, int open)
    {
        var depth = 0;
        for (var at = open; at < text.Length; at++)
            if (text[at] == '{')
                depth++;
            else if (text[at] == '}' && --depth == 0)
                return at;
        return -1;
    }

    [GeneratedRegex(@"\{(\d+)([,:][^{}]*)?\}")]
    private static partial Regex Placeholder();
}
