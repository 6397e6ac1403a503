namespace Drelan.Kesh.Mission.Craft;

/// <summary>Which recipes the player has learned, by tag.</summary>
public sealed class CraftState
{
    public Dictionary<string, bool>? craftSchemes;
    public Dictionary<string, bool>? culinaryRecipes;
}
