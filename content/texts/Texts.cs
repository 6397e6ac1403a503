using System.Reflection;
using Drelan.Kesh.Global.Localization;

namespace Drelan.Kesh.Content;

/// <summary>
/// The texts of all languages: a folder for each, with a file for each area of the game. A line is "KEY;Text"; "\n" in a text
/// breaks the line. A key that is new in English has to come in all other languages too.
/// </summary>
public static class Texts
{
    private const string Folder = "texts/";

    public static IReadOnlyDictionary<LanguageType, string> All { get; } = Enum.GetValues<LanguageType>()
        .Select(language => (language, Text: string.Concat(Files($"{Folder}{language}/"))))
        .Where(file => file.Text.Length > 0)
        .ToDictionary(file => file.language, file => file.Text);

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
