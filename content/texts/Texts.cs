using System.Reflection;
using Drelan.Kesh.Global.Localization;

namespace Drelan.Kesh.Content;

/// <summary>
/// The texts of all languages: a folder for each, with a file for each area of the game. A line is "KEY;Text"; "\n" in a text
/// breaks the line. A key that is new in English has to come in Russian too; the other languages show English until they have it.
/// </summary>
public static class Texts
{
    private const string Folder = "texts/";

    /// <summary>What each language has itself.</summary>
    public static IReadOnlyDictionary<LanguageType, string> Written { get; } = Enum.GetValues<LanguageType>()
        .Select(language => (language, Text: string.Join('\n', Files($"{Folder}{language}/"))))
        .Where(file => file.Text.Length > 0)
        .ToDictionary(file => file.language, file => file.Text);

    public static IReadOnlyDictionary<LanguageType, string> All { get; } =
        Written.ToDictionary(file => file.Key, file => Completed(file.Value, Written[LanguageType.En]));

    /// <summary>The texts, followed by those lines of the others whose keys they lack.</summary>
    public static string Completed(string texts, string others)
    {
        var keys = Lines(texts).Select(Key).ToHashSet(StringComparer.Ordinal);
        return string.Join('\n', [texts, .. Lines(others).Where(line => !keys.Contains(Key(line)))]);
    }

    private static string[] Lines(string texts) => texts.Split('\n', StringSplitOptions.RemoveEmptyEntries);

    private static string Key(string line) => line.Split(';')[0];

    private static IEnumerable<string> Files(string folder)
    {
        var assembly = Assembly.GetExecutingAssembly();
        foreach (var name in assembly.GetManifestResourceNames().Order(StringComparer.Ordinal))
            if (name.Replace('\\', '/').StartsWith(folder, StringComparison.Ordinal))
            {
                using var reader = new StreamReader(assembly.GetManifestResourceStream(name)!);
                yield return reader.ReadToEnd();
            }
    }
}
