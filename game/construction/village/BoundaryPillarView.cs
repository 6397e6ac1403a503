using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.BackButton;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Common.Kit;
using Drelan.Kesh.Global.Localization;
using Drelan.Kesh.Global.PanelManager.UI;
using Drelan.Kesh.Mission.Box;
using Drelan.Kesh.Mission.Building;
using Drelan.Kesh.Mission.CommonGameUI;
using Drelan.Kesh.Mission.Craft;
using Drelan.Kesh.Mission.Inventory;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Mission.UiBoundaryPillar;

[Singleton]
[PostResolveDependency(typeof(IBuildingManager), typeof(IBoxManager), typeof(IWorkbenchCraftManager), typeof(IInventoryManager))]
public sealed class BoundaryPillarView : BaseView, IBoundaryPillarView, IBackButtonListener
{
    [Inject] private readonly SceneContext context = null!;
    [Inject] private readonly BoundaryPillarUIController controller = null!;
    [Inject] private readonly IBuildingManager buildingManager = null!;
    [Inject] private readonly IBoxManager boxManager = null!;
    [Inject] private readonly IWorkbenchCraftManager workbenchManager = null!;
    [Inject] private readonly IInventoryManager inventoryManager = null!;
    [Inject] private readonly ILocalizationManager localizationManager = null!;
    [Inject] private readonly ICommonGameView commonGameView = null!;

    private readonly List<BoundaryItemView> current = [];
    private readonly List<BoundaryItemView> upgraded = [];
    private BoundaryPostTrigger? post;

    public Template BoundaryItemView { get; set; } = null!;

    public SceneObject CurrentResourcesHolder { get; set; } = null!;

    public SceneObject UpgradeResourcesHolder { get; set; } = null!;

    /// <summary>Parent of everything about the next level.</summary>
    public SceneObject NextLevel { get; set; } = null!;

    public Label LevelText { get; set; } = null!;

    public Label NextLevelText { get; set; } = null!;

    public Button UpgradeButton { get; set; } = null!;

    /// <summary>Shown at the last level.</summary>
    public SceneObject UpgradeNonAvailable { get; set; } = null!;

    /// <summary>What the upgrade to the next level costs.</summary>
    public BuildingCostList Price { get; set; } = null!;

    public Button MoveButton { get; set; } = null!;

    public Button RemoveButton { get; set; } = null!;

    public override void PostResolved()
    {
        base.PostResolved();
        context.InjectDependenciesTo(Price);
        (UpgradeButton.Clicked, MoveButton.Clicked, RemoveButton.Clicked) = (UpgradePillar, MoveButtonClick, RemoveButtonClick);
        buildingManager.AddListener<OnBuildEvent>(_ => Follow(), EventContextType.Scene);
        boxManager.AddListener<OnBoxEvent>(_ => Follow(), EventContextType.Scene);
        workbenchManager.AddListener<OnWorkbenchEvent>(_ => Follow(), EventContextType.Scene);
        inventoryManager.AddListener<OnInventoryItemEvent>(_ => Follow(), EventContextType.Scene);
    }

    public override IUIController GetCurrentController() => controller;

    public override ViewType GetViewType() => ViewType.Content;

    public void Open(BoundaryPostTrigger post)
    {
        this.post = post;
        base.Open();
        controller.RefreshContent(post);
    }

    public void BackButtonClicked(bool isSceneContext) => CloseButtonClick();

    public void CloseButtonClick()
    {
        Close();
        commonGameView.Open();
    }

    public void FillContent(BoundaryPostTrigger shown, IReadOnlyList<BoundaryPillarItem> now, IReadOnlyList<BoundaryPillarItem> next)
    {
        Fill(current, CurrentResourcesHolder, now);
        Fill(upgraded, UpgradeResourcesHolder, next);
        var level = shown.CurrentLevel + 1;
        LevelText.Text = Level(level);
        NextLevelText.Text = Level(level + 1);
        NextLevel.SetActive(next.Count > 0);
        UpgradeButton.SceneObject.SetActive(next.Count > 0);
        UpgradeNonAvailable.SetActive(next.Count == 0);
        Price.SceneObject.SetActive(next.Count > 0);
        var gems = shown.GetCurrentLevelInfo()?.GetHardCurrencyUpgradeCost() ?? 0;
        UpgradeButton.Caption()!.Text = gems > 0
            ? localizationManager.Fill("VILLAGE_ENLARGE", gems)
            : localizationManager.Translate(InteractOptionName.BoundaryPostUpgrade);
        UpgradeButton.SceneObject.Find("Face/Icon")?.SetActive(gems > 0);
        UpgradeButton.Interactable = shown.IsUpgradeAvailable() && shown.IsUpgradeForHardCurrencyAvailable();
        Price.Show(shown.GetNeededResourcesForUpgrade());
        RemoveButton.Interactable = buildingManager.BoundaryPostCanBeDeleted(shown);
    }

    private string Level(int number) => localizationManager.Fill("VILLAGE_LEVEL", number);

    private void Fill(List<BoundaryItemView> lines, SceneObject holder, IReadOnlyList<BoundaryPillarItem> items)
    {
        while (lines.Count < items.Count)
            lines.Add(BoundaryItemView.Instantiate(holder).Get<BoundaryItemView>()!);
        for (var i = 0; i < lines.Count; i++)
        {
            lines[i].SceneObject.SetActive(i < items.Count);
            if (i < items.Count)
                lines[i].Show(items[i]);
        }
    }

    /// <summary>
    /// Updates the screen when buildings or the player's items change. Other players may build, enlarge the village or remove its post
    /// meanwhile, and nobody should pay another price than he reads.
    /// </summary>
    private void Follow()
    {
        if (!IsActive())
            return;
        if (post.IsAlive())
            controller.RefreshContent(post);
        else
            CloseButtonClick();
    }

    private void UpgradePillar()
    {
        if (post is { } shown && shown.IsAlive())
            controller.Upgrade(shown);
    }

    private void MoveButtonClick()
    {
        Close();
        post?.Move();
    }

    private void RemoveButtonClick()
    {
        if (post is null || !buildingManager.BoundaryPostCanBeDeleted(post))
            return;
        CloseButtonClick();
        buildingManager.RemoveCurrentBoundaryPost();
    }
}
