/*
 * Keeps one prepared culture per language in a table that is filled once, when the class is first
 * used. WithPoint and WithComma build the entries, which differ only in short date pattern and
 * number separators, and Of looks them up.
 */
using System.Globalization;

namespace Drelan.Kesh.Global.Localization;

/// <summary>
/// How each language writes numbers and dates. .NET has no such rules in the invariant globalization mode of the game.
/// </summary>
internal static class LanguageCultures
{
    /// <summary>
    /// One letter writes no leading zero, two do: for 5 March, d/M gives 5/3 and dd/MM gives 05/03.
    /// </summary>
    private static readonly Dictionary<LanguageType, CultureInfo> cultures = new()
    {
        [LanguageType.En] = WithPoint("d MMM yyyy"),
        [LanguageType.Bn] = WithPoint("d/M/yyyy"),
        [LanguageType.Es] = WithComma("d/M/yyyy"),
        [LanguageType.It] = WithComma("d/M/yyyy"),
        [LanguageType.Zh] = WithPoint("yyyy/M/d"),
        [LanguageType.Ko] = WithPoint("yyyy. M. d."),
        [LanguageType.Ms] = WithPoint("d/M/yyyy"),
        [LanguageType.De] = WithComma("d.M.yyyy"),
        [LanguageType.Nl] = WithComma("d-M-yyyy"),
        [LanguageType.Pt] = WithComma("dd/MM/yyyy"),
        [LanguageType.Ru] = WithComma("dd.MM.yyyy"),
        [LanguageType.Tr] = WithComma("d.MM.yyyy"),
        [LanguageType.Fr] = WithComma("dd/MM/yyyy"),
        [LanguageType.Ur] = WithPoint("d/M/yyyy"),
        [LanguageType.Ja] = WithPoint("yyyy/M/d"),
    };

    /// <summary>
    /// A language without an entry gets the invariant culture. Callers share the instances, so they
    /// must not change them.
    /// </summary>
    public static CultureInfo Of(LanguageType language) => cultures.GetValueOrDefault(language, CultureInfo.InvariantCulture);

    /// <param name="date">Pattern of a short date.</param>
    private static CultureInfo WithPoint(string date)
    {
        // A new instance can be changed, whereas CultureInfo.InvariantCulture is read-only and
        // would throw on the next assignment.
        var culture = new CultureInfo("");
        culture.DateTimeFormat.ShortDatePattern = date;
        return culture;
    }

    private static CultureInfo WithComma(string date)
    {
        // Both separators change together, so that they stay different: 1234.5 as N1 becomes
        // 1.234,5.
        var culture = WithPoint(date);
        (culture.NumberFormat.NumberDecimalSeparator, culture.NumberFormat.NumberGroupSeparator) = (",", ".");
        return culture;
    }
}
