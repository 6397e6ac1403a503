using Drelan.Bindwell.Core;
using Drelan.Kesh.Common.EventController;
using Drelan.Kesh.Mission.Box;

namespace Drelan.Kesh.Mission.Building;

/// <summary>Marks the piece that the player looks at, and takes it down with all that only it supported.</summary>
internal sealed class Removal(AimedClicks clicks) : IPostInject
{
    [Inject] private readonly IBuildingManager buildingManager = null!;
    [Inject] private readonly IBuildingsSolver solver = null!;
    [Inject] private readonly IBoxManager boxManager = null!;

    /// <summary>Ids of the buildings that were destroyed since a piece was last taken down.</summary>
    private readonly HashSet<string> gone = [];
    private RemovalMarks marks = null!;

    public void PostInject()
    {
        marks = new(solver);
        buildingManager.AddListener<OnBuildEvent>(told =>
        {
            if (told.Action == BuildAction.Destroyed)
                gone.Add(told.Guid);
        }, EventContextType.Scene);
    }

    /// <summary>Marks a piece, and those that would fall with it, if it can be taken down. Removes the earlier marks.</summary>
    /// <param name="piece">The piece that the player looks at, or null.</param>
    /// <returns>The text key of why the piece can't be taken down, or null.</returns>
    public string? Mark(AnchoredBuilding? piece)
    {
        NoteGonePiece();
        var refusal = piece is null ? null : Refusal(piece);
        marks.Show(refusal is null ? piece : null);
        return refusal;
    }

    public void Unmark() => marks.Show(null);

    /// <summary>Takes a piece down, unless this is the second click of a double click.</summary>
    /// <param name="piece">The piece that the player looks at, or null.</param>
    /// <param name="message">The text key of a message for the player, or null.</param>
    public bool TryTake(AnchoredBuilding? piece, out string? message)
    {
        message = null;
        NoteGonePiece();
        if (clicks.IsDoubleClick)
            return false;
        clicks.NoteChange();
        marks.Show(null);
        message = piece is null ? null : Take(piece);
        return true;
    }

    /// <summary>
    /// Another player may take the marked piece down just before this one clicks, who would then take what is behind it.
    /// </summary>
    private void NoteGonePiece()
    {
        // Chests and workbenches are not destroyed, but return to their pool.
        if (marks.Taken is { } marked && !(marked.IsAlive() && marked.IsActive)
            && marked.Guid != buildingManager.GetLastDeletedBuildingGuid())
            clicks.NoteChange();
    }

    private string? Refusal(AnchoredBuilding piece)
    {
        if (piece.SceneObject.GetBelow<BoundaryPostTrigger>() is { } post && !buildingManager.BoundaryPostCanBeDeleted(post))
            return "VILLAGE_KEEPS_POST";
        return boxManager.GetBoxItems(piece.Guid).Any() ? "BOX_NOT_EMPTY" : null;
    }

    private string? Take(AnchoredBuilding piece)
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
