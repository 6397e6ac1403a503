using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.EventController;

namespace Drelan.Kesh.Mission.Craft;

/// <summary>Recipes, those that the local player has learned, and crafting by hand.</summary>
public interface ICraftManager
    : IPostResolved,
        IEventController<OnCraftEvent, OnCraftEventParameters>,
        IEventController<OnCraftSchemeLearnEvent, OnCraftSchemeLearnEventParameters>
{
    void SaveCraftState();

    /// <summary>Tags of the recipes that make the item, or null when there are none.</summary>
    IReadOnlySet<string>? CraftedBySchemes(string itemName);

    void UnlockScheme(string schemeName);

    /// <param name="pos">Where on the screen the result's icon starts to fly; zero takes that of the craft panel.</param>
    /// <param name="withdrawComponents">False when they have been taken before.</param>
    /// <returns>False when components are missing: nothing has changed then.</returns>
    bool CraftItem(string schemeName, int amount, Vector3 pos, bool withdrawComponents);

    bool IsResourcesEnoughForCraft(string schemeName, int amount);

    /// <summary>Takes the components out of the inventory, without a check.</summary>
    void WithdrawCraftComponents(string schemeName, int amount);

    /// <summary>Gives them back; what does not fit lies on the ground.</summary>
    void ReturnCraftComponents(string schemeName, int amount);

    /// <summary>How often the inventory allows it, at most 100 times.</summary>
    int GetAvailableCraftAmount(string schemeName);

    /// <summary>Seconds.</summary>
    float GetWorkbenchCraftTime(string schemeName, int amount);

    /// <summary>The price in gems of having that many seconds of work done at once.</summary>
    int GetInstaCraftCost(float craftTime);

    List<ICraftScheme> GetCraftSchemes();

    List<CulinaryRecipe> GetCulinaryRecipes();

    List<ICraftScheme> GetUnlockedCraftSchemes();

    List<CulinaryRecipe> GetUnlockedCulinaryRecipes();

    bool IsSchemeUnlocked(string schemeName);

    /// <summary>The inventory can take the whole result.</summary>
    bool CanClaimCraftResult(string schemeName, int amount);

    /// <summary>Until the game is left: nothing is saved.</summary>
    void UnlockAllSchemes();

    IReadOnlyList<string> GetDefaultCraftSchemes();

    /// <summary>Lets everything be crafted from nothing.</summary>
    void SetFreeCraft(bool value);

    ICraftScheme? GetCraftSchemeByName(string name);

    bool HasResourceForCraft(ICraftScheme scheme);

    /// <summary>The player has all that one of the dishes takes which he knows.</summary>
    bool CanCook();

    bool FreeCraftActive();

    /// <summary>Seconds that a finished dish may wait; 0 for all else.</summary>
    float GetCombustionTime(string recipeName);

    bool IsCulinaryRecipe(string schemeName);

    /// <summary>Gives what a dish has burnt to.</summary>
    void GetCombustedItemFor(string schemeName, int amount);

    /// <summary>Names of the pictures for a recipe of that kind. The small form has no icon.</summary>
    void GetRecipeImages(string schemeName, out string bgSprite, out string? iconSprite, bool isSmall);
}
