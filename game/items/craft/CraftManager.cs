/*
 * Answers which recipes exist, which of them the player has learned and whether he carries their
 * components, and turns components into results. PostResolved has to run first: it creates both
 * event controllers, loads the saved state and indexes the recipes of the database. From then on
 * learned and craftState.craftSchemes are one dictionary, so a recipe unlocked in the first is
 * written by the next SaveCraftState. CraftItem checks and withdraws components if asked to, hands
 * out the result and then raises its event; free crafting bypasses both the check and the
 * withdrawal.
 */
using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Global.LoadScene;
using Drelan.Kesh.Global.Preferences;
using Drelan.Kesh.Mission.Inventory;

namespace Drelan.Kesh.Mission.Craft;

[Singleton]
[PostResolveDependency(typeof(ILoadSceneManager), typeof(IDatabaseManager), typeof(IPreferenceManager))]
public sealed class CraftManager : Component, ICraftManager
{
    public const string CraftStatePreferenceKey = "CraftState";
    private const int MaxAmount = 100;

    [Inject] private readonly ILoadSceneManager loadSceneManager = null!;
    [Inject] private readonly IPreferenceManager preferenceManager = null!;
    [Inject] private readonly IDatabaseManager databaseManager = null!;
    [Inject] private readonly IInventoryManager inventoryManager = null!;
    [Inject] private readonly ICraftUIController craftUIController = null!;

    /// <summary>
    /// Maps the name of an item to the names of the recipes that make it. An item without recipes
    /// has no entry, which is why CraftedBySchemes can return null.
    /// </summary>
    private readonly Dictionary<string, HashSet<string>> craftedBy = [];
    private EventController<OnCraftEvent, OnCraftEventParameters>? eventController;
    private EventController<OnCraftSchemeLearnEvent, OnCraftSchemeLearnEventParameters>? schemeLearnEventController;
    private Dictionary<string, bool> learned = [];
    private CraftState craftState = null!;
    /// <summary>
    /// Not part of craftState, so it isn't saved and starts as false.
    /// </summary>
    private bool freeResources;

    /// <summary>Tags of the recipes that a new player knows.</summary>
    [SelectiveString("CraftSchemes")]
    public IReadOnlyList<string> DefaultCraftSchemes { get; set; } = [];

    /// <summary>Prices for finishing a craft at once, by ascending threshold.</summary>
    public IReadOnlyList<BoostCostEntry> BoostCostEntries { get; set; } = [];

    public RecipeLook CulinaryLook { get; set; } = new("", "", "");

    public RecipeLook HandLook { get; set; } = new("", "", "");

    public RecipeLook MachineLook { get; set; } = new("", "", "");

    public void PostResolved()
    {
        eventController = new(loadSceneManager, autoUnloadSceneEvents: true);
        schemeLearnEventController = new(loadSceneManager, autoUnloadSceneEvents: true);
        craftState = preferenceManager.LoadValue(CraftStatePreferenceKey, new CraftState());
        // A state without a table gets a new one, which is stored in craftState too. A separate
        // dictionary would never reach the save. The loop below needs this line first, as
        // IsSchemeUnlocked reads learned.
        learned = craftState.craftSchemes ??= [];
        foreach (var scheme in databaseManager.GetAllInfoByType<ICraftScheme>())
        {
            var item = scheme.GetCraftResult().Item.GetName();
            if (!craftedBy.TryGetValue(item, out var schemes))
                craftedBy.Add(item, schemes = []);
            schemes.Add(scheme.GetName());
            // An old save may lack recipes that are known from the start by now.
            learned[scheme.GetName()] = IsSchemeUnlocked(scheme.GetName()) || DefaultCraftSchemes.Contains(scheme.GetName());
        }
        SaveCraftState();
    }

    /// <summary>
    /// Throws if called before PostResolved, whereas RemoveListener does nothing then.
    /// </summary>
    public void AddListener<TA>(Action<OnCraftEventParameters> action, EventContextType eventContextType) where TA : OnCraftEvent =>
        eventController!.AddListener<TA>(action, eventContextType);

    public void RemoveListener<TR>(Action<OnCraftEventParameters> action, EventContextType eventContextType) where TR : OnCraftEvent =>
        eventController?.RemoveListener<TR>(action, eventContextType);

    public void AddListener<TA>(Action<OnCraftSchemeLearnEventParameters> action, EventContextType eventContextType)
        where TA : OnCraftSchemeLearnEvent => schemeLearnEventController!.AddListener<TA>(action, eventContextType);

    public void RemoveListener<TR>(Action<OnCraftSchemeLearnEventParameters> action, EventContextType eventContextType)
        where TR : OnCraftSchemeLearnEvent => schemeLearnEventController?.RemoveListener<TR>(action, eventContextType);

    public void SaveCraftState() => preferenceManager.SaveValue(CraftStatePreferenceKey, craftState);

    public IReadOnlySet<string>? CraftedBySchemes(string itemName) => craftedBy.GetValueOrDefault(itemName);

    public void UnlockScheme(string schemeName)
    {
        // PostResolved has added an entry for each recipe of the database, so a name without one
        // is ignored rather than added to the save.
        if (!learned.ContainsKey(schemeName))
            return;
        // Set before the event is raised, so that listeners that ask IsSchemeUnlocked get the new
        // answer. A recipe that was known already raises the event again.
        learned[schemeName] = true;
        schemeLearnEventController!.RaiseEvent<OnCraftSchemeLearnEvent>(new(schemeName));
        SaveCraftState();
    }

    public void UnlockAllSchemes()
    {
        // Overwriting the value of an existing key leaves the enumeration valid; adding a key in
        // this loop would make it throw. No event is raised here, so listeners don't hear of these
        // recipes.
        foreach (var scheme in learned.Keys)
            learned[scheme] = true;
    }

    public bool IsSchemeUnlocked(string schemeName) => learned.GetValueOrDefault(schemeName);

    public IReadOnlyList<string> GetDefaultCraftSchemes() => DefaultCraftSchemes;

    public bool CraftItem(string schemeName, int amount, Vector3 pos, bool withdrawComponents)
    {
        // An unknown name throws here, before any component is taken.
        var result = Recipe(schemeName).GetCraftResult();
        if (withdrawComponents)
        {
            if (!IsResourcesEnoughForCraft(schemeName, amount))
                return false;
            WithdrawCraftComponents(schemeName, amount);
        }
        // Three crafts of a recipe with an OutAmount of 2 hand out 6 items, while the event below
        // still carries the 2 of a single craft.
        inventoryManager.AddOrDrop(result.Item, amount * result.OutAmount,
            pos == default ? new(craftUIController.GetCraftedUIPos(), 0) : pos);
        eventController!.RaiseEvent<OnCraftEvent>(new(result));
        return true;
    }

    public bool IsResourcesEnoughForCraft(string schemeName, int amount) => IsEnoughFor(Recipe(schemeName), amount);

    public bool HasResourceForCraft(ICraftScheme scheme) => IsEnoughFor(scheme, 1);

    public bool CanCook() => GetCulinaryRecipes().Exists(HasResourceForCraft);

    public void WithdrawCraftComponents(string schemeName, int amount)
    {
        // RemoveInventoryItem takes everything when the amount is 0.
        if (!freeResources && amount > 0)
            foreach (var part in Recipe(schemeName).GetNeededParts())
                inventoryManager.RemoveInventoryItem(part.Item, amount * part.NeededAmount);
    }

    public void ReturnCraftComponents(string schemeName, int amount)
    {
        // Has the same condition as WithdrawCraftComponents: free crafting takes nothing, so
        // giving components back would create items.
        if (!freeResources && amount > 0)
            foreach (var part in Recipe(schemeName).GetNeededParts())
                inventoryManager.AddToInventoryOrDropAsLoot(part.Item, amount * part.NeededAmount);
    }

    /// <summary>
    /// The scarcest part decides. With 7 of a part that needs 2 and 9 of one that needs 4, the
    /// result is min(100, 3, 2) = 2. A recipe without parts gives 100, and a need of 0 is counted
    /// as 1 to avoid dividing by zero.
    /// </summary>
    public int GetAvailableCraftAmount(string schemeName) => freeResources
        ? MaxAmount
        : Recipe(schemeName).GetNeededParts().Aggregate(MaxAmount, (amount, part) =>
            Math.Min(amount, inventoryManager.GetItemInventoryCount(part.Item) / Math.Max(1, part.NeededAmount)));

    public float GetWorkbenchCraftTime(string schemeName, int amount) => Recipe(schemeName).GetWorkbenchCraftTime() * amount;

    /// <summary>
    /// Takes the last entry whose threshold is below the time, so the entries must be in ascending
    /// order. With thresholds 60 and 300, a time of 300 still gets the price for 60, and a time of
    /// 60 or less costs 1.
    /// </summary>
    public int GetInstaCraftCost(float craftTime) =>
        BoostCostEntries.LastOrDefault(entry => entry.CraftTimeThreshold < craftTime)?.BoostCost ?? 1;

    public List<ICraftScheme> GetCraftSchemes() =>
        [.. databaseManager.GetAllInfoByType<ICraftScheme>().Where(scheme => scheme is not CulinaryRecipe)];

    public List<CulinaryRecipe> GetCulinaryRecipes() => databaseManager.GetAllInfoByType<CulinaryRecipe>();

    /// <summary>
    /// Goes by learned, so dishes aren't filtered out as in GetCraftSchemes. OfType drops the nulls
    /// of saved names that the database no longer has.
    /// </summary>
    public List<ICraftScheme> GetUnlockedCraftSchemes() =>
        [.. learned.Where(pair => pair.Value).Select(pair => GetCraftSchemeByName(pair.Key)).OfType<ICraftScheme>()];

    public List<CulinaryRecipe> GetUnlockedCulinaryRecipes() =>
        [.. (craftState.culinaryRecipes ?? []).Where(pair => pair.Value).Select(pair => GetCraftSchemeByName(pair.Key))
            .OfType<CulinaryRecipe>()];

    public bool CanClaimCraftResult(string schemeName, int amount)
    {
        var result = Recipe(schemeName).GetCraftResult();
        return inventoryManager.IsCanAddToInventory(result.Item.GetName(), amount * result.OutAmount);
    }

    public void SetFreeCraft(bool value) => freeResources = value;

    public bool FreeCraftActive() => freeResources;

    /// <summary>Returns null for an unknown name, as saved recipes may no longer exist in the content.</summary>
    public ICraftScheme? GetCraftSchemeByName(string name) => databaseManager.FindInfo<ICraftScheme>(name);

    public float GetCombustionTime(string recipeName) => (GetCraftSchemeByName(recipeName) as CulinaryRecipe)?.CombustionTime ?? 0;

    public bool IsCulinaryRecipe(string schemeName) => GetCraftSchemeByName(schemeName) is CulinaryRecipe;

    public void GetCombustedItemFor(string schemeName, int amount)
    {
        // The amount counts burnt items directly and isn't multiplied by the OutAmount of the
        // recipe. Nothing is given for other recipes, or for dishes without a CombustedItem.
        if (GetCraftSchemeByName(schemeName) is CulinaryRecipe { CombustedItem: { } burnt })
            inventoryManager.AddToInventoryOrDropAsLoot(burnt, amount);
    }

    public void GetRecipeImages(string schemeName, out string bgSprite, out string? iconSprite, bool isSmall)
    {
        // Dishes are matched first, since one with a workbench time would also fit the second
        // case. An unknown name ends up with the look for handmade recipes.
        var look = GetCraftSchemeByName(schemeName) switch
        {
            CulinaryRecipe => CulinaryLook,
            { } scheme when scheme.IsWorkbenchCraft() => MachineLook,
            _ => HandLook,
        };
        (bgSprite, iconSprite) = isSmall ? (look.Small, null) : (look.Background, look.Icon);
    }

    /// <summary>
    /// Multiplies as long, because 50000 * 50000 would wrap to a negative int and pass the check
    /// with an empty bag.
    /// </summary>
    private bool IsEnoughFor(ICraftScheme scheme, int amount) => freeResources || scheme.GetNeededParts()
        .All(part => inventoryManager.GetItemInventoryCount(part.Item) >= (long)amount * part.NeededAmount);

    private ICraftScheme Recipe(string name) =>
        GetCraftSchemeByName(name) ?? throw new ArgumentException($"There is no recipe '{name}'. Only tags of recipes can be crafted.");
}
