using Drelan.Kesh.Global.Localization;

namespace Drelan.Kesh.Global.Clock;

public static class TimeTexts
{
    /// <summary>Translates a short duration into the current language.</summary>
    /// <param name="time">A number and the letter of its unit, as returned by <see cref="ITimeManager.GetTimeString(int)"/>.</param>
    public static string TranslateTime(this ILocalizationManager texts, string time) =>
        time is [.. var count, var unit] ? texts.Translate(new LocalizationManager.String($"TIME {unit}", count)) : time;
}
