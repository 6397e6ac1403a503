using Drelan.Kesh.Global.Localization;
using Drelan.Kesh.Mission.Inventory;
using Drelan.Kesh.Mission.Items;

namespace Drelan.Kesh.Mission.Sources;

internal static class MissingTool
{
    /// <summary>Text key for the end of an option's name. It names the tool or the food that the player lacks for the option.</summary>
    public const string Needs = " (Incompatible tool!)";

    private const string NotInHand = " (Tool not in hand!)";

    /// <summary>
    /// Returns what to add to the name of an option that needs a tool: the tool's name or, if the player has it but does not hold it, the
    /// key that gets it.
    /// </summary>
    /// <param name="isIt">Whether the item with this tag is such a tool.</param>
    public static string TellMissing(
        this ILocalizationManager localizationManager, IItemInfo? tool, IInventoryManager inventoryManager, Func<string, bool> isIt)
    {
        var key = Enumerable.Range(0, WeaponTabs.Count).Any(tab =>
                inventoryManager.GetTabWeapon(tab) is { } weapon && isIt(weapon.GetName())) ? GameKeys.NextWeapon
            : Enumerable.Range(0, inventoryManager.GetInventorySize()).Any(slot =>
                inventoryManager.GetSlotItem(slot) is { } item && isIt(item.itemId)) ? GameKeys.Bag
            : default(Key?);
        return localizationManager.Fill(key is null ? Needs : NotInHand,
            key is { } known ? GameKeys.Printed(known, localizationManager) : localizationManager.Translate(tool?.GetTitle() ?? ""));
    }
}
