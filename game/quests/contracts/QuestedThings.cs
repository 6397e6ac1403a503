using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Common.Kit;
using Drelan.Kesh.Mission.Building;
using Drelan.Kesh.Mission.Craft;
using Drelan.Kesh.Mission.Currencies;
using Drelan.Kesh.Mission.Quest;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Mission.Quests;

/// <summary>Finds the icon and name of everything that a task or reward can name. A recipe has those of its result.</summary>
public sealed class QuestedThings : ISubBean
{
    [Inject] private readonly IDatabaseManager databaseManager = null!;
    [Inject] private readonly ICraftManager craftManager = null!;
    [Inject] private readonly IBuildingManager buildingManager = null!;
    [Inject] private readonly ICurrenciesManager currenciesManager = null!;

    /// <summary>Icon of a thing; null if the name is unknown.</summary>
    public Sprite? IconOf(string name)
    {
        if (name == SelectiveStringTagsContainer.Gems)
            return Icons.Get(currenciesManager.GetCurrencySprite(CurrencyType.Gems));
        return Find(name) is { } thing ? Icons.Get(thing.GetIcon()) : null;
    }

    /// <summary>Icon for places with little room; null if the name is unknown.</summary>
    public Sprite? SmallIconOf(string name) => Find(name)?.GetTrackWidgetIcon() is { } icon ? Icons.Get(icon) : IconOf(name);

    /// <summary>Icon of a quest. If it has none of its own, that of its first task.</summary>
    public Sprite? IconOf(QuestInfo quest) =>
        quest.Icon.Length > 0 ? Icons.Get(quest.Icon) : quest.Tasks is [var first, ..] ? IconOf(first.Name) : null;

    /// <summary>Text key of the name of a thing; empty if the name is unknown.</summary>
    public string TitleOf(string name) =>
        name == SelectiveStringTagsContainer.Gems ? nameof(CurrencyType.Gems) : Find(name)?.GetTitle() ?? "";

    /// <summary>Whether the name stands for a recipe or building plan, which players learn, not for an item.</summary>
    public bool IsScheme(string name) => IsRecipe(name) || databaseManager.IsInfoType(name, typeof(IBuildingInfo));

    /// <summary>Background and sign for the icon of a recipe or plan; null for everything else.</summary>
    public (Sprite? Background, Sprite? Sign) KindOf(string name, bool isSmall)
    {
        if (IsRecipe(name))
        {
            craftManager.GetRecipeImages(name, out var background, out var sign, isSmall);
            return (SpriteOf(background), SpriteOf(sign));
        }
        if (!databaseManager.IsInfoType(name, typeof(IBuildingInfo)))
            return default;
        buildingManager.GetRecipeImages(name, out var plan, out var mark, isSmall);
        return (plan, mark);
    }

    private static Sprite? SpriteOf(string? icon) => string.IsNullOrEmpty(icon) ? null : Icons.Get(icon);

    private bool IsRecipe(string name) => databaseManager.IsInfoType(name, typeof(ICraftScheme));

    private IQuestedInfo? Find(string name) => IsRecipe(name)
        ? databaseManager.GetInfo<ICraftScheme>(name)!.GetCraftResult().Item
        : databaseManager.FindInfo<IQuestedInfo>(name);
}
