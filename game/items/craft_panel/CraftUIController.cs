using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Global.PanelManager.UI;
using Drelan.Kesh.Mission.CommonGameUI;
using Drelan.Kesh.Mission.Currencies;
using Drelan.Kesh.Mission.Inventory;
using Drelan.Kesh.Mission.NPC;
using Drelan.Kesh.Mission.Quest.Track;

namespace Drelan.Kesh.Mission.Craft;

/// <summary>Controls the screens for crafting by hand and at workbenches, and decides which recipes each one lists.</summary>
[Singleton]
[PostResolveDependency(typeof(ICraftManager), typeof(IInventoryManager), typeof(IWorkbenchCraftManager), typeof(ICurrenciesManager))]
public sealed class CraftUIController : BaseUIController, ICraftUIController, IPostResolved
{
    private const string Cook = "NPC/Cook";

    [Inject] private readonly ICraftManager craftManager = null!;
    [Inject] private readonly IInventoryManager inventoryManager = null!;
    [Inject] private readonly ICommonGameUIController commonGameUIController = null!;
    [Inject] private readonly IWorkbenchCraftManager workbenchManager = null!;
    [Inject] private readonly ICurrenciesManager currenciesManager = null!;
    [Inject] private readonly INPCSkillManager skillManager = null!;
    [Inject] private readonly IQuestTrackManager questTrackManager = null!;
    [Inject] private readonly CraftView craftView = null!;
    [Inject] private readonly WorkbenchCraftView workbenchView = null!;
    [Inject] private readonly IItemInfoView itemInfoView = null!;
    [Inject] private readonly StackSplitPopup amountPopup = null!;

    private bool hasFocus;
    private string currScheme = "";
    private string? workbenchGuid;

    /// <summary>Whether to list recipes that the player has yet to learn.</summary>
    public bool ShowLockedSchemes { get; set; } = true;

    private WorkbenchInstance? Workbench => workbenchGuid is null ? null : workbenchManager.GetWorkbenchInstance(workbenchGuid);

    public void PostResolved()
    {
        craftManager.AddListener<OnCraftSchemeLearnEvent>(_ => SetupCraftSlots(), EventContextType.Scene);
        inventoryManager.AddListener<OnInventoryItemEvent>(_ => ShowSelected(), EventContextType.Scene);
        currenciesManager.AddListener<OnCurrencyEvent>(_ => ShowSelected(), EventContextType.Scene);
        workbenchManager.AddListener<OnWorkbenchEvent>(OnWorkbench, EventContextType.Scene);
    }

    public void OpenCloseCraft(WorkbenchInstance? workbenchInstance)
    {
        BaseView view = workbenchInstance is null ? craftView : workbenchView;
        if (view.IsActive())
        {
            Close();
            return;
        }
        commonGameUIController.CloseAllScreens();
        workbenchGuid = workbenchInstance?.guid;
        view.Open();
        SetupCraftSlots();
        if (workbenchInstance is null)
            return;
        workbenchView.SetWorkbenchInstance(workbenchInstance);
        ChooseWhatCanBeMade();
    }

    public void Close()
    {
        if (!craftView.IsActive() && !workbenchView.IsActive())
            return;
        craftView.Close();
        workbenchView.Close();
        commonGameUIController.Open();
        questTrackManager.UpdateUI();
    }

    public new bool IsActive() => craftView.IsActive();

    public bool IsWorkbenchOpen() => workbenchView.IsActive();

    public void UpdateWorkbenchCraftView(WorkbenchInstance instance)
    {
        if (workbenchView.IsActive() && instance.guid == workbenchGuid)
            workbenchView.SetWorkbenchInstance(instance);
    }

    public string? GetWorkbenchGuid() => workbenchGuid;

    public IReadOnlyList<CraftUISlot> GetCraftSlots() => craftView.Recipes.Cells;

    public string GetCurrentElementName() => currScheme;

    public Vector2 GetCraftedUIPos()
    {
        var place = craftView.Card.Icon.Transform.Position;
        return new(place.X, place.Y);
    }

    public void OnSchemeSelected(string schemeName)
    {
        currScheme = schemeName;
        ShowSelected();
        questTrackManager.UpdateUI();
    }

    /// <summary>Crafts one item by hand. Returns false if the recipe is unknown or components are missing.</summary>
    public bool Craft(string schemeName) =>
        craftManager.IsSchemeUnlocked(schemeName) && craftManager.CraftItem(schemeName, 1, default, withdrawComponents: true);

    /// <summary>
    /// The most of a recipe that a batch can have. Without the cook, a fire takes one dish at a time. Players take a batch as a whole, so
    /// it must fit into an empty bag.
    /// </summary>
    /// <param name="queued">How many the batch has already, which are paid for.</param>
    public int MostAtOnce(ICraftScheme scheme, int queued = 0)
    {
        if (scheme is CulinaryRecipe && !IsCookAtWork)
            return Math.Max(1, queued);
        var (item, count) = scheme.GetCraftResult();
        var bag = inventoryManager.GetInventorySize() * inventoryManager.GetMaxStackSize(item) / Math.Max(1, count);
        return Math.Min(queued + craftManager.GetAvailableCraftAmount(scheme.GetName()), bag);
    }

    /// <summary>How many places the queue has now, taken and free ones.</summary>
    public int PlacesIn(WorkbenchInstance workbench) => TakesOneDish(workbench)
        ? Math.Min(workbench.craftQueue.Count + (workbench.IsCraftRunning() ? 0 : 1), WorkbenchInstance.MaxQueue)
        : WorkbenchInstance.MaxQueue;

    /// <summary>Text key of what prevents another batch; empty if nothing does.</summary>
    public string HindranceOf(ICraftScheme scheme, WorkbenchInstance? workbench)
    {
        if (!craftManager.IsSchemeUnlocked(scheme.GetName()))
            return "RECIPE_LOCKED";
        if (workbench is null || workbench.craftQueue.Count >= WorkbenchInstance.MaxQueue)
            return "QUEUE_FULL";
        if (TakesOneDish(workbench) && workbench.IsCraftRunning())
            return "FIRE_BUSY";
        if (craftManager.HasResourceForCraft(scheme))
            return "";
        return workbench.isCookingPlace && !craftManager.CanCook() ? "WHAT_CAN_BE_COOKED" : "NOT_ENOUGH_RESOURCES_SHORT";
    }

    /// <summary>Also closes the popups above the screen, which may close because a friend has taken down the workbench.</summary>
    public override void OnClose()
    {
        base.OnClose();
        foreach (var above in (IView[])[itemInfoView, amountPopup])
            if (above.IsActive())
                above.Close();
    }

    public override void OnFocus() => hasFocus = true;

    public override void OnFocusLost() => hasFocus = false;

    /// <summary>Whether the next dish has to wait until the last one is done. Only the cook prepares several at her oven.</summary>
    internal bool TakesOneDish(WorkbenchInstance workbench) => workbench.isCookingPlace && !(IsCookAtWork && workbench.isCookOven);

    protected override void OnUpdate()
    {
        if (!IsOpened || !hasFocus)
            return;
        var list = workbenchGuid is null ? craftView.Recipes : workbenchView.Recipes;
        if (GridKeys.Next(list.SceneObject, list.Cells, list.Selected) is var next and >= 0)
        {
            OnSchemeSelected(list.Cells[next].Scheme!.GetName());
            GridKeys.Reveal(list.Cells[next]);
        }
        else if (GridKeys.IsPressed(list.SceneObject, Key.Enter))
            (workbenchGuid is null ? craftView.CraftButton : workbenchView.CraftButton).Click();
    }

    /// <summary>Another player may take down the workbench that this player uses.</summary>
    private void OnWorkbench(OnWorkbenchEventParameters happened)
    {
        if (happened.Action == WorkbenchAction.Removed && happened.Guid == workbenchGuid && workbenchView.IsActive())
            Close();
    }

    private bool IsCookAtWork => skillManager.IsSpecialistActive(Cook);

    private void SetupCraftSlots()
    {
        var list = workbenchGuid is null ? craftView.Recipes : workbenchView.Recipes;
        var schemes = Workbench is { isCookingPlace: true }
            ? [.. craftManager.GetCulinaryRecipes()]
            : craftManager.GetCraftSchemes().Where(scheme => scheme.IsWorkbenchCraft() == workbenchGuid is not null)
                .Where(scheme => ShowLockedSchemes || craftManager.IsSchemeUnlocked(scheme.GetName()));
        ICraftScheme[] sorted = [.. schemes.OrderByDescending(scheme => craftManager.IsSchemeUnlocked(scheme.GetName()))];
        list.Show(sorted, craftManager.IsSchemeUnlocked, OnSchemeSelected);
        if (!Array.Exists(sorted, scheme => scheme.GetName() == currScheme))
            currScheme = sorted.FirstOrDefault()?.GetName() ?? "";
        ShowSelected();
        questTrackManager.UpdateUI();
    }

    /// <summary>Selects the first recipe that the player can make, unless he can make the selected one.</summary>
    private void ChooseWhatCanBeMade()
    {
        bool CanBeMade(ICraftScheme scheme) => craftManager.IsSchemeUnlocked(scheme.GetName()) && craftManager.HasResourceForCraft(scheme);

        var schemes = workbenchView.Recipes.Cells.Select(cell => cell.Scheme!).ToArray();
        if (!Array.Exists(schemes, scheme => scheme.GetName() == currScheme && CanBeMade(scheme))
            && Array.Find(schemes, CanBeMade) is { } first)
            OnSchemeSelected(first.GetName());
    }

    private void ShowSelected()
    {
        if (craftView.IsActive())
            craftView.OnSchemeSelected(currScheme);
        else if (workbenchView.IsActive())
            workbenchView.OnSchemeSelected(currScheme);
    }
}
