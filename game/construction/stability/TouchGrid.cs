using System.Numerics;

namespace Drelan.Kesh.Mission.Building;

/// <summary>Finds pieces that touch, which means that they have a snap point at the same place.</summary>
internal sealed class TouchGrid
{
    /// <summary>Size of a cell in metres. Must be larger than <see cref="PiecePlan.Touching"/>.</summary>
    private const float CellSize = 0.5f;

    private readonly Dictionary<(int, int, int), List<(AnchoredBuilding Piece, Vector3 Place)>> cells = [];

    public void Add(AnchoredBuilding piece)
    {
        var placed = piece.Placed;
        foreach (var local in piece.Plan.Places)
        {
            var place = placed.ToWorld(local);
            if (!cells.TryGetValue(CellOf(place), out var cell))
                cells.Add(CellOf(place), cell = new(2));
            cell.Add((piece, place));
        }
    }

    /// <summary>Removes a piece, which must not have moved since it was added.</summary>
    public void Remove(AnchoredBuilding piece)
    {
        var placed = piece.Placed;
        foreach (var local in piece.Plan.Places)
            if (cells.TryGetValue(CellOf(placed.ToWorld(local)), out var cell))
            {
                cell.RemoveAll(entry => entry.Piece == piece);
                if (cell.Count == 0)
                    cells.Remove(CellOf(placed.ToWorld(local)));
            }
    }

    /// <summary>Fills the list with all pieces that this one touches, or would touch at its place.</summary>
    public void Find(in Placed piece, List<AnchoredBuilding> found)
    {
        found.Clear();
        var reach = new Vector3(PiecePlan.Touching);
        foreach (var local in piece.Plan.Places)
        {
            var place = piece.ToWorld(local);
            var (low, high) = (CellOf(place - reach), CellOf(place + reach));
            for (var x = low.X; x <= high.X; x++)
                for (var y = low.Y; y <= high.Y; y++)
                    for (var z = low.Z; z <= high.Z; z++)
                        if (cells.TryGetValue((x, y, z), out var cell))
                            Collect(cell, place, found);
        }
        for (var i = found.Count - 1; i >= 0; i--)
            if (found[i].Placed is var other && !(HoldsOnTo(piece, other) && HoldsOnTo(other, piece)))
                found.RemoveAt(i);
    }

    private static bool HoldsOnTo(in Placed piece, in Placed other) => (piece.Plan, other.Plan) switch
    {
        // A fence needs both ends on its support. Otherwise it would reach out into the air.
        ({ IsFence: true }, { IsFence: false }) => RunsAlong(piece, other),
        // A door hangs in its doorway, and only touches the floor.
        ({ Kind: PartType.Door }, not { Kind: PartType.Wall }) => false,
        _ => true,
    };

    private static bool RunsAlong(in Placed fence, in Placed other)
    {
        foreach (var end in fence.Plan.Places)
            if (!Touches(other, fence.ToWorld(end)))
                return false;
        return true;
    }

    private static bool Touches(in Placed piece, Vector3 place)
    {
        foreach (var own in piece.Plan.Places)
            if (Vector3.DistanceSquared(piece.ToWorld(own), place) < PiecePlan.Touching * PiecePlan.Touching)
                return true;
        return false;
    }

    private static void Collect(List<(AnchoredBuilding Piece, Vector3 Place)> cell, Vector3 place, List<AnchoredBuilding> found)
    {
        foreach (var entry in cell)
            if (Vector3.DistanceSquared(entry.Place, place) < PiecePlan.Touching * PiecePlan.Touching && !found.Contains(entry.Piece))
                found.Add(entry.Piece);
    }

    private static (int X, int Y, int Z) CellOf(Vector3 place) =>
        ((int)MathF.Floor(place.X / CellSize), (int)MathF.Floor(place.Y / CellSize), (int)MathF.Floor(place.Z / CellSize));
}
