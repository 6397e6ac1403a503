using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.EventController;

namespace Drelan.Kesh.Mission.Craft;

/// <summary>All recipes, those that the local player has learned, and crafting by hand.</summary>
public interface ICraftManager
    : IPostResolved,
        IEventController<OnCraftEvent, OnCraftEventParameters>,
        IEventController<OnCraftSchemeLearnEvent, OnCraftSchemeLearnEventParameters>
{
    void SaveCraftState();

    /// <summary>Tags of the recipes that make the item; null when there are none.</summary>
    IReadOnlySet<string>? CraftedBySchemes(string itemName);

    void UnlockScheme(string schemeName);

    /// <param name="pos">Where on the screen the icon of the result starts to fly; zero for the craft panel.</param>
    /// <param name="withdrawComponents">False if the components were taken before.</param>
    /// <returns>False if components are missing, in which case nothing has changed.</returns>
    bool CraftItem(string schemeName, int amount, Vector3 pos, bool withdrawComponents);

    bool IsResourcesEnoughForCraft(string schemeName, int amount);

    /// <summary>Takes the components out of the inventory, without checking that they are there.</summary>
    void WithdrawCraftComponents(string schemeName, int amount);

    /// <summary>Gives components back to the player. What doesn't fit into the inventory is dropped.</summary>
    void ReturnCraftComponents(string schemeName, int amount);

    /// <summary>How many times the player can make the recipe with what he carries, at most 100.</summary>
    int GetAvailableCraftAmount(string schemeName);

    /// <summary>Seconds of work for an amount of a recipe.</summary>
    float GetWorkbenchCraftTime(string schemeName, int amount);

    /// <summary>Price in gems for skipping this many seconds of work.</summary>
    int GetInstaCraftCost(float craftTime);

    List<ICraftScheme> GetCraftSchemes();

    List<CulinaryRecipe> GetCulinaryRecipes();

    List<ICraftScheme> GetUnlockedCraftSchemes();

    List<CulinaryRecipe> GetUnlockedCulinaryRecipes();

    bool IsSchemeUnlocked(string schemeName);

    /// <summary>Whether the inventory has room for the whole result.</summary>
    bool CanClaimCraftResult(string schemeName, int amount);

    /// <summary>Teaches the local player all recipes. Doesn't save them, but the next save of the craft state includes them.</summary>
    void UnlockAllSchemes();

    IReadOnlyList<string> GetDefaultCraftSchemes();

    /// <summary>Lets the player craft everything without components.</summary>
    void SetFreeCraft(bool value);

    ICraftScheme? GetCraftSchemeByName(string name);

    bool HasResourceForCraft(ICraftScheme scheme);

    /// <summary>Whether the player has the ingredients for any dish, even for one that he has yet to learn.</summary>
    bool CanCook();

    bool FreeCraftActive();

    /// <summary>Seconds until a finished dish burns; 0 for other recipes.</summary>
    float GetCombustionTime(string recipeName);

    bool IsCulinaryRecipe(string schemeName);

    /// <summary>Gives the player what the dish turns into when it burns.</summary>
    void GetCombustedItemFor(string schemeName, int amount);

    /// <summary>Returns the names of the sprites for a recipe. The small form has no icon.</summary>
    void GetRecipeImages(string schemeName, out string bgSprite, out string? iconSprite, bool isSmall);
}
