using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Common.Kit;
using Drelan.Kesh.Global.Localization;
using Drelan.Kesh.Mission.Building;
using Drelan.Kesh.Mission.CommonGameUI;
using Drelan.Kesh.Mission.CommonGameUI.InteractMenu;
using Drelan.Kesh.Mission.Craft;
using Drelan.Kesh.Mission.Currencies;
using Drelan.Kesh.Mission.Inventory;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.Kesh.Mission.UiBoundaryPillar;
using Drelan.SelectiveStrings;

/// <summary>The area around the boundary post, which is the village. The object is scaled to the width of the village.</summary>
public sealed class BoundaryPostTrigger : Component, ISubBean
{
    /// <summary>How deep a piece has to reach into the village to belong to it, in metres.</summary>
    private const float MinDepthInside = 0.5f;

    [Inject] private readonly IBuildingManager buildingManager = null!;
    [Inject] private readonly IDatabaseManager databaseManager = null!;
    [Inject] private readonly IInventoryManager inventoryManager = null!;
    [Inject] private readonly ICurrenciesManager currenciesManager = null!;
    [Inject] private readonly ILocalizationManager localizationManager = null!;
    [Inject] private readonly IPlayerManager playerManager = null!;
    [Inject] private readonly ICommonGameView commonGameView = null!;
    [Inject] private readonly IBuildApplyUIController placement = null!;
    [Inject] private readonly IBoundaryPillarView panel = null!;

    private List<InteractOptionData> interactOptions = [];
    private IBoundaryPostLevelInfo? currLevelInfo;
    private bool interactionStarted;
    private bool isInside;

    /// <summary>Tags of the levels of the post.</summary>
    [SelectiveString("BoundaryPostUpgradeLevels")]
    public IReadOnlyList<string> UpgradeLevels { get; set; } = [];

    /// <summary>Distance within which the player can use the post, in metres.</summary>
    public float InteractRadius { get; set; } = 2;

    /// <summary>Width of the village without the increase by its level, in metres.</summary>
    public float DefaultAreaSize { get; private set; } = 1;

    public BuildingMeshByLevel? Looks { get; set; }

    /// <summary>Shows the border of the village.</summary>
    public SceneObject? Border { get; set; }

    /// <summary>Level of the post, starting with 0.</summary>
    public int CurrentLevel { get; private set; }

    /// <summary>Whether the post has its last level.</summary>
    public bool IsLargest => CurrentLevel + 1 >= UpgradeLevels.Count;

    public AnchoredBuilding? AnchoredBuilding { get; private set; }

    /// <summary>Radius of the village, in metres.</summary>
    public float Radius => Transform.LocalScale.X / 2;

    private InteractMenuController Menu => commonGameView.GetInteractMenuController();

    /// <summary>Whether a point is in the village.</summary>
    public bool ContainsPoint(Vector3 point) => WouldContain(Transform.Position, point);

    /// <summary>Whether a point would be in the village if its post stood elsewhere.</summary>
    public bool WouldContain(Vector3 post, Vector3 point) => Maths.Flat(point - post).Length() <= Radius;

    public bool CheckIfPreviewInArea(AnchoredBuilding piece)
    {
        var (low, high) = piece.SceneObject.GetBelow<Collider>()?.Bounds ?? (piece.Transform.Position, piece.Transform.Position);
        var nearest = Vector3.Clamp(Transform.Position, low, high);
        return Maths.Flat(nearest - Transform.Position).Length() <= Radius - MinDepthInside;
    }

    public void ShowTriggerArea() => Border?.SetActive(true);

    public void HideTriggerArea() => Border?.SetActive(false);

    public IReadOnlyList<string> GetUpgradeLevels() => UpgradeLevels;

    public IReadOnlyList<CraftComponentInfo> GetNeededResourcesForUpgrade() => currLevelInfo?.GetUpgradeCost() ?? [];

    public IReadOnlyList<ResourceLimitData> GetCurrentResourcesLimits() => currLevelInfo?.GetResourcesLimits() ?? [];

    public int GetChestsCountLimit() => currLevelInfo?.GetChestsCountLimit() ?? 0;

    public IBoundaryPostLevelInfo? GetCurrentLevelInfo() => currLevelInfo;

    public void Init()
    {
        SetUpgradeLevel(AnchoredBuilding?.BuildingInstance?.state.level ?? 0);
        WithdrawOptions();
        InitInteractOptions();
    }

    public void SetUpgradeLevel(int level)
    {
        if (level < 0 || level >= UpgradeLevels.Count)
            return;
        CurrentLevel = level;
        currLevelInfo = databaseManager.GetInfo<IBoundaryPostLevelInfo>(UpgradeLevels[level]);
        Transform.LocalScale = new(DefaultAreaSize + (currLevelInfo?.GetAreaRadiusIncrement() ?? 0));
        Looks?.Init(level);
    }

    /// <summary>Lets the player choose another place for the post.</summary>
    public void Move()
    {
        WithdrawOptions();
        placement.OpenCloseBuildApplyToolbar(BuildingType.BoundaryPost, moveBoundaryPost: true);
    }

    /// <summary>Whether the player has the items for the upgrade to the next level.</summary>
    public bool IsUpgradeAvailable() =>
        GetNeededResourcesForUpgrade().All(part => inventoryManager.GetItemInventoryCount(part.Item.GetName()) >= part.NeededAmount);

    /// <summary>Whether the player has the gems for the upgrade to the next level.</summary>
    public bool IsUpgradeForHardCurrencyAvailable() =>
        currLevelInfo is not null && currenciesManager.GetCurrencyAmount(CurrencyType.Gems) >= currLevelInfo.GetHardCurrencyUpgradeCost();

    /// <summary>Pays for the next level and upgrades the post. Does nothing if the player lacks items or gems.</summary>
    public void Upgrade()
    {
        var gems = currLevelInfo?.GetHardCurrencyUpgradeCost() ?? 0;
        // If a friend has taken the post down, the host sees it until the room has confirmed that.
        if (IsLargest
            || buildingManager.GetBuildingPosition(AnchoredBuilding!.Guid) is null
            || !IsUpgradeAvailable()
            || !currenciesManager.WithdrawCurrency(CurrencyType.Gems, gems))
            return;
        var things = GetNeededResourcesForUpgrade().ToDictionary(part => part.Item.GetName(), part => part.NeededAmount);
        foreach (var (item, amount) in things)
            inventoryManager.RemoveInventoryItem(item, amount);
        SetUpgradeLevel(CurrentLevel + 1);
        buildingManager.SetBuildingLevel(AnchoredBuilding!.Guid, CurrentLevel, new() { given = things, givenGems = gems });
        WithdrawOptions();
        RefreshInteractOptions();
    }

    public void OpenBoundaryPillarView() => panel.Open(this);

    public void InitInteractOptions() => RefreshInteractOptions();

    public void RefreshInteractOptions()
    {
        interactOptions =
        [
            Option(InteractOptionName.BoundaryPostMove, Move),
            // Also available if the player can't pay, as the screen shows what is missing.
            Option(InteractOptionName.BoundaryPostUpgrade, IsLargest ? null : OpenBoundaryPillarView, () => IsLargest
                ? localizationManager.Translate(" (MAX LVL)")
                : localizationManager.Translate(new LocalizationManager.String("POST_LEVELS", CurrentLevel + 1, CurrentLevel + 2))),
        ];
        // At the last level, the screen still shows the limits of the village and lets the player remove the post.
        if (IsLargest)
            interactOptions.Add(Option(
                InteractOptionName.Empty, OpenBoundaryPillarView, () => localizationManager.Translate("VILLAGE_TITLE"), "village"));

        InteractOptionData Option(string name, Action? action, Func<string>? told = null, string? icon = null) => new()
        {
            OptionName = name, InteractionType = InteractionType.Building, Thing = this,
            IsAvailable = action is not null, Callback = action is null ? null : _ => action(),
            Told = told, CustomIcon = icon is null ? null : Icons.Get(icon),
        };
    }

    protected override void OnCreated()
    {
        AnchoredBuilding = SceneObject.GetAbove<AnchoredBuilding>();
        DefaultAreaSize = Transform.LocalScale.X;
        SceneContext.Instance.InjectDependenciesTo(this);
        HideTriggerArea();
        SceneObject.GetAbove<InitableBuilding>()?.Register(Init);
    }

    protected override void OnEnabled()
    {
        if (AnchoredBuilding is not { IsPreview: false })
            return;
        buildingManager.RegisterBoundaryPost(this);
    }

    protected override void OnDisabled()
    {
        if (AnchoredBuilding is not { IsPreview: false })
            return;
        WithdrawOptions();
        isInside = false;
        if (buildingManager.IsAlive())
            buildingManager.UnregisterBoundaryPost(this);
    }

    protected override void OnPhysicsStep()
    {
        if (AnchoredBuilding is not { IsPreview: false } || playerManager.GetLocalPlayerTransform() is not { } player)
            return;
        if (ContainsPoint(player.Position) != isInside)
        {
            isInside = !isInside;
            buildingManager.SetEnteredToVillage(isInside, this);
        }
        var isNear = Vector3.Distance(player.Position, Transform.Position) < InteractRadius;
        // Dead players and spirits can't build.
        var canUse = isNear && playerManager.GetLocalPlayer() is { IsLiving: true };
        if (canUse == interactionStarted || interactOptions.Count == 0)
            return;
        if (!canUse)
        {
            WithdrawOptions();
            if (!isNear)
                Menu.Forget(this);
            return;
        }
        interactionStarted = true;
        ShowTriggerArea();
        RefreshInteractOptions();
        Menu.ShowInteractMenu(true, interactOptions);
    }

    private void WithdrawOptions()
    {
        if (!interactionStarted)
            return;
        interactionStarted = false;
        if (!placement.IsAlive() || !placement.IsViewActive())
            HideTriggerArea();
        if (commonGameView.IsAlive())
            Menu.ShowInteractMenu(false, interactOptions);
    }
}
