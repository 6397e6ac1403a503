namespace Drelan.Kesh.Global.Localization;

/// <summary>The texts of all languages. Each line has the form "KEY;Text".</summary>
public sealed class LocalizationFileManager(IReadOnlyDictionary<LanguageType, string> files)
{
    public IReadOnlyDictionary<LanguageType, string> Files { get; } = files;

    /// <summary>Returns the texts of a language by their keys. Throws if there are none, or if a key occurs twice.</summary>
    public Dictionary<string, string> Read(LanguageType language) => Files.TryGetValue(language, out var file)
        ? Parse(file)
        : throw new KeyNotFoundException($"Localization file for '{language}' not find");

    /// <summary>
    /// Parses the texts of a language. A text ends at the next semicolon, and the two characters "\n" in it become a line break.
    /// </summary>
    public static Dictionary<string, string> Parse(string file)
    {
        var texts = new Dictionary<string, string>(StringComparer.Ordinal);
        foreach (var line in file.Split('\n'))
        {
            var fields = line.TrimEnd('\r').Split(';');
            if (fields is [var blank] && LocalizationUtils.StringIsWhiteSpaces(blank))
                continue;
            if (!texts.TryAdd(fields[0], fields.Length > 1 ? fields[1].Replace("\\n", "\n") : ""))
                throw new FormatException($"Found duplicate key: '{fields[0]}.'");
        }
        return texts;
    }
}
