using System.Numerics;

namespace Drelan.Kesh.Mission.Building;

/// <summary>Colours the piece that would be taken down red, and more lightly the pieces that would fall with it.</summary>
internal sealed class RemovalMarks(IBuildingsSolver solver)
{
    private static readonly (Vector3 Taken, Vector3 Falling) tints = (new(1.9f, 0.55f, 0.45f), new(1.5f, 0.85f, 0.6f));

    private readonly List<(MeshRenderer Shown, Color Plain)> marked = [];

    /// <summary>The piece that is marked as the one that would be taken down; null if none is.</summary>
    public AnchoredBuilding? Taken { get; private set; }

    /// <param name="piece">Null removes the marks.</param>
    public void Show(AnchoredBuilding? piece)
    {
        if (piece == Taken)
            return;
        foreach (var (shown, plain) in marked)
            shown.Tint = plain;
        marked.Clear();
        Taken = piece;
        if (piece is null)
            return;
        Mark(piece, tints.Taken);
        foreach (var falling in solver.FindFalling(piece))
            Mark(falling, tints.Falling);
    }

    private void Mark(AnchoredBuilding piece, Vector3 tint)
    {
        foreach (var shown in piece.SceneObject.AllBelow<MeshRenderer>())
        {
            marked.Add((shown, shown.Tint));
            shown.Tint = new(shown.Tint.R * tint.X, shown.Tint.G * tint.Y, shown.Tint.B * tint.Z, shown.Tint.A);
        }
    }
}
