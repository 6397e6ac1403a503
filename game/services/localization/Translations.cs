using System.Globalization;
using System.Text;
using System.Text.RegularExpressions;

namespace Drelan.Kesh.Global.Localization;

/// <summary>The texts of one language, and how keys become texts.</summary>
internal sealed partial class Translations(IReadOnlyDictionary<string, string> texts)
{
    /// <summary>Deeper than any text refers to others, so that two that name each other do no harm.</summary>
    private const int DeepestNesting = 16;

    /// <summary>The text of a key or of several between tildes; none when no key has one.</summary>
    public string? Find(string text)
    {
        if (!text.Contains('~'))
            return texts.TryGetValue(text, out var found) && found.Length > 0 ? found : LocalizationUtils.StringIsWhiteSpaces(text) ? text : null;
        var pieces = new List<string>();
        LocalizationUtils.SplitTextOnKeys(text, pieces, exceptWhiteSpaces: false);
        var joined = string.Concat(pieces.Select(piece =>
            LocalizationUtils.StringIsWhiteSpaces(piece) ? piece : texts.GetValueOrDefault(piece, "")));
        return joined.Length > 0 ? joined : null;
    }

    /// <summary>The text of a key, in which further keys may stand between braces. Numbers between braces stay for <see cref="Fill"/>.</summary>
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
            // A brace without its partner is a character like any other.
            at = Math.Max(close, open) + 1;
            var inner = close < 0 ? "" : text[(open + 1)..close];
            expanded.Append(close < 0 ? "{" : IsPlaceholder(text.AsSpan(open..(close + 1))) ? text[open..(close + 1)] : Expand(inner, depth + 1));
        }
        return expanded.Append(text, at, text.Length - at).ToString();
    }

    /// <summary>Puts the arguments in the places of "{0}", "{1:0.0}" and so on. Everything else stays, also in the arguments.</summary>
    public static string Fill(string text, object?[] args) => Placeholder().Replace(text, place =>
    {
        if (!int.TryParse(place.Groups[1].ValueSpan, out var number) || number >= args.Length)
            return place.Value;
        try
        {
            return string.Format(CultureInfo.CurrentCulture, $"{{0{place.Groups[2].Value}}}", args[number]);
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
