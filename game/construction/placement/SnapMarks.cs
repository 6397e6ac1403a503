using System.Numerics;
using Drelan.Kesh.Common;

namespace Drelan.Kesh.Mission.Building;

/// <summary>Shows the snap points that the preview could use, on all pieces that the player can reach.</summary>
internal sealed class SnapMarks(GameEngine engine, IBuildingManager buildingManager)
{
    /// <summary>Seconds after which the marks are placed anew: the player may have walked on, and pieces may have come or gone.</summary>
    private const float Period = 0.25f;

    private readonly List<MeshRenderer> marks = [];
    private readonly Material plain = new() { Faded = true, Colour = Color.White.WithAlpha(buildingManager.GetDefaultAnchorOpacity()) };
    private readonly Material chosen = new() { Faded = true, Colour = Color.White.WithAlpha(buildingManager.GetSelectedAnchorOpacity()) };
    private readonly List<Collider> near = [];
    private readonly HashSet<AnchoredBuilding> pieces = [];

    /// <summary>The marked places in steps of <see cref="PiecePlan.Touching"/>, as pieces side by side share snap points.</summary>
    private readonly HashSet<(int X, int Y, int Z)> places = [];
    private PiecePlan? shown;
    private double placedAt;

    public void Hide()
    {
        shown = null;
        foreach (var mark in marks)
            mark.SceneObject.SetActive(false);
    }

    /// <param name="player">Position of the player.</param>
    /// <param name="reach">How far away he can build, in metres.</param>
    /// <param name="selected">The snap point that the preview uses.</param>
    public void Show(PiecePlan piece, Vector3 player, float reach, Vector3? selected)
    {
        if (shown != piece || engine.Clock.Time - placedAt > Period)
        {
            (shown, placedAt) = (piece, engine.Clock.Time);
            Place(piece, player, reach);
        }
        foreach (var mark in marks)
        {
            if (!mark.SceneObject.ActiveSelf)
                continue;
            var isSelected = selected is { } point && Vector3.DistanceSquared(point, mark.Transform.Position) < 1e-4f;
            var look = isSelected ? chosen : plain;
            if (mark.Material == look)
                continue;
            mark.Material = look;
            mark.Transform.LocalScale =
                new(isSelected ? buildingManager.GetSelectedAnchorScale() : buildingManager.GetDefaultAnchorScale());
        }
    }

    private void Place(PiecePlan piece, Vector3 player, float reach)
    {
        pieces.Clear();
        places.Clear();
        engine.Physics.OverlapSphere(player, reach, near, engine.Layers.Mask(GameLayers.Building));
        foreach (var collider in near)
            if (collider.SceneObject.GetAbove<AnchoredBuilding>() is { IsPreview: false } found
                && Snapping.Joins(piece.Kind, found.PartType))
                pieces.Add(found);
        var count = 0;
        foreach (var target in pieces)
            foreach (var type in piece.SnapsTo)
                foreach (var point in Snapping.Of(target.Plan, type))
                {
                    var place = target.Placed.ToWorld(point.Place);
                    var step = place / PiecePlan.Touching;
                    if (SnapFinder.IsFree(piece, target, point)
                        && places.Add(((int)MathF.Round(step.X), (int)MathF.Round(step.Y), (int)MathF.Round(step.Z))))
                        MarkAt(count++).Transform.Position = place;
                }
        for (var i = 0; i < marks.Count; i++)
            marks[i].SceneObject.SetActive(i < count);
    }

    private MeshRenderer MarkAt(int index)
    {
        if (index < marks.Count)
            return marks[index];
        var made = new SceneObject("Snap point");
        made.Add<MeshRenderer>(mark => (mark.Mesh, mark.CastsShadow) = (buildingManager.GetAnchorMesh(), false));
        engine.Scenes.Active.Add(made);
        marks.Add(made.Get<MeshRenderer>()!);
        return marks[^1];
    }
}
