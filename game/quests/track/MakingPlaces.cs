using Drelan.Kesh.Mission.Craft;

namespace Drelan.Kesh.Mission.Quest.Track;

/// <summary>Buildings at which recipes are made that take more than two hands, by their tags.</summary>
internal static class MakingPlaces
{
    private static readonly string[] fires = ["Buildings/Bonfire", "Buildings/NPC/CookStoneOven"];
    private static readonly string[] workbenches = ["Buildings/StrawWorkbench"];

    /// <summary>Tells each place whether one of these recipes is made there.</summary>
    public static void ForEach(IReadOnlyCollection<ICraftScheme> recipes, Action<string, bool> tell)
    {
        foreach (var place in fires)
            tell(place, recipes.Any(recipe => recipe.IsWorkbenchCraft() && recipe is CulinaryRecipe));
        foreach (var place in workbenches)
            tell(place, recipes.Any(recipe => recipe.IsWorkbenchCraft() && recipe is not CulinaryRecipe));
    }
}
