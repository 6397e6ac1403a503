namespace Drelan.Kesh.Mission.Building;

/// <summary>
/// Computes the stability of pieces. Floors on the ground have their full strength. Other pieces have the stability of their best
/// neighbour, less their own mass. Only pieces that a change affects are computed again.
/// </summary>
internal static class Stability
{
    private const float Least = 1e-4f;

    /// <summary>Whether the stability of a piece never depends on others.</summary>
    public static bool IsFirm(AnchoredBuilding piece) =>
        piece.Mass == 0 || piece.PartType is PartType.None or PartType.WallFurniture or PartType.FloorFurniture or PartType.Stair
        || piece is { PartType: PartType.Floor, IsGrounded: true };

    /// <summary>Computes the stability of one piece from the known stability of its neighbours.</summary>
    public static void Compute(AnchoredBuilding piece)
    {
        (piece.Carrier, piece.Stability) = (null, piece.Strength);
        if (IsFirm(piece))
            return;
        var best = -1f;
        foreach (var neighbour in piece.Neighbours)
            if (neighbour.Carries && neighbour.Stability > best)
                (piece.Carrier, best) = (neighbour, neighbour.Stability);
        if (piece.Carrier is not null)
            piece.Stability = Behind(best, piece);
        else if (!piece.IsGrounded && !piece.Neighbours.Exists(neighbour => neighbour.Mass == 0))
            piece.Stability = 0;
    }

    /// <summary>Computes the stability again for changed pieces, and for all pieces that they supported.</summary>
    public static void Recompute(IEnumerable<AnchoredBuilding> changed)
    {
        var concerned = new HashSet<AnchoredBuilding>(changed);
        var open = new Queue<AnchoredBuilding>(concerned);
        while (open.TryDequeue(out var piece))
            foreach (var neighbour in piece.Neighbours)
                if (neighbour.Carrier == piece && concerned.Add(neighbour))
                    open.Enqueue(neighbour);
        foreach (var piece in concerned)
            (piece.Stability, piece.Carrier) = (0, null);
        foreach (var piece in concerned)
        {
            Compute(piece);
            open.Enqueue(piece);
        }
        while (open.TryDequeue(out var piece))
            foreach (var neighbour in piece.Neighbours)
                if (piece.Carries && neighbour.Mass > 0 && Behind(piece.Stability, neighbour) > neighbour.Stability + Least)
                {
                    (neighbour.Stability, neighbour.Carrier) = (Behind(piece.Stability, neighbour), piece);
                    open.Enqueue(neighbour);
                }
    }

    private static float Behind(float support, AnchoredBuilding piece) => Math.Clamp(support - piece.Mass, 0, piece.Strength);
}
