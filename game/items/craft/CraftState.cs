namespace Drelan.Kesh.Mission.Craft;

/// <summary>Whether the player has learned each recipe, by its tag.</summary>
public sealed class CraftState
{
    public Dictionary<string, bool>? craftSchemes;
    public Dictionary<string, bool>? culinaryRecipes;
}
