using System.Collections;
using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.BackButton;
using Drelan.Kesh.Common.Database;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Global.Localization;
using Drelan.Kesh.Global.PanelManager.UI;
using Drelan.Kesh.Global.Tutorial;
using Drelan.Kesh.Mission.Box;
using Drelan.Kesh.Mission.CommonGameUI;
using Drelan.Kesh.Mission.GameCamera;
using Drelan.Kesh.Mission.MenuUI;
using Drelan.Kesh.Mission.NPC;
using Drelan.Kesh.Mission.PlayerManager;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Mission.Building;

/// <summary>
/// Shows a see-through piece where the player looks, and why it can't stand there, and puts it up. Without a piece it takes others
/// down. The game goes on below.
/// </summary>
[Singleton]
[PostResolveDependency(typeof(IBuildingManager))]
public sealed class BuildApplyView : BaseView, IBuildApplyView, IBackButtonListener
{
    /// <summary>Metres above and below the aim in which there is ground.</summary>
    private const float GroundSearch = 12;

    /// <summary>Metres between who stands at a wall and what he looks at on it.</summary>
    private const float Beside = 1;

    /// <summary>Metres around what was just put up in which nobody is told that no second one fits.</summary>
    private const float JustBuilt = 1.2f;

    [Inject] private readonly SceneContext context = null!;
    [Inject] private readonly BuildApplyUIController controller = null!;
    [Inject] private readonly IBuildingManager buildingManager = null!;
    [Inject] private readonly IBuildingsSolver solver = null!;
    [Inject] private readonly IBuildingUIController plans = null!;
    [Inject] private readonly IDatabaseManager databaseManager = null!;
    [Inject] private readonly IBoxManager boxManager = null!;
    [Inject] private readonly INPCSkillManager skillManager = null!;
    [Inject] private readonly ICameraManager cameraManager = null!;
    [Inject] private readonly IPlayerManager playerManager = null!;
    [Inject] private readonly ITutorialManager tutorialManager = null!;
    [Inject] private readonly ILocalizationManager localizationManager = null!;
    [Inject] private readonly ICommonGameView commonGameView = null!;
    [Inject] private readonly IGameplayMenuView menu = null!;

    private PreviewPlacing placing = null!;
    private PreviewRoom room = null!;
    private SnapMarks marks = null!;
    private Removal removal = null!;
    private RemovalMarks removalMarks = null!;
    private BuildingPreview? temporaryBuilding;
    private IBuildingInfo? buildingInfo;
    private AnchoredBuilding? targetAnchoredBuilding;
    private Vector3? currentAnchor;
    private Vector3? builtAt;
    private PlacementFacts facts;
    private string? refusal;
    private float rotationMod;
    private bool isBoundaryPostMovement;
    private bool isPreviewBlinking;

    /// <summary>What the player goes on with when he has taken something down.</summary>
    private IBuildingInfo? laidAside;

    /// <summary>Runs while the player is told what came of his taking down.</summary>
    private Routine? said;

    public PlacingParts Parts { get; set; } = null!;

    /// <summary>How much is seen through the preview, 0 to 1.</summary>
    public float TemporaryBuildingTransparency { get; set; } = 0.6f;

    /// <summary>Metres.</summary>
    public float BuildRaycastDistance { get; set; } = 12;

    /// <summary>Blinks a second of a preview that was refused, halved.</summary>
    public float PreviewBlinkingFrequency { get; set; } = 4;

    /// <summary>Told when the preview has found a place at another piece, and when one was refused.</summary>
    public Action? Snapped { get; set; }

    /// <inheritdoc cref="Snapped"/>
    public Action? Refused { get; set; }

    private bool TutorialPassed => !tutorialManager.IsTutorialActive();

    public override void PostResolved()
    {
        base.PostResolved();
        (placing, room, marks, removalMarks) = (new(Engine), new(Engine), new(buildingManager), new(solver));
        context.InjectDependenciesTo(Parts.Costs);
        removal = context.InjectDependenciesTo(new Removal());
        (Parts.Apply.Clicked, Parts.Rotate.Clicked, Parts.Remove.Clicked) = (ApplyBuilding, RotateBuilding, RemoveBuilding);
        buildingManager.AddListener<OnBuildEvent>(built =>
        {
            if (built.Action == BuildAction.Created && buildingInfo is not null)
                FillResourcesPanel();
        }, EventContextType.Scene);
    }

    public override IUIController GetCurrentController() => controller;

    public override ViewType GetViewType() => ViewType.Content;

    public override void Open()
    {
        base.Open();
        // A screen that closes ends its routines.
        (rotationMod, isBoundaryPostMovement, isPreviewBlinking, said) = (0, false, false, null);
        Parts.Reason.SetActive(false);
    }

    public override void Close()
    {
        if (!IsActive())
            return;
        RemovePreview();
        removalMarks.Show(null);
        (buildingInfo, laidAside, targetAnchoredBuilding) = (null, null, null);
        controller.OnBuildApplyScreenClosed();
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
            FillResourcesPanel();
        }
        if (buildingInfo is null || !TryAim(out var aim))
        {
            RemovePreview();
            return;
        }
        temporaryBuilding ??= MakePreview(buildingInfo);
        if (!buildingInfo.IsFieldBuilding())
            aim = placing.Lean(temporaryBuilding, aim, rotationMod);
        targetAnchoredBuilding = aim.Target;
        var isShown = placing.Place(temporaryBuilding, aim, buildingInfo.IsFieldBuilding(), rotationMod);
        temporaryBuilding.Object.SetActive(isShown);
        if (placing.Point is { } point && point != currentAnchor)
            Snapped?.Invoke();
        currentAnchor = placing.Point;
        marks.Show(buildingInfo.IsFieldBuilding() ? null : aim.Target, temporaryBuilding.Piece.Plan, currentAnchor);
        if (isShown)
            RefreshPreview();
        else
            ShowReason(refusal = PlacementRules.Lack(temporaryBuilding.Piece.PartType, aim.Target?.PartType));
        RestAfterBuilding(temporaryBuilding.Object);
    }

    public void RefreshPreview()
    {
        if (temporaryBuilding is not { Object.ActiveSelf: true } preview || buildingInfo is not { } info)
            return;
        var piece = preview.Piece;
        piece.IsGrounded = targetAnchoredBuilding is null || piece.IsFloor() && targetAnchoredBuilding.IsGrounded;
        solver.SolveBuildings(destroyUnstableObjects: false, refreshAnchors: false, piece);
        var name = info.GetName();
        var workshop = preview.Object.Get<NPCSpecialBuilding>();
        var workshopFits = workshop is null || skillManager.CanPlaceNPCBuilding(workshop);
        var isSecondBox = workshop?.SceneObject.Get<NPCBox>() is not null && skillManager.IsNPCBoxAvailable(workshop.NpcType);
        facts = facts with
        {
            Piece = piece.PartType,
            IsField = info.IsFieldBuilding(),
            MovesPost = isBoundaryPostMovement,
            HasPost = buildingManager.GetBoundaryPostsCount() > 0,
            Target = targetAnchoredBuilding?.PartType,
            LacksHold = placing.LacksHold,
            // Workshops need more room around them than their walls do.
            IsOverlapped = placing.IsThroughRoof || !workshopFits && !isSecondBox || room.IsTaken(piece, preview.Solids),
            IsSnapped = currentAnchor is not null,
            IsInVillage = info.IsFieldBuilding() || buildingManager.IsPreviewInVillageArea(piece, saveResult: true),
            PostCanMove = isBoundaryPostMovement && buildingManager.BoundaryPostCanBeMoved(preview.Object.Transform),
            WorkshopFits = workshopFits,
            Stability = targetAnchoredBuilding is { Mass: 0 } ? 1 : piece.NormalizedStability,
            IsTooFarOut = !tutorialManager.CanBuild(),
            MayHaveMore = (!boxManager.IsPlayerChest(name) || buildingManager.PlayerChestCanBeBuilt()) && skillManager.NPCBuildingCanBeBuilt(name)
                && (preview.Object.Get<NPCSpecialBuilding>() is not { } box || preview.Object.Get<NPCBox>() is null || !skillManager.IsNPCBoxAvailable(box.NpcType)),
        };
        refusal = PlacementRules.Refusal(facts);
        if (!isPreviewBlinking)
            preview.Tint(refusal is null ? facts.Stability : 0);
        ShowReason(refusal);
    }

    /// <summary>Puts the piece up, or says again why not.</summary>
    public void ApplyBuilding()
    {
        // Who presses again wants to know.
        builtAt = null;
        if (temporaryBuilding is not { Object.ActiveSelf: true } preview || buildingInfo is not { } info)
            return;
        RefreshPreview();
        if (refusal is not null)
        {
            Refused?.Invoke();
            if (!isPreviewBlinking)
                StartRoutine(Blink(preview));
            return;
        }
        controller.SendBuildApplyEvent(preview.Piece, info.IsFieldBuilding());
        var (place, turn) = (preview.Object.Transform.Position, preview.Object.Transform.Rotation);
        if (isBoundaryPostMovement)
        {
            buildingManager.MoveCurrentBoundaryPost(place);
            CloseButtonClicked();
            return;
        }
        room.Take(preview.Piece);
        var linked = targetAnchoredBuilding?.Guid;
        var built = buildingManager.BuildOnWorldPoint(info.GetName(), place, turn, preview.Piece.IsGrounded, moved: false, linked);
        if (built is not null && !string.IsNullOrEmpty(linked))
            solver.LinkBuildings(linked, built, sendToRemote: true);
        builtAt = place;
        FillResourcesPanel();
    }

    public void RotateBuilding()
    {
        if (temporaryBuilding is not null)
            rotationMod = Maths.Repeat(rotationMod + 90 * (int)temporaryBuilding.Piece.Plan.Turns, 360);
    }

    /// <summary>Takes down what the player looks at, and what only stood on it. Who is building is shown first what that would be.</summary>
    public void RemoveBuilding()
    {
        if (!TutorialPassed || isBoundaryPostMovement)
            return;
        if (buildingInfo is not null)
        {
            RemovePreview();
            (laidAside, buildingInfo) = (buildingInfo, null);
            SetActiveBuildElements(false);
            return;
        }
        removalMarks.Show(null);
        targetAnchoredBuilding = null;
        if (TryAim(out var aim) && aim.Target is { } piece && removal.Take(piece) is { } told)
            Say(told);
        if (laidAside is not { } next)
            return;
        laidAside = null;
        SetActiveBuildElements(true);
        ShowTemporaryBuilding(next.GetName(), moveBoundaryPost: false);
    }

    protected override void OnUpdate()
    {
        if (!IsActive())
            return;
        if (buildingInfo is not null)
            ShowTemporaryBuilding(buildingInfo.GetName(), isBoundaryPostMovement);
        else
            ShowRemoval();
        Parts.Apply.SceneObject.SetActive(buildingInfo is not null);
    }

    /// <summary>Shows what would go, or why it has to stay.</summary>
    private void ShowRemoval()
    {
        var piece = TutorialPassed && TryAim(out var aim) ? aim.Target : null;
        var reason = piece is null ? null : removal.Refusal(piece);
        removalMarks.Show(reason is null ? piece : null);
        ShowReason(reason);
    }

    /// <summary>What has just been put up is looked at in peace, until the player turns to another place.</summary>
    private void RestAfterBuilding(SceneObject preview)
    {
        if (builtAt is not { } built)
            return;
        if (Vector3.Distance(preview.Transform.Position, built) > JustBuilt)
            builtAt = null;
        // Few want the next table on top of this one.
        else if (refusal is not null || targetAnchoredBuilding?.IsFurniture() == true)
        {
            preview.SetActive(false);
            ShowReason(null);
        }
    }

    private BuildingPreview MakePreview(IBuildingInfo info)
    {
        var preview = new BuildingPreview(Engine.Templates[info.GetPreviewObject()], info.GetName(), 1 - TemporaryBuildingTransparency);
        controller.SetCurrentPreviewBuilding(preview.Object.Transform);
        Parts.TurnHint.SetActive(preview.Piece.Plan.Turns != RotationType.None);
        if (info.GetName() == BuildingType.BoundaryPost)
            preview.Object.GetBelow<BuildingMeshByLevel>(inactiveToo: true)?.Init(buildingManager.GetBoundaryPostLevel());
        return preview;
    }

    private void RemovePreview()
    {
        temporaryBuilding?.Object.Destroy();
        (temporaryBuilding, currentAnchor, builtAt) = (null, null, null);
        marks.Show(null, null, null);
        controller.SetCurrentPreviewBuilding(null);
        Parts.Reason.SetActive(false);
    }

    /// <summary>
    /// Nothing that is behind the player's back is meant; but what stands before him is, also when he looks down on it from above.
    /// </summary>
    private bool TryAim(out Aim aim)
    {
        var ray = cameraManager.GetRayFromScreenCenter();
        var onwards = Maths.Flat(ray.Direction);
        var skipped = Math.Max(0, (Vector3.Dot(playerManager.GetLocalPlayerPosition() - ray.Origin, onwards) / onwards.Length() - Beside) / onwards.Length());
        var isHit = TryHit(Engine.Layers.Mask("Terrain", "Building"), out var hit);
        // The post leaves where it stands: one looks through it.
        if (isHit && isBoundaryPostMovement && hit.Collider.SceneObject.GetAbove<AnchoredBuilding>() is { PartType: PartType.BoundaryPost })
            isHit = TryHit(Engine.Layers.Mask("Terrain"), out hit);
        aim = !isHit ? default : new(
            hit.Collider.SceneObject.GetAbove<AnchoredBuilding>(), hit.Point, hit.Normal, playerManager.GetLocalPlayerPosition(), ray.Direction);
        return isHit;

        // Who looks at the horizon gets the ground as far away as his arms and eyes can judge it.
        bool TryHit(int mask, out RayHit hit) => Engine.Physics.Raycast(ray.At(skipped), ray.Direction, out hit, BuildRaycastDistance, mask)
            || Engine.Physics.Raycast(ray.At(skipped + BuildRaycastDistance) + Vector3.UnitY * GroundSearch, -Vector3.UnitY, out hit, 2 * GroundSearch,
                Engine.Layers.Mask("Terrain"));
    }

    private void FillResourcesPanel()
    {
        if (buildingInfo is not { } info)
            return;
        facts = facts with
        {
            HasResources = buildingManager.IsBuildingAvailable(info.GetName()),
            IsLimitReached = info.GetName() != BuildingType.BoundaryPost && buildingManager.IsResourcesLimitReached(info.GetName()),
        };
        Parts.Picture.Sprite = buildingManager.GetBuildingIcon(info.GetName());
        Parts.Name.Text = localizationManager.Translate(info.GetTitle());
        Parts.Costs.Show(isBoundaryPostMovement ? [] : info.GetNeededResources());
    }

    private void ShowReason(string? key)
    {
        if (said is not null)
            return;
        Parts.Reason.SetActive(key is not null);
        if (key is not null)
            Parts.ReasonText.Text = localizationManager.Translate(key);
    }

    /// <summary>Says something about what was to be taken down, for a while.</summary>
    private void Say(string key)
    {
        ShowReason(key);
        said?.Stop();
        said = After(3, () =>
        {
            said = null;
            ShowReason(null);
        });
    }

    private IEnumerator Blink(BuildingPreview preview)
    {
        isPreviewBlinking = true;
        for (var time = 0f; time < 1 && preview.Object.IsAlive(); time += Engine.Clock.Delta)
        {
            preview.Tint(0, 1 - Math.Clamp(MathF.Cos(PreviewBlinkingFrequency * time * MathF.PI), 0, 1));
            yield return null;
        }
        isPreviewBlinking = false;
    }
}
