using System.Globalization;
using Drelan.Kesh.Global.Localization;
using Drelan.Kesh.Mission.Items;

namespace Drelan.Kesh.Mission.Sources;

internal static class MissingTool
{
    private const string WrongTool = " (Incompatible tool!)";

    /// <summary>What follows the name of an option that waits for a tool.</summary>
    public static string TellMissing(this ILocalizationManager localizationManager, IItemInfo? tool) =>
        string.Format(CultureInfo.InvariantCulture, localizationManager.Translate(WrongTool), localizationManager.Translate(tool?.GetTitle() ?? ""));
}
