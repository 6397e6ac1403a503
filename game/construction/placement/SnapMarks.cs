using System.Numerics;

namespace Drelan.Kesh.Mission.Building;

/// <summary>Shows the snap points that the preview could use, on the piece that the player looks at.</summary>
internal sealed class SnapMarks(IBuildingManager buildingManager)
{
    private readonly List<MeshRenderer> marks = [];
    private readonly Material plain = new() { Faded = true, Colour = Color.White.WithAlpha(buildingManager.GetDefaultAnchorOpacity()) };
    private readonly Material chosen = new() { Faded = true, Colour = Color.White.WithAlpha(buildingManager.GetSelectedAnchorOpacity()) };
    private (AnchoredBuilding? Target, PiecePlan? Piece, int? Neighbours) shown;

    /// <param name="target">Null hides all marks.</param>
    /// <param name="selected">The snap point that the preview uses.</param>
    public void Show(AnchoredBuilding? target, PiecePlan? piece, Vector3? selected)
    {
        // A new neighbour of the target may take one of its points.
        if (shown != (target, piece, target?.Neighbours.Count))
        {
            shown = (target, piece, target?.Neighbours.Count);
            Place(target, piece);
        }
        foreach (var mark in marks)
        {
            if (!mark.SceneObject.ActiveSelf)
                continue;
            var isSelected = selected is { } point && Vector3.DistanceSquared(point, mark.Transform.Position) < 1e-4f;
            mark.Material = isSelected ? chosen : plain;
            mark.Transform.LocalScale =
                new(isSelected ? buildingManager.GetSelectedAnchorScale() : buildingManager.GetDefaultAnchorScale());
        }
    }

    private void Place(AnchoredBuilding? target, PiecePlan? piece)
    {
        var count = 0;
        if (target is not null && piece is not null && Snapping.Joins(piece.Kind, target.PartType))
            foreach (var type in piece.SnapsTo)
                foreach (var point in Snapping.Of(target.Plan, type).Where(point => SnapFinder.IsFree(piece, target, point)))
                    MarkAt(count++).Transform.Position = target.Placed.ToWorld(point.Place);
        for (var i = 0; i < marks.Count; i++)
            marks[i].SceneObject.SetActive(i < count);
    }

    private MeshRenderer MarkAt(int index)
    {
        if (index < marks.Count)
            return marks[index];
        var made = new SceneObject("Snap point");
        made.Add<MeshRenderer>(mark => (mark.Mesh, mark.CastsShadow) = (buildingManager.GetAnchorMesh(), false));
        made.Engine.Scenes.Active.Add(made);
        marks.Add(made.Get<MeshRenderer>()!);
        return marks[^1];
    }
}
