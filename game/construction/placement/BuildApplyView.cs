using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.BackButton;
using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Common.Kit;
using Drelan.Kesh.Global.Localization;
using Drelan.Kesh.Global.PanelManager.UI;
using Drelan.Kesh.Global.Tutorial;
using Drelan.Kesh.Mission.CommonGameUI;
using Drelan.Kesh.Mission.GameCamera;
using Drelan.Kesh.Mission.Inventory;
using Drelan.Kesh.Mission.MenuUI;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Mission.Building;

/// <summary>
/// The placement screen: shows a preview of the building where the player looks, says why it can't stand there, and puts it up. Without a
/// chosen building, it takes pieces down. The game continues meanwhile.
/// </summary>
[Singleton]
[PostResolveDependency(typeof(IBuildingManager), typeof(IInventoryManager))]
public sealed class BuildApplyView : BaseView, IBuildApplyView, IBackButtonListener
{
    /// <summary>After a piece was put up, no refusal is shown while the player looks within this many metres of the same point.</summary>
    private const float JustBuilt = 1.2f;

    [Inject] private readonly SceneContext context = null!;
    [Inject] private readonly BuildApplyUIController controller = null!;
    [Inject] private readonly IBuildingManager buildingManager = null!;
    [Inject] private readonly IBuildingsSolver solver = null!;
    [Inject] private readonly IInventoryManager inventoryManager = null!;
    [Inject] private readonly IBuildingUIController plans = null!;
    [Inject] private readonly IDatabaseManager databaseManager = null!;
    [Inject] private readonly ITutorialManager tutorialManager = null!;
    [Inject] private readonly ILocalizationManager localizationManager = null!;
    [Inject] private readonly ICommonGameView commonGameView = null!;
    [Inject] private readonly IGameplayMenuView menu = null!;
    [Inject] private readonly ICameraManager cameraManager = null!;

    private PreviewPlacing placing = null!;
    private PlacementCheck check = null!;
    private BuilderAim builderAim = null!;
    private AimedClicks clicks = null!;
    private ReasonLine reason = null!;
    private SnapMarks marks = null!;
    private Removal removal = null!;
    private AwaitedPieces awaited = null!;
    private BuildingPreview? temporaryBuilding;
    private IBuildingInfo? buildingInfo;
    private AnchoredBuilding? targetAnchoredBuilding;
    private Vector3? currentAnchor;
    private Vector3 lookedAt;
    private Vector3? builtAt;
    private string? refusal;
    private float rotationMod;
    private bool isBoundaryPostMovement;

    /// <summary>The building that the player continues with after he has taken a piece down.</summary>
    private IBuildingInfo? laidAside;

    public PlacingParts Parts { get; set; } = null!;

    /// <summary>Transparency of the preview, 0 for solid to 1 for invisible.</summary>
    public float TemporaryBuildingTransparency { get; set; } = 0.6f;

    /// <summary>How far away the player can build, in metres.</summary>
    public float BuildRaycastDistance { get; set; } = 12;

    /// <summary>Twice the number of times that a refused preview blinks in a second.</summary>
    public float PreviewBlinkingFrequency { get; set; } = 4;

    /// <summary>Called when the preview snaps to another piece. <see cref="Refused"/> is called when a piece can't be put up.</summary>
    public Action? Snapped { get; set; }

    /// <inheritdoc cref="Snapped"/>
    public Action? Refused { get; set; }

    private bool TutorialPassed => !tutorialManager.IsTutorialActive();

    public override void PostResolved()
    {
        base.PostResolved();
        (placing, reason) = (new(Engine), new(Parts, localizationManager, Engine.Clock));
        builderAim = context.InjectDependenciesTo(new BuilderAim());
        clicks = new(builderAim, BuildRaycastDistance);
        (check, removal) = (context.InjectDependenciesTo(new PlacementCheck(Engine)), context.InjectDependenciesTo(new Removal(clicks)));
        (marks, awaited) = (new(Engine, buildingManager, check), context.InjectDependenciesTo(new AwaitedPieces()));
        context.InjectDependenciesTo(Parts.Costs);
        (Parts.Apply.Clicked, Parts.Rotate.Clicked, Parts.Remove.Clicked) = (ApplyBuilding, RotateBuilding, RemoveBuilding);
        buildingManager.AddListener<OnBuildEvent>(built =>
        {
            // A piece that is taken down and a larger village both make room for more.
            FillResourcesPanel();
            if (built.Action == BuildAction.Created)
            {
                // Another player may build here just before this one clicks, who would then put his wall on top of the new one.
                if (builtAt is null && Vector3.Distance(built.Position, GetTemporaryBuildingPosition()) < PiecePlan.Touching)
                    clicks.NoteChange();
            }
            // Another player may remove the post while this one looks for a new place for it.
            else if (built is { Action: BuildAction.Destroyed, BuildingName: BuildingType.BoundaryPost }
                && isBoundaryPostMovement && IsActive())
                CloseButtonClicked();
        }, EventContextType.Scene);
        // The host may give the price back, if another player has built in the same place first.
        inventoryManager.AddListener<OnInventoryItemEvent>(_ => FillResourcesPanel(), EventContextType.Scene);
    }

    public override IUIController GetCurrentController() => controller;

    public override ViewType GetViewType() => ViewType.Content;

    public override void Open()
    {
        base.Open();
        (rotationMod, isBoundaryPostMovement) = (0, false);
        reason.Clear();
        clicks.NoteChange();
        cameraManager.SetClearView(true);
    }

    public override void Close()
    {
        if (!IsActive())
            return;
        RemovePreview();
        awaited.Clear();
        removal.Unmark();
        (buildingInfo, laidAside, targetAnchoredBuilding) = (null, null, null);
        controller.OnBuildApplyScreenClosed();
        cameraManager.SetClearView(false);
        base.Close();
    }

    public void BackButtonClicked(bool isSceneContext) => CloseButtonClicked();

    public void CloseButtonClicked()
    {
        Close();
        commonGameView.Open();
    }

    public void OpenBuildView()
    {
        Close();
        plans.OpenCloseCraft();
    }

    public void OpenMenu() => menu.Open();

    public void SetActiveBuildElements(bool value)
    {
        Parts.BuildContent.SetActive(value);
        Parts.RemoveContent.SetActive(!value);
    }

    public IReadOnlyList<AnchorType> GetPreviewAnchorTypes() => temporaryBuilding?.Piece.Plan.SnapsTo ?? [AnchorType.All];

    public string GetTemporaryBuildingName() => buildingInfo?.GetName() ?? "";

    public Vector3 GetTemporaryBuildingPosition() => temporaryBuilding?.Object.Transform.Position ?? default;

    public void ShowTemporaryBuilding(string buildingName, bool moveBoundaryPost)
    {
        if (buildingName.Length == 0)
            return;
        isBoundaryPostMovement = moveBoundaryPost;
        if (buildingInfo?.GetName() != buildingName)
        {
            RemovePreview();
            buildingInfo = databaseManager.GetInfo<IBuildingInfo>(buildingName);
            Parts.RemoveHint.SetActive(TutorialPassed && !moveBoundaryPost);
            FillResourcesPanel();
        }
        if (buildingInfo is null || builderAim.Find(BuildRaycastDistance, throughPost: isBoundaryPostMovement) is not { } aim)
        {
            RemovePreview();
            return;
        }
        lookedAt = aim.Point;
        // The player looks at another place: refusals are shown again.
        if (builtAt is { } built && aim.AwayFrom(built) > JustBuilt)
            builtAt = null;
        temporaryBuilding ??= BeginPreview(buildingInfo);
        if (!buildingInfo.IsFieldBuilding())
            aim = marks.FindAimed(aim) ?? placing.Assist(temporaryBuilding, aim, rotationMod);
        targetAnchoredBuilding = aim.Target;
        var isShown = placing.Place(temporaryBuilding, aim, buildingInfo.IsFieldBuilding(), rotationMod);
        temporaryBuilding.Object.SetActive(isShown);
        if (placing.Point is { } point && point != currentAnchor)
            Snapped?.Invoke();
        currentAnchor = placing.Point;
        if (!buildingInfo.IsFieldBuilding())
            marks.Show(temporaryBuilding, aim.Eye, BuildRaycastDistance, currentAnchor);
        if (isShown)
            RefreshPreview();
        else
            reason.Show(refusal = PlacementRules.MissingSupport(temporaryBuilding.Piece.PartType, aim.Target?.PartType));
        RestAfterBuilding(temporaryBuilding.Object);
    }

    public void RefreshPreview()
    {
        if (temporaryBuilding is not { Object.ActiveSelf: true } preview || buildingInfo is not { } info)
            return;
        var facts = check.Of(preview, info, targetAnchoredBuilding, placing, isBoundaryPostMovement);
        refusal = PlacementRules.Refusal(facts);
        preview.Tint(refusal is null ? facts.Stability : 0);
        reason.Show(refusal);
    }

    /// <summary>Puts the piece up, or shows why it can't stand there.</summary>
    public void ApplyBuilding()
    {
        if (clicks.IsDoubleClick)
            return;
        // A player who clicks again wants to see the reason.
        builtAt = null;
        reason.Clear();
        if (temporaryBuilding is not { } preview || buildingInfo is not { } info)
            return;
        if (!preview.Object.ActiveSelf)
        {
            Refused?.Invoke();
            return;
        }
        // Chests and workbenches raise no event when they are put up, and those of a guest count only once the host has agreed.
        check.CountMeans(info);
        RefreshPreview();
        if (refusal is not null)
        {
            Refused?.Invoke();
            preview.Refuse();
            return;
        }
        controller.SendBuildApplyEvent(preview.Piece, info.IsFieldBuilding());
        var (place, turn) = (preview.Object.Transform.Position, preview.Object.Transform.Rotation);
        if (isBoundaryPostMovement)
        {
            buildingManager.MoveCurrentBoundaryPost(place, turn);
            CloseButtonClicked();
            return;
        }
        check.Take(preview.Piece);
        var linked = targetAnchoredBuilding?.Guid;
        var built = buildingManager.BuildOnWorldPoint(info.GetName(), place, turn, preview.Piece.IsGrounded, moved: false, linked);
        if (built is not null && !string.IsNullOrEmpty(linked))
            solver.LinkBuildings(linked, built, sendToRemote: true);
        if (awaited.IsDue(info.GetName(), built ?? "", place))
        {
            var shown = MakePreview(info);
            shown.Object.Transform.SetPose(place, turn);
            shown.Piece.IsGrounded = preview.Piece.IsGrounded;
            awaited.Add(shown, built ?? "");
        }
        builtAt = lookedAt;
        clicks.NoteChange();
        FillResourcesPanel();
    }

    public void RotateBuilding()
    {
        if (temporaryBuilding is not null)
            rotationMod = Maths.Repeat(rotationMod + 90 * (int)temporaryBuilding.Piece.Plan.Turns, 360);
    }

    /// <summary>
    /// Takes down the piece that the player looks at, and all that only it supported. While a building is being placed, the first call only
    /// marks these pieces.
    /// </summary>
    public void RemoveBuilding()
    {
        if (!TutorialPassed || isBoundaryPostMovement)
            return;
        if (buildingInfo is not null)
        {
            RemovePreview();
            (laidAside, buildingInfo) = (buildingInfo, null);
            SetActiveBuildElements(false);
            clicks.NoteChange();
            return;
        }
        // The player may mean a piece that doesn't stand yet, and would take down what is behind it.
        if (!awaited.IsEmpty || !removal.TryTake(builderAim.FindPiece(BuildRaycastDistance), out var told))
            return;
        targetAnchoredBuilding = null;
        if (laidAside is { } next)
        {
            laidAside = null;
            SetActiveBuildElements(true);
            ShowTemporaryBuilding(next.GetName(), moveBoundaryPost: false);
        }
        if (told is not null)
            reason.Tell(told);
    }

    /// <summary>Runs after the camera has moved. Otherwise, the preview would lag behind the crosshair whenever the player turns.</summary>
    protected override void OnLateUpdate()
    {
        if (!IsActive())
            return;
        awaited.Update();
        if (buildingInfo is not null)
            ShowTemporaryBuilding(buildingInfo.GetName(), isBoundaryPostMovement);
        else
            reason.Show(removal.Mark(TutorialPassed && awaited.IsEmpty ? builderAim.FindPiece(BuildRaycastDistance) : null));
        Parts.Apply.SceneObject.SetActive(buildingInfo is not null);
    }

    /// <summary>Hides a refused preview after a piece was put up, until the player looks at another place.</summary>
    private void RestAfterBuilding(SceneObject preview)
    {
        // A preview on top of furniture is hidden too: few players want to put a second table on the first.
        if (builtAt is null || refusal is null && targetAnchoredBuilding?.IsFurniture() != true)
            return;
        preview.SetActive(false);
        reason.Show(null);
    }

    private BuildingPreview BeginPreview(IBuildingInfo info)
    {
        var preview = MakePreview(info);
        controller.SetCurrentPreviewBuilding(preview.Object.Transform);
        Parts.TurnHint.SetActive(preview.Piece.Plan.Turns != RotationType.None);
        return preview;
    }

    private BuildingPreview MakePreview(IBuildingInfo info)
    {
        var preview = new BuildingPreview(
            Engine.Templates[info.GetPreviewObject()], info.GetName(), 1 - TemporaryBuildingTransparency, PreviewBlinkingFrequency);
        if (info.GetName() == BuildingType.BoundaryPost)
            preview.Object.GetBelow<BuildingMeshByLevel>(inactiveToo: true)?.Init(buildingManager.GetBoundaryPostLevel());
        return preview;
    }

    private void RemovePreview()
    {
        temporaryBuilding?.Object.Destroy();
        (temporaryBuilding, currentAnchor, builtAt) = (null, null, null);
        marks.Hide();
        controller.SetCurrentPreviewBuilding(null);
        reason.Show(null);
    }

    private void FillResourcesPanel()
    {
        if (buildingInfo is not { } info)
            return;
        check.CountMeans(info);
        Parts.Picture.Sprite = buildingManager.GetBuildingIcon(info.GetName());
        Parts.Name.Text = localizationManager.Translate(info.GetTitle());
        Parts.Seam.SetActive(!isBoundaryPostMovement);
        Parts.Costs.Show(isBoundaryPostMovement ? [] : info.GetNeededResources());
    }
}
