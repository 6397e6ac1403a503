using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Common.Kit;
using Drelan.Kesh.Mission.Building;
using Drelan.Kesh.Mission.Craft;
using Drelan.Kesh.Mission.Currencies;
using Drelan.Kesh.Mission.Quest;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Mission.Quests;

/// <summary>How whatever a task or a reward names shows itself. A recipe shows what it makes.</summary>
public sealed class QuestedThings : ISubBean
{
    [Inject] private readonly IDatabaseManager databaseManager = null!;
    [Inject] private readonly ICraftManager craftManager = null!;
    [Inject] private readonly IBuildingManager buildingManager = null!;
    [Inject] private readonly ICurrenciesManager currenciesManager = null!;

    /// <summary>None for a name that nothing to show has.</summary>
    public Sprite? IconOf(string name)
    {
        if (name == SelectiveStringTagsContainer.Gems)
            return Icons.Get(currenciesManager.GetCurrencySprite(CurrencyType.Gems));
        return Find(name) is { } thing ? Icons.Get(thing.GetIcon()) : null;
    }

    /// <summary>The same where there is little room for it.</summary>
    public Sprite? SmallIconOf(string name) => Find(name)?.GetTrackWidgetIcon() is { } icon ? Icons.Get(icon) : IconOf(name);

    /// <summary>A quest without an icon of its own takes that of its first task.</summary>
    public Sprite? IconOf(QuestInfo quest) =>
        quest.Icon.Length > 0 ? Icons.Get(quest.Icon) : quest.Tasks is [var first, ..] ? IconOf(first.Name) : null;

    /// <summary>Text key of the name; empty for a name that nothing to show has.</summary>
    public string TitleOf(string name) => name == SelectiveStringTagsContainer.Gems ? nameof(CurrencyType.Gems) : Find(name)?.GetTitle() ?? "";

    /// <summary>It is a recipe or a building plan: something to know, not something to have.</summary>
    public bool IsScheme(string name) => IsRecipe(name) || databaseManager.IsInfoType(name, typeof(IBuildingInfo));

    /// <summary>What lies behind the icon of a recipe or a plan, and the sign of its kind; none for all else.</summary>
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
        : databaseManager.ContainsInfo(name) ? databaseManager.GetInfo(name) as IQuestedInfo : null;
}
