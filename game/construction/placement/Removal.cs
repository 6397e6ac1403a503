using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Mission.Box;

namespace Drelan.Kesh.Mission.Building;

/// <summary>Takes pieces down, and what only stood on them.</summary>
internal sealed class Removal : ISubBean, IPostInject
{
    [Inject] private readonly IBuildingManager buildingManager = null!;
    [Inject] private readonly IBuildingsSolver solver = null!;
    [Inject] private readonly IBoxManager boxManager = null!;

    /// <summary>What has gone since the last piece was taken.</summary>
    private readonly HashSet<string> gone = [];

    public void PostInject() => buildingManager.AddListener<OnBuildEvent>(told =>
    {
        if (told.Action == BuildAction.Destroyed)
            gone.Add(told.Guid);
    }, EventContextType.Scene);

    /// <summary>Text key of why a piece has to stay; none when it can be taken.</summary>
    public string? Refusal(AnchoredBuilding piece)
    {
        if (piece.SceneObject.GetBelow<BoundaryPostTrigger>() is { } post && !buildingManager.BoundaryPostCanBeDeleted(post))
            return "VILLAGE_KEEPS_POST";
        return boxManager.GetBoxItems(piece.Guid).Any() ? "BOX_NOT_EMPTY" : null;
    }

    /// <summary>Key of what there is to tell the player about it, if anything.</summary>
    public string? Take(AnchoredBuilding piece)
    {
        if (Refusal(piece) is { } refusal)
            return refusal;
        if (piece.Guid.Length > 0 && piece.Guid == buildingManager.GetLastDeletedBuildingGuid())
            return null;
        gone.Clear();
        buildingManager.RemoveBuilding(piece.SceneObject, removedByMe: true, saveToRemote: true, moved: false);
        if (piece.Mass > 0)
            solver.SolveBuildings(destroyUnstableObjects: true, refreshAnchors: false, null);
        return gone.Count > 1 ? "PIECE_FELL" : null;
    }
}
