using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Mission.Box;

namespace Drelan.Kesh.Mission.Building;

/// <summary>Takes down pieces, and all that only they supported.</summary>
internal sealed class Removal : ISubBean, IPostInject
{
    [Inject] private readonly IBuildingManager buildingManager = null!;
    [Inject] private readonly IBuildingsSolver solver = null!;
    [Inject] private readonly IBoxManager boxManager = null!;

    /// <summary>Ids of the buildings that were destroyed since the last call of <see cref="Take"/>.</summary>
    private readonly HashSet<string> gone = [];

    public void PostInject() => buildingManager.AddListener<OnBuildEvent>(told =>
    {
        if (told.Action == BuildAction.Destroyed)
            gone.Add(told.Guid);
    }, EventContextType.Scene);

    /// <summary>Text key of why a piece can't be taken down; null when it can.</summary>
    public string? Refusal(AnchoredBuilding piece)
    {
        if (piece.SceneObject.GetBelow<BoundaryPostTrigger>() is { } post && !buildingManager.BoundaryPostCanBeDeleted(post))
            return "VILLAGE_KEEPS_POST";
        return boxManager.GetBoxItems(piece.Guid).Any() ? "BOX_NOT_EMPTY" : null;
    }

    /// <summary>Takes a piece down. Returns the text key of a message for the player, or null.</summary>
    public string? Take(AnchoredBuilding piece)
    {
        if (Refusal(piece) is { } refusal)
            return refusal;
        // The host has yet to remove the piece. This can't be told for chests, which keep their id when they are put up again.
        if (piece.Guid.Length > 0 && piece.Guid == buildingManager.GetLastDeletedBuildingGuid() && boxManager.GetBox(piece.Guid) is null)
            return null;
        gone.Clear();
        buildingManager.RemoveBuilding(piece.SceneObject, removedByMe: true, saveToRemote: true, moved: false);
        if (piece.Mass > 0)
            solver.SolveBuildings(destroyUnstableObjects: true, refreshAnchors: false, null);
        return gone.Count > 1 ? "PIECE_FELL" : null;
    }
}
