using Drelan.Kesh.Global.Localization;

namespace Drelan.Kesh.Mission.MainQuest;

/// <summary>Texts about the pond that differ for players who have beaten Vizuv, as its water is clear for them.</summary>
internal static class VictoryTexts
{
    /// <summary>The key of such a text is that of the usual text, followed by this.</summary>
    private const string Ending = "_VICTORY";

    /// <summary>Returns the key of the text that fits the player's pond. Most texts fit both, and keep their key.</summary>
    public static string FindKey(this IMainQuestManager story, ILocalizationManager texts, string key) =>
        story.IsVizuvBeaten() && texts.TryTranslate(key + Ending, "").Length > 0 ? key + Ending : key;
}
