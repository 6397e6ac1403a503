using Drelan.Kesh.Mission.Craft;

namespace Drelan.Kesh.Mission.Quest.Track;

/// <summary>Tags of the buildings for recipes that can't be crafted by hand.</summary>
internal static class CraftingStations
{
    private static readonly string[] fires = ["Buildings/Bonfire", "Buildings/NPC/CookStoneOven"];
    private static readonly string[] workbenches = ["Buildings/StrawWorkbench"];

    /// <summary>Calls a function for each building, with whether any of the recipes is made there.</summary>
    public static void ForEach(IReadOnlyCollection<ICraftScheme> recipes, Action<string, bool> tell)
    {
        foreach (var place in fires)
            tell(place, recipes.Any(recipe => recipe.IsWorkbenchCraft() && recipe is CulinaryRecipe));
        foreach (var place in workbenches)
            tell(place, recipes.Any(recipe => recipe.IsWorkbenchCraft() && recipe is not CulinaryRecipe));
    }
}
