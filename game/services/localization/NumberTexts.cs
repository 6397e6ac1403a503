namespace Drelan.Kesh.Global.Localization;

/// <summary>Writes numbers, and texts with numbers in them, in the way of the current language.</summary>
public static class NumberTexts
{
    /// <summary>Returns the translation of the key, with the values in place of "{0}", "{1}" and so on.</summary>
    public static string Fill(this ILocalizationManager texts, string key, params object?[] values) =>
        Translations.Fill(texts.Translate(key), values, texts.Culture);

    /// <summary>Returns the number with up to two decimals.</summary>
    /// <param name="unit">"%", "/s", " m" or nothing. The translation of "{0}%", for example, puts it where the language has it.</param>
    public static string Number(this ILocalizationManager texts, float value, string unit = "") =>
        texts.Fill("{0}" + unit, value.ToString("0.##", texts.Culture));

    /// <summary>Returns the change of a value with its sign, as in "+2.5%".</summary>
    /// <inheritdoc cref="Number" path="/param"/>
    public static string Change(this ILocalizationManager texts, float value, string unit = "") =>
        (value < 0 ? "-" : "+") + texts.Number(MathF.Abs(value), unit);
}
