/*
 * Runs the build menu: it holds the current tab and the selected plan, fills the cells and opens
 * the placement screen. SetupCraftSlots is the centre, called on opening, on a change of tab and
 * whenever a listened event may have changed what can be built. It picks the plans, matches the
 * number of cells to them, and hands the page and the selection to BuildView. Leaving goes either
 * through Close, back to the game, or through OpenPlacement, on to placing or taking down.
 */
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Global.Localization;
using Drelan.Kesh.Global.PanelManager.UI;
using Drelan.Kesh.Mission.Box;
using Drelan.Kesh.Mission.CommonGameUI;
using Drelan.Kesh.Mission.Craft;
using Drelan.Kesh.Mission.Inventory;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.Kesh.Mission.Quest.Track;

namespace Drelan.Kesh.Mission.Building;

[Singleton]
[PostResolveDependency(typeof(IBuildingManager), typeof(IInventoryManager), typeof(IBoxManager), typeof(IWorkbenchCraftManager))]
public sealed class BuildingUIController : BaseUIController, IBuildingUIController, IPostResolved
{
    [Inject] private readonly IBuildingManager buildingManager = null!;
    [Inject] private readonly IBuildApplyUIController placement = null!;
    [Inject] private readonly IInventoryManager inventoryManager = null!;
    [Inject] private readonly IBoxManager boxManager = null!;
    [Inject] private readonly IWorkbenchCraftManager workbenchManager = null!;
    [Inject] private readonly ICommonGameUIController commonGameUIController = null!;
    [Inject] private readonly ILocalizationManager localizationManager = null!;
    [Inject] private readonly IPlayerManager playerManager = null!;
    [Inject] private readonly IQuestTrackManager questTrackManager = null!;
    [Inject] private readonly BuildView view = null!;

    /// <summary>
    /// Cells in the order shown, one for each plan of the current page. They are reused, so a cell
    /// may hold another plan after a refresh.
    /// </summary>
    private readonly List<BuildingUISlot> buildingsSlots = [];

    /// <summary>
    /// Null when the page has no plans; Choose then does nothing and the current element's name is
    /// empty.
    /// </summary>
    private BuildingUISlot? currScheme;
    private BuildingsTab currentTab;
    /// <summary>
    /// Set whenever the placement screen is opened from here, and kept until the next time.
    /// </summary>
    private bool isDestroyMode;
    private bool hasFocus;

    public Template Cell { get; set; } = null!;

    /// <summary>Whether to list plans that the player has yet to learn.</summary>
    public bool ShowLockedSchemes { get; set; }

    /// <summary>Whether the player is dead or walks among the spirits, and so can neither build nor take anything down.</summary>
    public bool IsAmongSpirits => playerManager.GetLocalPlayer() is { IsLiving: false };

    /// <summary>
    /// These events all end in Refresh, which does nothing while the menu is closed; OpenCloseCraft
    /// builds the page afresh anyway.
    /// </summary>
    public void PostResolved()
    {
        buildingManager.AddListener<OnBuildSchemeEvent>(_ => Refresh(), EventContextType.Scene);
        inventoryManager.AddListener<OnInventoryItemEvent>(_ => Refresh(), EventContextType.Scene);
        // Friends may bring the village to its limits, or enlarge it, while the menu is open.
        buildingManager.AddListener<OnBuildEvent>(_ => Refresh(), EventContextType.Scene);
        boxManager.AddListener<OnBoxEvent>(_ => Refresh(), EventContextType.Scene);
        workbenchManager.AddListener<OnWorkbenchEvent>(_ => Refresh(), EventContextType.Scene);
    }

    public IReadOnlyList<BuildingUISlot> GetBuildingsSlots() => buildingsSlots;

    public void OpenCloseCraft()
    {
        if (IsOpen())
        {
            Close();
            return;
        }
        commonGameUIController.CloseAllScreens();
        view.Open();
        // Open a tab that has plans: a new player should not see an empty page.
        if (!HasPlans(currentTab))
            currentTab = Enum.GetValues<BuildingsTab>().FirstOrDefault(HasPlans, currentTab);
        SetupCraftSlots(init: true);
    }

    public void Close()
    {
        // Without this check, a call while the menu is closed would still open the common game
        // screen.
        if (!IsOpen())
            return;
        view.Close();
        commonGameUIController.Open();
        questTrackManager.UpdateUI();
    }

    public void OpenClearBuildView() => OpenPlacement(null);

    /// <summary>Opens the placement screen for the selected building.</summary>
    public void Choose()
    {
        if (currScheme?.BuildingInfo is { } info)
            OpenPlacement(info.GetName());
    }

    /// <summary>
    /// Rebuilds the page for the current tab and keeps the selected plan if it is still listed.
    /// Safe to call repeatedly, as cells are only added or removed to match the number of plans.
    /// </summary>
    public void SetupCraftSlots(bool init)
    {
        // Learned plans come first, and the sort keeps the given order within both groups. With A
        // locked and B and C learned, the page shows B, C, A if locked plans are listed. The array
        // fixes the result, as PlansOf would run again each time it is gone through.
        var shown = PlansOf(currentTab)
            .OrderByDescending(info => buildingManager.IsSchemeUnlocked(info.GetName())).ToArray();
        while (buildingsSlots.Count < shown.Length)
            buildingsSlots.Add(Cell.Instantiate(view.Grid).Get<BuildingUISlot>()!);
        for (; buildingsSlots.Count > shown.Length; buildingsSlots.RemoveAt(buildingsSlots.Count - 1))
            buildingsSlots[^1].SceneObject.Destroy();
        // The plan is remembered, not the cell, and before the cells are refilled. If B moves from
        // cell 1 to cell 0, the selection has to follow it there.
        var selected = currScheme?.BuildingInfo;
        for (var i = 0; i < shown.Length; i++)
        {
            var name = shown[i].GetName();
            buildingsSlots[i].Badge.Text = localizationManager.Translate("PLAN_NEW");
            // A cell is marked as available by learned plan and resources alone. Village limits
            // are looked at only in BuildView.Show, so an available cell can still lead to a
            // hindrance.
            buildingsSlots[i].SetData(shown[i], localizationManager.Translate(shown[i].GetTitle()),
                buildingManager.IsSchemeUnlocked(name) && view.HasResources(shown[i]), OnSchemeSelected);
        }
        view.ShowTab(currentTab, buildingsSlots.Count == 0);
        // Falls back to the first cell if the plan is gone, for instance after a change of tab.
        // Selecting also refreshes the details, so amounts change even when the selection does
        // not.
        if (buildingsSlots.Count > 0)
            OnSchemeSelected(buildingsSlots.Find(slot => slot.BuildingInfo == selected) ?? buildingsSlots[0]);
        else
            currScheme = null;
        questTrackManager.UpdateUI();
    }

    /// <summary>
    /// The cell must have been given a plan, which SetupCraftSlots does before it selects one.
    /// </summary>
    public void OnSchemeSelected(BuildingUISlot slot)
    {
        foreach (var other in buildingsSlots)
            other.SetSelected(other == slot);
        currScheme = slot;
        view.Show(slot.BuildingInfo!);
        questTrackManager.UpdateUI();
    }

    public void NewSchemeExpired(string schemeName) => questTrackManager.NewSchemeExpired(schemeName);

    public void OnTabSelected(BuildingsTab tab)
    {
        // Ends the round trip when ShowTab switches on the toggle of the tab that is current
        // already.
        if (tab == currentTab)
            return;
        // Has to be set before the rebuild, which reads it to pick the plans and the toggle.
        currentTab = tab;
        SetupCraftSlots(init: false);
        // The old scroll position belongs to another list of plans, so the new page starts at the
        // beginning.
        if (view.Grid.GetAbove<ScrollView>() is { } list)
            list.Offset = default;
    }

    public BuildingsTab GetCurrentTab() => currentTab;

    public bool IsDestroyMode() => isDestroyMode;

    public bool IsOpen() => view.IsActive();

    public string GetCurrentElementName() => currScheme?.BuildingInfo?.GetName() ?? "";

    public override void OnFocus() => hasFocus = true;

    public override void OnFocusLost() => hasFocus = false;

    protected override void OnUpdate()
    {
        // The player may wake up from a dream while the menu is open.
        if (IsOpen() && view.DestroyButton.Interactable == IsAmongSpirits)
            SetupCraftSlots(init: false);
        // Keys need the focus, but the check for spirits above runs without it.
        if (!IsOpen() || !hasFocus)
            return;
        // The -1 stands for no selection, and a result below 0 means that no cell is to be
        // selected. Tab is tested before moves, and Enter last, so one update does only one of the
        // three.
        var next = GridKeys.Next(view.Grid, buildingsSlots, currScheme is null ? -1 : buildingsSlots.IndexOf(currScheme));
        if (GridKeys.IsPressed(view.Grid, Key.Tab))
            view.ShowNextTab(currentTab);
        else if (next >= 0)
        {
            OnSchemeSelected(buildingsSlots[next]);
            GridKeys.Reveal(buildingsSlots[next]);
        }
        else if (GridKeys.IsPressed(view.Grid, Key.Enter) && view.ChooseButton.SceneObject.Active)
            view.ChooseButton.Click();
    }

    private bool HasPlans(BuildingsTab tab) => PlansOf(tab).Any();

    /// <summary>
    /// Evaluated only as far as needed: HasPlans stops at the first match. A tab with only locked
    /// plans counts as empty unless ShowLockedSchemes is set.
    /// </summary>
    private IEnumerable<IBuildingInfo> PlansOf(BuildingsTab tab) => buildingManager.GetAllBuildings()
        .Where(info => info.GetCategory() == tab && (ShowLockedSchemes || buildingManager.IsSchemeUnlocked(info.GetName())));

    /// <summary>
    /// Takes the name of the building to place, or null for taking buildings down.
    /// </summary>
    private void OpenPlacement(string? building)
    {
        if (IsAmongSpirits)
            return;
        isDestroyMode = building is null;
        // Closes the view directly, because Close of this controller would also open the common
        // game screen, although the placement screen comes next.
        view.Close();
        questTrackManager.UpdateUI();
        placement.OpenCloseBuildApplyToolbar(building, moveBoundaryPost: false);
    }

    private void Refresh()
    {
        if (IsOpen())
            SetupCraftSlots(init: false);
    }
}
