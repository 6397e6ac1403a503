using System.Globalization;
using Drelan.Kesh.Global.Localization;
using Drelan.Kesh.Mission.Inventory;
using Drelan.Kesh.Mission.Items;

namespace Drelan.Kesh.Mission.Sources;

internal static class MissingTool
{
    private const string WrongTool = " (Incompatible tool!)", NotInHand = " (Tool not in hand!)";

    /// <summary>What follows the name of an option that waits for a tool: its name, or for who has one already the key to it.</summary>
    /// <param name="isIt">Whether an item of that tag will do.</param>
    public static string TellMissing(
        this ILocalizationManager localizationManager, IItemInfo? tool, IInventoryManager inventoryManager, Func<string, bool> isIt)
    {
        var key = Enumerable.Range(0, WeaponTabs.Count).Any(tab => inventoryManager.GetTabWeapon(tab) is { } weapon && isIt(weapon.GetName())) ? GameKeys.NextWeapon
            : Enumerable.Range(0, inventoryManager.GetInventorySize()).Any(slot => inventoryManager.GetSlotItem(slot) is { } item && isIt(item.itemId)) ? GameKeys.Bag
            : default(Key?);
        return string.Format(CultureInfo.InvariantCulture, localizationManager.Translate(key is null ? WrongTool : NotInHand),
            key is { } known ? GameKeys.Name(known) : localizationManager.Translate(tool?.GetTitle() ?? ""));
    }
}
