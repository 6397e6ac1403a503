/*
 * Shows the build menu and passes input on to BuildingUIController, which decides what is listed
 * and selected. The controller opens the view, fills the cells under Grid, then calls ShowTab for
 * the page and Show for the selected plan. Toggles and buttons lead back to the controller, so a
 * change of tab makes a round trip through it. The view itself works out why a plan can't be built
 * and which resource is closest to its limit.
 */
using System.Globalization;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.BackButton;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Common.Kit;
using Drelan.Kesh.Global.Localization;
using Drelan.Kesh.Global.PanelManager.UI;
using Drelan.Kesh.Mission.Currencies;
using Drelan.Kesh.Mission.Inventory;
using Drelan.Kesh.Mission.NPC;

namespace Drelan.Kesh.Mission.Building;

/// <summary>A tab of the build menu.</summary>
public sealed record BuildCategoryContainer(BuildingsTab Category, Toggle Toggle);

/// <summary>The build menu: the plans of all that can be built, and what the selected one costs.</summary>
[Singleton]
[PostResolveDependency(typeof(ICurrenciesManager))]
public sealed class BuildView : BaseView, IBackButtonListener
{
    [Inject] private readonly SceneContext context = null!;
    [Inject] private readonly BuildingUIController controller = null!;
    [Inject] private readonly IBuildingManager buildingManager = null!;
    [Inject] private readonly IInventoryManager inventoryManager = null!;
    [Inject] private readonly INPCSkillManager skillManager = null!;
    [Inject] private readonly ICurrenciesManager currenciesManager = null!;
    [Inject] private readonly ILocalizationManager localizationManager = null!;
    [Inject] private readonly IPanelSwitcherToolBar toolBar = null!;

    public IReadOnlyList<BuildCategoryContainer> Categories { get; set; } = [];

    /// <summary>Parent of the plans' cells.</summary>
    public SceneObject Grid { get; set; } = null!;

    /// <summary>Shown when the player has learned no plan of the tab.</summary>
    public SceneObject NoSchemesLabel { get; set; } = null!;

    /// <summary>Shows the details of the selected plan.</summary>
    public SceneObject ItemPanel { get; set; } = null!;

    public Image Picture { get; set; } = null!;

    public Label Title { get; set; } = null!;

    public Label Description { get; set; } = null!;

    public BuildingCostList Costs { get; set; } = null!;

    /// <summary>Shows how much the village has used of the resource that is nearest to its limit.</summary>
    public SceneObject Limit { get; set; } = null!;

    public Label LimitName { get; set; } = null!;

    public Label LimitCount { get; set; } = null!;

    public ValueBar LimitBar { get; set; } = null!;

    public Button ChooseButton { get; set; } = null!;

    /// <summary>Says why the selected plan can't be built.</summary>
    public Label Hindrance { get; set; } = null!;

    public Button DestroyButton { get; set; } = null!;

    public Label Gems { get; set; } = null!;

    public override void PostResolved()
    {
        base.PostResolved();
        // The list asks the inventory and the localization in its Show, so its dependencies have
        // to be filled in before the first plan is shown.
        context.InjectDependenciesTo(Costs);
        ChooseButton.Clicked = controller.Choose;
        DestroyButton.Clicked = controller.OpenClearBuildView;
        // The toggle that goes off is ignored; only the one that goes on names the new tab.
        foreach (var category in Categories)
            category.Toggle.Changed = isOn =>
            {
                if (isOn)
                    controller.OnTabSelected(category.Category);
            };
        currenciesManager.AddListener<OnCurrencyEvent>(_ => ShowGems(), EventContextType.Scene);
    }

    public override IUIController GetCurrentController() => controller;

    public override ViewType GetViewType() => ViewType.Content;

    public override void Open()
    {
        base.Open();
        toolBar.ShowToolBar(ToolBarCategory.Build);
        // Currency events keep the number current later on; this call gives the first one.
        ShowGems();
    }

    public override void Close()
    {
        base.Close();
        toolBar.Close();
    }

    /// <summary>
    /// Goes through the controller and not straight to Close of this view, because the controller
    /// also brings the common game screen back.
    /// </summary>
    public void BackButtonClicked(bool isSceneContext) => controller.Close();

    public void ShowTab(BuildingsTab tab, bool isEmpty)
    {
        // Switching the toggle on may call OnTabSelected, which returns at once because the
        // controller has set its current tab before it calls this.
        foreach (var category in Categories)
            if (category.Category == tab)
                category.Toggle.IsOn = true;
        NoSchemesLabel.SetActive(isEmpty);
        ItemPanel.SetActive(!isEmpty);
        // The controller compares this flag with IsAmongSpirits in every update and rebuilds the
        // page when they disagree. If it were not set here, the open menu would be rebuilt again
        // and again.
        DestroyButton.Interactable = !controller.IsAmongSpirits;
    }

    /// <summary>
    /// Changes the page only by switching a toggle on, whose handler then tells the controller.
    /// Needs at least one category, as the remainder is taken by their number.
    /// </summary>
    public void ShowNextTab(BuildingsTab tab)
    {
        // Searches from the end and stops at 0, so an unknown tab is treated like the first. With
        // 4 tabs, the last is at 3, and (3 + 1) % 4 leads back to 0.
        var at = Categories.Count - 1;
        while (at > 0 && Categories[at].Category != tab)
            at--;
        Categories[(at + 1) % Categories.Count].Toggle.IsOn = true;
    }

    /// <summary>
    /// Each part must be held in full. Free building skips the count, and a plan that costs nothing
    /// passes as well.
    /// </summary>
    public bool HasResources(IBuildingInfo info) => buildingManager.FreeBuild()
        || info.GetNeededResources().All(part => inventoryManager.GetItemInventoryCount(part.Item.GetName()) >= part.NeededAmount);

    public void Show(IBuildingInfo info)
    {
        var name = info.GetName();
        Picture.Sprite = Icons.Get(info.GetIcon());
        Title.Text = localizationManager.Translate(info.GetTitle());
        Description.Text = localizationManager.TryTranslate(info.GetDescription(), "") + TellComfort(info);
        Costs.Show(info.GetNeededResources());
        ShowLimit(info);
        // The first reason that applies is the one told, so the order matters. Free building lifts
        // the need for a learned plan, the limits and the costs, but not the two checks above it.
        // At a limit, the text depends on whether the village can still grow.
        var hindrance = controller.IsAmongSpirits ? "WALKING NAV"
            : !skillManager.NPCBuildingCanBeBuilt(name) ? "ALREADY BUILT"
            : buildingManager.FreeBuild() ? null
            : !buildingManager.IsSchemeUnlocked(name) ? "PLAN_LOCKED"
            : buildingManager.IsResourcesLimitReached(name) ? buildingManager.CanVillageGrow() ? "RESOURCES_LIMIT" : "CANNOT_BUILD_MORE"
            : !HasResources(info) ? "NOT_ENOUGH_RESOURCES" : null;
        // The Enter key in the controller also goes by whether this button is active, so hiding it
        // blocks both ways to choose the plan.
        ChooseButton.SceneObject.SetActive(hindrance is null);
        Hindrance.Text = hindrance is null ? "" : localizationManager.Translate(hindrance);
    }

    /// <summary>
    /// The line about comfort, which neighbours ask for; empty without a bonus. Tells if several buildings of the kind add no more than one.
    /// </summary>
    private string TellComfort(IBuildingInfo info) => info.GetComfortBonus() == 0 ? ""
        : $"\n{localizationManager.Fill("Comfort level: {0}", $"+{info.GetComfortBonus()}")}"
            + (info.IsComfortStackable() ? "" : localizationManager.Translate("COMFORT_ONCE"));

    /// <summary>Shows the resource of the plan of which the village has used the largest share.</summary>
    private void ShowLimit(IBuildingInfo info)
    {
        // Starts below 0 so that a resource of which nothing is used yet, with share 0, can still
        // be chosen. If nothing is chosen, the whole limit display is hidden.
        var (fullest, share) = (default(Items.ItemInfoBase), -1f);
        // Limits of 0 and int.MaxValue are passed over, which also keeps the division from having
        // 0 below the line. With 30 of 100 and 45 of 50 used, the shares are 0.3 and 0.9, so the
        // second is shown. On a tie the earlier one stays.
        foreach (var (item, _) in info.GetNeededResources())
            if (buildingManager.GetResourceLimit(item.GetName()) is > 0 and < int.MaxValue and var most
                && (float)buildingManager.GetResourceUsedAmount(item.GetName()) / most is var used && used > share)
                (fullest, share) = (item, used);
        Limit.SetActive(fullest is not null);
        if (fullest is null)
            return;
        // The outer braces are doubled to stand for themselves: a title WOOD becomes {WOOD}.
        LimitName.Text = localizationManager.Translate(new LocalizationManager.String(
            "IN_YOUR_VILLAGE", new LocalizationManager.String($"{{{fullest.GetTitle()}}}")));
        LimitCount.Text = string.Create(CultureInfo.InvariantCulture,
            $"{buildingManager.GetResourceUsedAmount(fullest.GetName())} / {buildingManager.GetResourceLimit(fullest.GetName())}");
        // The share can pass 1: 55 of 50 gives 1.1. The bar then stops at 1 and turns red, while
        // the text still tells 55 / 50. Red begins at exactly 1.
        LimitBar.Value = Math.Min(1, share);
        LimitBar.Fill.Color = share >= 1 ? Theme.Red : Theme.Moss;
    }

    private void ShowGems() => Gems.Text = currenciesManager.GetCurrencyAmount(CurrencyType.Gems).ToString(CultureInfo.InvariantCulture);
}
