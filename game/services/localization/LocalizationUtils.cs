namespace Drelan.Kesh.Global.Localization;

public static class LocalizationUtils
{
    /// <summary>Whether the text consists of spaces only. Other white space counts as text.</summary>
    public static bool StringIsWhiteSpaces(string text) => text.AsSpan().Trim(' ').IsEmpty;

    /// <summary>Splits the text at every tilde. Drops empty parts and, if requested, those that consist of spaces.</summary>
    public static void SplitTextOnKeys(string text, List<string> list, bool exceptWhiteSpaces) =>
        list.AddRange(
            text.Split('~', StringSplitOptions.RemoveEmptyEntries).Where(piece => !exceptWhiteSpaces || !StringIsWhiteSpaces(piece)));
}
