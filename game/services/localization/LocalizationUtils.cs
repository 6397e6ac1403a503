namespace Drelan.Kesh.Global.Localization;

public static class LocalizationUtils
{
    /// <summary>
    /// Characters with a meaning in translated texts, and the private-use characters that replace them in player input until it is
    /// displayed.
    /// </summary>
    private const string Meaningful = "{}~\\";
    private const string Harmless = "\uE07B\uE07D\uE07E\uE05C";

    /// <summary>Whether the text consists of spaces only. Other white space counts as text.</summary>
    public static bool StringIsWhiteSpaces(string text) => text.AsSpan().Trim(' ').IsEmpty;

    /// <summary>Splits the text at every tilde. Drops empty parts and, if requested, those that consist of spaces.</summary>
    public static void SplitTextOnKeys(string text, List<string> list, bool exceptWhiteSpaces) =>
        list.AddRange(text.Split('~', StringSplitOptions.RemoveEmptyEntries).Where(piece => !exceptWhiteSpaces || !StringIsWhiteSpaces(piece)));

    /// <summary>
    /// Protects player input, such as a nickname, that becomes part of a key or a title. The translation then shows all its
    /// characters unchanged.
    /// </summary>
    public static string Literal(string typed) => Exchange(typed, Meaningful, Harmless);

    internal static string Shown(string text) => Exchange(text, Harmless, Meaningful);

    private static string Exchange(string text, string from, string to) => text.AsSpan().IndexOfAny(from) < 0
        ? text
        : string.Concat(text.Select(character => from.IndexOf(character) is >= 0 and var at ? to[at] : character));
}
