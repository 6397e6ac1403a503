/*
 * Holds a saved set of tags and derives the badges of buttons, crafting places and cells from it.
 * PostInject loads the set; after that, Add and Remove change it and call Show, which saves it and
 * rebuilds the badges from scratch. Show can also be called alone to redraw, for instance after
 * elements were registered.
 */
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Global.Preferences;
using Drelan.Kesh.Mission.Building;
using Drelan.Kesh.Mission.Craft;

namespace Drelan.Kesh.Mission.Quest.Track;

/// <summary>Keeps track of new recipes and plans that the player has not seen yet, and shows their badges. Saved between games.</summary>
internal sealed class NewSchemes(TrackedElements elements) : IPostInject
{
    private const string NewSchemesKey = "new-schemes";
    private const string BuildPrefix = "Buildings/";
    private const string CraftPrefix = "Craft/";

    [Inject] private readonly IPreferenceManager preferenceManager = null!;
    [Inject] private readonly IDatabaseManager databaseManager = null!;

    private HashSet<string> newSchemes = [];

    /// <summary>
    /// Must run before Show, which would otherwise save the empty set over the stored one.
    /// </summary>
    public void PostInject() => newSchemes = preferenceManager.LoadValue<HashSet<string>>(NewSchemesKey, []);

    public void Add(string scheme)
    {
        newSchemes.Add(scheme);
        Show();
    }

    public void Remove(string scheme)
    {
        newSchemes.Remove(scheme);
        Show();
    }

    public void Show()
    {
        preferenceManager.SaveValue(NewSchemesKey, newSchemes);
        // Clears the badges first, so that one whose last new tag was removed goes out. This
        // covers all values of TrackUIElement, so badges with other reasons, such as those of the
        // quest buttons, must be set after Show.
        foreach (var name in Enum.GetValues<TrackUIElement>())
            elements.SetNew(name, false);
        // Unknown tags are filtered out before GetInfo, but they stay in the set and are saved
        // with it.
        foreach (var plan in newSchemes.Where(IsPlan))
        {
            elements.SetNew(TaskHighlights.ElementOf(databaseManager.GetInfo<IBuildingInfo>(plan)!.GetCategory()), true);
            elements.SetNew(TrackUIElement.BuildButtonTrack, true);
        }
        var recipes = newSchemes.Where(IsRecipe).Select(tag => databaseManager.GetInfo<ICraftScheme>(tag)!).ToArray();
        elements.SetNew(TrackUIElement.HandCraftButtonTrack, recipes.Any(recipe => !recipe.IsWorkbenchCraft()));
        CraftingStations.ForEach(recipes, elements.SetNew);
        elements.SetCellsNew(BuildPrefix, newSchemes.Contains);
        elements.SetCellsNew(CraftPrefix, newSchemes.Contains);
    }

    /// <summary>Whether the tag is a known building plan. Saves of another version of the game may have unknown ones.</summary>
    private bool IsPlan(string tag) =>
        tag.Contains(BuildPrefix, StringComparison.Ordinal) && databaseManager.IsInfoType(tag, typeof(IBuildingInfo));

    private bool IsRecipe(string tag) =>
        tag.Contains(CraftPrefix, StringComparison.Ordinal) && databaseManager.IsInfoType(tag, typeof(ICraftScheme));
}
