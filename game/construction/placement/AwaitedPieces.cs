using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Mission.Box;
using Drelan.Kesh.Mission.Craft;

namespace Drelan.Kesh.Mission.Building;

/// <summary>
/// Shows the previews of pieces that the player has put up until the host has agreed and they stand. The next floor or fence can be joined
/// to them at once. Otherwise, a player who is far from his host and builds quickly would get crooked houses.
/// </summary>
internal sealed class AwaitedPieces : ISubBean
{
    /// <summary>Seconds after which a piece that still doesn't stand was refused, or the connection is lost.</summary>
    private const float LongestWait = 2;

    [Inject] private readonly IBuildingManager buildingManager = null!;
    [Inject] private readonly IBoxManager boxManager = null!;
    [Inject] private readonly IWorkbenchCraftManager workbenchManager = null!;

    private readonly List<(BuildingPreview Piece, double Until)> pieces = [];

    public bool IsEmpty => pieces.Count == 0;

    /// <summary>Whether a piece that the player has put up doesn't stand yet.</summary>
    /// <param name="guid">Id of the piece; empty for boxes and workbenches, and if it was refused at once.</param>
    public bool IsDue(string building, string guid, Vector3 place)
    {
        if (boxManager.IsBoxBuilding(building))
            return !boxManager.GetBuiltBoxes().Any(box => IsHere(box.position));
        if (workbenchManager.IsWorkbench(building))
            return !workbenchManager.GetWorkbenchInstances().Exists(bench => IsHere(bench.position));
        return guid.Length > 0 && buildingManager.GetAnchoredBuildingByGuid(guid) is null;

        bool IsHere(Vector3 other) => Vector3.Distance(other, place) < PiecePlan.Touching;
    }

    /// <param name="piece">A preview of the piece at its place.</param>
    /// <param name="guid">Id that the piece will have; empty for boxes and workbenches.</param>
    public void Add(BuildingPreview piece, string guid)
    {
        piece.Piece.Guid = guid;
        piece.Tint(1);
        pieces.Add((piece, piece.Object.Engine.Clock.Time + LongestWait));
    }

    /// <summary>Removes the previews of pieces that stand by now. Called once a frame.</summary>
    public void Update()
    {
        for (var i = pieces.Count - 1; i >= 0; i--)
            if (pieces[i] is var (preview, until)
                && (!IsDue(preview.Piece.BuildingName, preview.Piece.Guid, preview.Object.Transform.Position)
                    || preview.Object.Engine.Clock.Time > until))
            {
                preview.Object.Destroy();
                pieces.RemoveAt(i);
            }
    }

    public void Clear()
    {
        foreach (var (piece, _) in pieces)
            piece.Object.Destroy();
        pieces.Clear();
    }
}
