namespace Drelan.Kesh.Global.Localization;

public static class LocalizationUtils
{
    /// <summary>Characters that mean something in a text, and the ones that stand for them in typed text until it is shown.</summary>
    private const string Meaningful = "{}~\\";
    private const string Harmless = "\uE07B\uE07D\uE07E\uE05C";

    /// <summary>Whether there is nothing but spaces. Other white space counts as text.</summary>
    public static bool StringIsWhiteSpaces(string text) => text.AsSpan().Trim(' ').IsEmpty;

    /// <summary>Splits at every tilde. Empty pieces are dropped and, when asked, those of spaces too.</summary>
    public static void SplitTextOnKeys(string text, List<string> list, bool exceptWhiteSpaces) =>
        list.AddRange(text.Split('~', StringSplitOptions.RemoveEmptyEntries).Where(piece => !exceptWhiteSpaces || !StringIsWhiteSpaces(piece)));

    /// <summary>
    /// What somebody typed, such as a nickname, to be put into a key or a title: the translation shows it as it is, whatever
    /// characters it holds.
    /// </summary>
    public static string Literal(string typed) => Exchange(typed, Meaningful, Harmless);

    internal static string Shown(string text) => Exchange(text, Harmless, Meaningful);

    private static string Exchange(string text, string from, string to) => text.AsSpan().IndexOfAny(from) < 0
        ? text
        : string.Concat(text.Select(character => from.IndexOf(character) is >= 0 and var at ? to[at] : character));
}
