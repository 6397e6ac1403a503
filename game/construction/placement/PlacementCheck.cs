using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Global.Tutorial;
using Drelan.Kesh.Mission.Box;
using Drelan.Kesh.Mission.NPC;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Mission.Building;

/// <summary>Gathers the facts that decide whether a piece can stand where it is shown.</summary>
/// <param name="waterLevel">Height of the water in the world.</param>
internal sealed class PlacementCheck(GameEngine engine, float waterLevel) : ISubBean
{
    [Inject] private readonly IBuildingManager buildingManager = null!;
    [Inject] private readonly IBuildingsSolver solver = null!;
    [Inject] private readonly IBoxManager boxManager = null!;
    [Inject] private readonly INPCSkillManager skillManager = null!;
    [Inject] private readonly ITutorialManager tutorialManager = null!;

    private readonly PlacementOverlap overlap = new(engine);
    private readonly NearbyPieces nearby = new(engine);
    private (bool HasResources, bool IsLimitReached) means;

    /// <summary>Updates whether the player can pay for a building. Not done every frame, as it is slow and rarely changes.</summary>
    public void CountMeans(IBuildingInfo info) => means = (buildingManager.IsBuildingAvailable(info.GetName()),
        info.GetName() != BuildingType.BoundaryPost && buildingManager.IsResourcesLimitReached(info.GetName()));

    /// <summary>Marks the current place of the piece as taken, because the piece is being put up.</summary>
    public void Take(AnchoredBuilding piece) => overlap.Take(piece);

    /// <summary>Computes how firmly a preview would stand at its place: 0 if it would fall, 1 for full stability.</summary>
    /// <param name="target">The piece that it joins; null for bare ground.</param>
    public float StabilityOf(AnchoredBuilding piece, AnchoredBuilding? target)
    {
        piece.IsGrounded = target is null
            || piece.IsFloor() && target.IsGrounded && nearby.FloorBelow(piece.Transform.Position - Vector3.UnitY) is null;
        solver.SolveBuildings(destroyUnstableObjects: false, refreshAnchors: false, piece);
        return target is { Mass: 0 } ? 1 : piece.NormalizedStability;
    }

    /// <param name="target">The piece that the player looks at.</param>
    /// <param name="placing">Has placed the preview.</param>
    public PlacementFacts Of(BuildingPreview preview, IBuildingInfo info, AnchoredBuilding? target, PreviewPlacing placing, bool movesPost)
    {
        var (piece, name) = (preview.Piece, info.GetName());
        var workshop = preview.Object.Get<NPCSpecialBuilding>();
        var workshopFits = workshop is null || skillManager.CanPlaceNPCBuilding(workshop);
        var isSecondBox = workshop is not null
            && preview.Object.Get<NPCBox>() is not null
            && skillManager.IsNPCBoxAvailable(workshop.NpcType);
        var isOnlyOne = isSecondBox || !skillManager.NPCBuildingCanBeBuilt(name);
        return new()
        {
            Piece = piece.PartType,
            IsField = info.IsFieldBuilding(),
            MovesPost = movesPost,
            HasPost = buildingManager.GetBoundaryPostsCount() > 0,
            Target = target?.PartType,
            LacksHold = placing.LacksHold,
            IsOverlapped = placing.IsThroughRoof || overlap.IsTaken(piece, preview.Solids),
            // Torches and posts are high enough to stand in a pond.
            IsUnderWater = name is BuildingType.Bonfire or BuildingType.CampingBed && piece.Transform.Position.Y < waterLevel,
            IsSnapped = placing.Point is not null,
            IsInVillage = info.IsFieldBuilding() || buildingManager.IsPreviewInVillageArea(piece, saveResult: true),
            PostCanMove = movesPost && buildingManager.BoundaryPostCanBeMoved(preview.Object.Transform),
            WorkshopFits = workshopFits,
            Stability = StabilityOf(piece, target),
            IsTooFarOut = !tutorialManager.CanBuild(),
            MayHaveMore = !isOnlyOne && (!boxManager.IsPlayerChest(name) || buildingManager.PlayerChestCanBeBuilt()),
            CouldHaveMore = !isOnlyOne && buildingManager.CanVillageGrow(),
            HasResources = means.HasResources,
            IsLimitReached = means.IsLimitReached,
        };
    }
}
