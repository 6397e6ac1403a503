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

    private FollowingPreview preview = null!;
    private PlacementCheck check = null!;
    private BuilderAim builderAim = null!;
    private AimedClicks clicks = null!;
    private ReasonLine reason = null!;
    private Removal removal = null!;
    private AwaitedPieces awaited = null!;

    /// <summary>The building that the player places; null while he takes pieces down.</summary>
    private IBuildingInfo? buildingInfo;

    private bool isBoundaryPostMovement;

    /// <summary>The building that the player continues with after he has taken a piece down.</summary>
    private IBuildingInfo? laidAside;

    public PlacingParts Parts { get; set; } = null!;

    /// <summary>Transparency of the preview, 0 for solid to 1 for invisible.</summary>
    public float TemporaryBuildingTransparency { get; set; } = 0.6f;

    /// <summary>How far away the player can build, in metres.</summary>
    public float BuildRaycastDistance { get; set; } = 12;

    /// <summary>Height of the water in the world, which covers what stands on the bed of a pond.</summary>
    public float WaterLevel { get; set; } = float.MinValue;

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
        reason = new(Parts, localizationManager, Engine.Clock);
        builderAim = context.InjectDependenciesTo(new BuilderAim());
        clicks = new(builderAim, BuildRaycastDistance);
        check = context.InjectDependenciesTo(new PlacementCheck(Engine, WaterLevel));
        removal = context.InjectDependenciesTo(new Removal(clicks));
        awaited = context.InjectDependenciesTo(new AwaitedPieces());
        preview = new(new(Engine), check, new(Engine, buildingManager, check), reason)
        {
            Make = MakePreview, Changed = ShowWhatIsPlaced, Snapped = () => Snapped?.Invoke(),
        };
        context.InjectDependenciesTo(Parts.Costs);
        (Parts.Apply.Clicked, Parts.Rotate.Clicked, Parts.Remove.Clicked) = (ApplyBuilding, RotateBuilding, RemoveBuilding);
        buildingManager.AddListener<OnBuildEvent>(built =>
        {
            // A piece that is taken down and a larger village both make room for more.
            FillResourcesPanel();
            if (built.Action == BuildAction.Created)
            {
                // Another player may build here just before this one clicks, who would then put his wall on top of the new one.
                if (!preview.IsResting && Vector3.Distance(built.Position, GetTemporaryBuildingPosition()) < PiecePlan.Touching)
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
        isBoundaryPostMovement = false;
        preview.TurnBack();
        reason.Clear();
        clicks.NoteChange();
        cameraManager.SetClearView(true);
    }

    public override void Close()
    {
        if (!IsActive())
            return;
        preview.Remove();
        awaited.Clear();
        removal.Unmark();
        (buildingInfo, laidAside) = (null, null);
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

    public IReadOnlyList<AnchorType> GetPreviewAnchorTypes() => preview.Shown?.Piece.Plan.SnapsTo ?? [AnchorType.All];

    public string GetTemporaryBuildingName() => buildingInfo?.GetName() ?? "";

    public Vector3 GetTemporaryBuildingPosition() => preview.Shown?.Object.Transform.Position ?? default;

    public void ShowTemporaryBuilding(string buildingName, bool moveBoundaryPost)
    {
        if (buildingName.Length == 0)
            return;
        isBoundaryPostMovement = moveBoundaryPost;
        if (buildingInfo?.GetName() != buildingName)
        {
            preview.Remove();
            buildingInfo = databaseManager.GetInfo<IBuildingInfo>(buildingName);
            Parts.RemoveHint.SetActive(TutorialPassed && !moveBoundaryPost);
            FillResourcesPanel();
        }
        if (buildingInfo is { } info && builderAim.Find(BuildRaycastDistance, throughPost: moveBoundaryPost) is { } aim)
            preview.Follow(aim, info, BuildRaycastDistance, moveBoundaryPost);
        else
            preview.Remove();
    }

    public void RefreshPreview() => preview.Refresh();

    /// <summary>Puts the piece up, or shows why it can't stand there.</summary>
    public void ApplyBuilding()
    {
        if (clicks.IsDoubleClick)
            return;
        // A player who clicks again wants to see the reason.
        preview.EndRest();
        reason.Clear();
        if (preview.Shown is not { } shown || buildingInfo is not { } info)
            return;
        if (!shown.Object.ActiveSelf)
        {
            Refused?.Invoke();
            return;
        }
        // Chests and workbenches raise no event when they are put up, and those of a guest count only once the host has agreed.
        check.CountMeans(info);
        preview.Refresh();
        if (preview.Refusal is not null)
        {
            Refused?.Invoke();
            shown.Refuse();
            return;
        }
        controller.SendBuildApplyEvent(shown.Piece, info.IsFieldBuilding());
        var (place, turn) = (shown.Object.Transform.Position, shown.Object.Transform.Rotation);
        if (isBoundaryPostMovement)
        {
            buildingManager.MoveCurrentBoundaryPost(place, turn);
            CloseButtonClicked();
            return;
        }
        check.Take(shown.Piece);
        var linked = preview.Target?.Guid;
        var built = buildingManager.BuildOnWorldPoint(info.GetName(), place, turn, shown.Piece.IsGrounded, moved: false, linked);
        if (built is not null && !string.IsNullOrEmpty(linked))
            solver.LinkBuildings(linked, built, sendToRemote: true);
        if (awaited.IsDue(info.GetName(), built ?? "", place))
        {
            var due = MakePreview(info);
            due.Object.Transform.SetPose(place, turn);
            due.Piece.IsGrounded = shown.Piece.IsGrounded;
            awaited.Add(due, built ?? "");
        }
        preview.Rest();
        clicks.NoteChange();
        FillResourcesPanel();
    }

    public void RotateBuilding() => preview.Turn();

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
            preview.Remove();
            (laidAside, buildingInfo) = (buildingInfo, null);
            SetActiveBuildElements(false);
            clicks.NoteChange();
            return;
        }
        // The player may mean a piece that doesn't stand yet, and would take down what is behind it.
        if (!awaited.IsEmpty || !removal.TryTake(builderAim.FindPiece(BuildRaycastDistance), out var told))
            return;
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

    private BuildingPreview MakePreview(IBuildingInfo info)
    {
        var made = new BuildingPreview(
            Engine.Templates[info.GetPreviewObject()], info.GetName(), 1 - TemporaryBuildingTransparency, PreviewBlinkingFrequency);
        if (info.GetName() == BuildingType.BoundaryPost)
            made.Object.GetBelow<BuildingMeshByLevel>(inactiveToo: true)?.Init(buildingManager.GetBoundaryPostLevel());
        return made;
    }

    private void ShowWhatIsPlaced(BuildingPreview? shown)
    {
        controller.SetCurrentPreviewBuilding(shown?.Object.Transform);
        if (shown is not null)
            Parts.TurnHint.SetActive(shown.Piece.Plan.Turns != RotationType.None);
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
