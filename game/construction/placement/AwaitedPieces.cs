namespace Drelan.Kesh.Mission.Building;

/// <summary>
/// Shows the previews of pieces that the player has put up until the host has agreed and they stand. The next floor or fence can be joined
/// to them at once. Otherwise, a player who is far from his host and builds quickly would get crooked houses.
/// </summary>
internal sealed class AwaitedPieces(IBuildingManager buildingManager)
{
    /// <summary>Seconds after which a piece that still doesn't stand was refused, or the connection is lost.</summary>
    private const float LongestWait = 2;

    private readonly List<(BuildingPreview Piece, double Until)> pieces = [];

    public bool IsEmpty => pieces.Count == 0;

    /// <param name="piece">A preview of the piece at its place.</param>
    /// <param name="guid">Id that the piece will have.</param>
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
            if (buildingManager.GetAnchoredBuildingByGuid(pieces[i].Piece.Piece.Guid) is not null
                || pieces[i].Piece.Object.Engine.Clock.Time > pieces[i].Until)
            {
                pieces[i].Piece.Object.Destroy();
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
