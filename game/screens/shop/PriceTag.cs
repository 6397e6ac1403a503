using Drelan.Kesh.Common.Kit;
using Drelan.Kesh.Global.Localization;

namespace Drelan.Kesh.Global.InApps;

internal static class PriceTag
{
    /// <summary>
    /// Shows a price on a button. If the player has too few gems, it shows how many are missing, and the button can't be pressed.
    /// </summary>
    /// <param name="key">Translation key of a text with a place for the gems.</param>
    public static void ShowPrice(this ILocalizationManager texts, Button button, string key, int price, int missing)
    {
        button.Interactable = missing <= 0;
        var gems = missing <= 0 ? price : missing;
        button.Caption()!.Text = texts.Fill(missing <= 0 ? key : "SHOP MORE GEMS", texts.Fill(gems == 1 ? "{0} Gem" : "{0} Gems", gems));
    }
}
