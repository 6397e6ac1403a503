/*
 * Collects the options offered by objects near the player and passes the nearest to the view. Both
 * ShowLootMenu overloads go through Change, which edits the list and tells whether anything
 * changed; only then does Show sort the list and have the buttons rebuilt.
 */
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Global.Localization;
using Drelan.Kesh.Global.PanelManager.UI;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Mission.Inventory;

/// <summary>Shows the nearest items, and a button that opens a panel with all of them.</summary>
[Singleton]
[PostResolveDependency(typeof(ILootMenuView))]
public sealed class LootMenuController : BaseUIController, ILootMenuController, IPostResolved
{
    private const int MaxOptionsCount = 3;

    [Inject] private readonly ILootMenuView view = null!;
    [Inject] private readonly IWorldInventoryManager worldInventoryManager = null!;
    [Inject] private readonly ILootUIController lootUIController = null!;
    [Inject] private readonly ILocalizationManager localizationManager = null!;

    private readonly List<LootOptionData> lootOptions = [];
    private LootOptionData moreOption = null!;

    public void PostResolved()
    {
        // The nearby loot is looked up at the click, so the panel gets the state of that moment.
        moreOption = new() { OptionName = LootOptionName.More,
            Callback = _ => lootUIController.Open(worldInventoryManager.GetNearLoots()) };
        // The view makes its texts while building the buttons, so a new language needs a rebuild.
        localizationManager.AddListener<LanguageChangedEvent>(_ => Show(), EventContextType.Scene);
        view.Open();
    }

    public void ShowLootMenu(bool show, LootOptionData option)
    {
        if (Change(show, option))
            Show();
    }

    public void ShowLootMenu(bool show, IEnumerable<LootOptionData> options)
    {
        var isChanged = false;
        // The operator |= doesn't short-circuit, so Change runs for the remaining options even
        // after one has changed.
        foreach (var option in options)
            isChanged |= Change(show, option);
        if (isChanged)
            Show();
    }

    private bool Change(bool show, LootOptionData option)
    {
        if (!show)
            return lootOptions.Remove(option);
        // LootObject offers its option in every physics step, and this check keeps those repeats
        // from rebuilding the buttons.
        if (lootOptions.Contains(option))
            return false;
        lootOptions.Add(option);
        return true;
    }

    private void Show()
    {
        lootOptions.Sort(static (a, b) => a.PlayerDistance.CompareTo(b.PlayerDistance));
        // Three options are shown as they are; four become the three nearest and the "more"
        // button.
        view.SetLootOptions(lootOptions.Count <= MaxOptionsCount ? lootOptions : [.. lootOptions[..MaxOptionsCount], moreOption]);
    }
}
