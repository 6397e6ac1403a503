/*
 * Holds what item definitions have in common and words the quest tasks that ask for an item.
 * Derived records supply the tag through GetName, and TaskNameFormat uses it to find out whether
 * the item can be crafted. TaskCountFormat gives the progress.
 */
using System.Globalization;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Global.Localization;
using Drelan.Kesh.Mission.Craft;

namespace Drelan.Kesh.Mission.Items;

public abstract record ItemInfoBase : IItemInfo
{
    private const string DoneMark = "✔";

    public string LootPrefab { get; init; } = "";

    /// <summary>Name of the icon.</summary>
    public string Icon { get; init; } = "";

    /// <summary>Text key of the name.</summary>
    public string Title { get; init; } = "";

    /// <summary>Text key of the description; if empty, the key of the title followed by "_INFO".</summary>
    public string Description { get; init; } = "";

    public string Code { get; init; } = "";

    /// <summary>
    /// Items don't stack unless their definition sets a larger size.
    /// </summary>
    public int MaxStackSize { get; init; } = 1;

    [SelectiveString("PlayerStatModifiers")]
    public IReadOnlyList<string> StatsModifiers { get; init; } = [];

    public ItemRarity ItemRarity { get; init; }

    public float Cost { get; init; }

    public abstract string GetName();

    public virtual IReadOnlyList<string> GetStatModifiers() => StatsModifiers;

    public string GetDescription() => string.IsNullOrEmpty(Description) ? $"{Title}_INFO" : Description;

    public string GetCode() => Code;

    public int GetMaxStackSize() => MaxStackSize;

    public string GetLootPrefab() => LootPrefab;

    public ItemRarity GetRarity() => ItemRarity;

    public float GetCost() => Cost;

    public string GetIcon() => Icon;

    public string? GetMapIcon() => null;

    public string? GetTrackWidgetIcon() => null;

    public string? GetInteractIcon() => null;

    public string GetTitle() => Title;

    public string TaskNameFormat(int need, int have, SceneContext context)
    {
        var database = context.GetBean<IDatabaseManager>();
        var schemes = context.GetBean<ICraftManager>().CraftedBySchemes(GetName());
        // One recipe of type ICraftScheme is enough for the crafting text; an empty list or null
        // leads to the text for getting the item.
        var crafted = schemes?.Any(scheme => database.IsInfoType(scheme, typeof(ICraftScheme))) ?? false;
        // The triple braces put the key itself in braces: a title of APPLE gives {APPLE}.
        return context.GetBean<ILocalizationManager>().Translate(new LocalizationManager.String(
            crafted ? "CRAFT_QUEST_TASK" : "GET_ITEM_QUEST_TASK", new LocalizationManager.String($"{{{Title}}}")));
    }

    /// <summary>
    /// With 2 of 5 it gives 2/5; at 5 or more, the mark. A need of 0 counts as done at once.
    /// </summary>
    public string TaskCountFormat(int need, int have, ILocalizationManager localizationManager) =>
        have >= need ? DoneMark : string.Create(CultureInfo.InvariantCulture, $"{have}/{need}");
}
