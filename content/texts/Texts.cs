using System.Collections;
using System.Diagnostics.CodeAnalysis;
using System.Reflection;
using Drelan.Kesh.Global.Localization;

namespace Drelan.Kesh.Content;

/// <summary>
/// The texts of all languages: a folder for each, with a file for each area of the game. A line is "KEY;Text"; "\n" in a text
/// breaks the line. A new key needs a text in English and in Russian; the other languages show English until they have one.
/// A new language also needs its <see cref="LanguageType"/>, its name in <see cref="LocalizationManager"/>, and its numbers and dates in
/// LanguageCultures.
/// </summary>
public static class Texts
{
    private const string Folder = "texts/";

    private static readonly LanguageType[] languages =
        [.. Enum.GetValues<LanguageType>().Where(language => NamesOf(language).Any())];

    /// <summary>The texts that exist in each language, without English ones for the missing keys.</summary>
    public static IReadOnlyDictionary<LanguageType, string> Written { get; } = new Shelf(Read);

    public static IReadOnlyDictionary<LanguageType, string> All { get; } =
        new Shelf(language => Completed(Read(language), Read(LanguageType.En)));

    /// <summary>Returns the texts, followed by the lines of the other texts whose keys are missing.</summary>
    public static string Completed(string texts, string others)
    {
        var keys = Lines(texts).Select(Key).ToHashSet(StringComparer.Ordinal);
        return string.Join('\n', [texts, .. Lines(others).Where(line => !keys.Contains(Key(line)))]);
    }

    private static string[] Lines(string texts) => texts.Split('\n', StringSplitOptions.RemoveEmptyEntries);

    private static string Key(string line) => line.Split(';')[0];

    private static string Read(LanguageType language) => string.Join('\n', NamesOf(language).Select(name =>
    {
        using var reader = new StreamReader(Assembly.GetExecutingAssembly().GetManifestResourceStream(name)!);
        return reader.ReadToEnd();
    }));

    private static IEnumerable<string> NamesOf(LanguageType language) => Assembly.GetExecutingAssembly().GetManifestResourceNames()
        .Where(name => name.Replace('\\', '/').StartsWith($"{Folder}{language}/", StringComparison.Ordinal))
        .Order(StringComparer.Ordinal);

    /// <summary>A text for each language, read each time it is asked for: a player needs only one of fifteen.</summary>
    private sealed class Shelf(Func<LanguageType, string> read) : IReadOnlyDictionary<LanguageType, string>
    {
        public string this[LanguageType language] =>
            TryGetValue(language, out var text) ? text : throw new KeyNotFoundException($"There are no texts in {language}.");

        public IEnumerable<LanguageType> Keys => languages;

        public IEnumerable<string> Values => languages.Select(read);

        public int Count => languages.Length;

        public bool ContainsKey(LanguageType language) => languages.Contains(language);

        public bool TryGetValue(LanguageType language, [MaybeNullWhen(false)] out string text)
        {
            text = ContainsKey(language) ? read(language) : null;
            return text is not null;
        }

        public IEnumerator<KeyValuePair<LanguageType, string>> GetEnumerator() =>
            languages.Select(language => KeyValuePair.Create(language, read(language))).GetEnumerator();

        IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
    }
}
