using System.Numerics;
using Drelan.Kesh.Common;

namespace Drelan.Kesh.Mission.Building;

/// <summary>Marks the snap points at which the preview has room and would hold, on all pieces that the player can reach.</summary>
internal sealed class SnapMarks(GameEngine engine, IBuildingManager buildingManager, PlacementCheck check)
{
    /// <summary>Seconds after which the marks are placed anew: the player may have walked on, and pieces may have come or gone.</summary>
    private const float Period = 0.25f;

    /// <summary>
    /// How far a mark for a floor lies from the edge of the next one, in metres. On the edge, the wall of the house would hide the mark.
    /// </summary>
    private const float BesideEdge = 0.3f;

    /// <summary>Radius of a mark in metres.</summary>
    private const float Radius = 0.1f;

    /// <summary>How far beside the middle of a mark the player may look to mean it, in metres.</summary>
    private const float AimRadius = 0.15f;

    private readonly List<(MeshRenderer Shown, Vector3 Point, AnchoredBuilding Target)> marks = [];
    private readonly Material plain = Shining(buildingManager.GetDefaultAnchorOpacity());
    private readonly Material chosen = Shining(buildingManager.GetSelectedAnchorOpacity());
    private readonly NearbyPieces nearby = new(engine);
    private readonly PlacementOverlap overlap = new(engine);
    private readonly Gables gables = new(engine);
    private readonly List<Collider> near = [];
    private readonly HashSet<AnchoredBuilding> pieces = [];

    /// <summary>The marked places in steps of <see cref="PiecePlan.Touching"/>, as pieces side by side share snap points.</summary>
    private readonly HashSet<(int X, int Y, int Z)> places = [];
    private BuildingPreview? shown;
    private double placedAt;

    public void Hide()
    {
        shown = null;
        foreach (var (mark, _, _) in marks)
            mark.SceneObject.SetActive(false);
    }

    /// <summary>
    /// Moves the aim to the snap point whose mark the player looks at. Null if he looks at none. Many marks lie in the air or on top of
    /// walls, where he would otherwise aim at what is behind or below. Of several marks, the one in the middle of the screen counts. If
    /// they cover each other there, the one in front counts.
    /// </summary>
    public Aim? FindAimed(in Aim aim)
    {
        var (found, best, farthest) = ((Aim?)null, (float.MaxValue, 0f), Vector3.Distance(aim.From, aim.Hit) + AimRadius);
        foreach (var (mark, point, target) in marks)
            if (mark.SceneObject.ActiveSelf && target.IsAlive()
                && mark.Transform.Position is var place && aim.AwayFrom(place) is var beside && beside < AimRadius
                && Vector3.Dot(place - aim.Eye, Maths.Flat(aim.Way)) > 0
                && Vector3.Distance(aim.From, place) is var away && away < farthest
                && (Math.Max(0, beside - Radius) / away, away) is var rank && rank.CompareTo(best) < 0)
                (found, best) = (aim with { Target = target, Hit = point, Normal = Vector3.UnitY }, rank);
        return found;
    }

    /// <param name="player">Position of the player.</param>
    /// <param name="reach">How far away he can build, in metres.</param>
    /// <param name="selected">The snap point that the preview uses.</param>
    public void Show(BuildingPreview preview, Vector3 player, float reach, Vector3? selected)
    {
        if (shown != preview || engine.Clock.Time - placedAt > Period)
        {
            (shown, placedAt) = (preview, engine.Clock.Time);
            var place = preview.Piece.Placed;
            Place(preview, player, reach);
            preview.Place(place.Position, place.Yaw);
        }
        foreach (var (mark, point, _) in marks)
        {
            if (!mark.SceneObject.ActiveSelf)
                continue;
            var isSelected = selected is { } other && Vector3.DistanceSquared(other, point) < 1e-4f;
            var look = isSelected ? chosen : plain;
            if (mark.Material == look)
                continue;
            mark.Material = look;
            mark.Transform.LocalScale =
                new(isSelected ? buildingManager.GetSelectedAnchorScale() : buildingManager.GetDefaultAnchorScale());
        }
    }

    /// <summary>Places the marks. Tries the preview at each of them, and leaves it there.</summary>
    private void Place(BuildingPreview preview, Vector3 player, float reach)
    {
        var piece = preview.Piece.Plan;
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
                    if (SnapFinder.IsFree(piece, target, point)
                        && Snapping.Join(piece, target.Placed, point, SnapFinder.SideOf(player, target.Placed), nearby.FloorBelow)
                            is { } joint
                        && Vector3.DistanceSquared(joint.Point, player) < reach * reach
                        && !(piece.Kind == PartType.Wall && IsInWall(target, joint.Point)))
                        Mark(preview, joint, target, ref count);
        for (var i = 0; i < marks.Count; i++)
            marks[i].Shown.SceneObject.SetActive(i < count);
    }

    /// <summary>
    /// Whether the village has room for the preview at a place, and the preview would hold there, in any direction to which the player can
    /// turn it.
    /// </summary>
    private bool Fits(BuildingPreview preview, in Placed place, AnchoredBuilding target)
    {
        if (Gables.IsGable(place.Plan) && !gables.IsAtOpenEnd(place))
            return false;
        var step = place.Plan.Turns == RotationType.None ? 360 : 90 * (int)place.Plan.Turns;
        for (var turned = 0; turned < 360; turned += step)
        {
            preview.Place(place.Position, place.Yaw + turned);
            if (buildingManager.IsPreviewInVillageArea(preview.Piece, saveResult: false)
                && !overlap.OverlapsOthers(preview.Piece, preview.Solids)
                && (IsHeldBy(target, place.Plan) || check.StabilityOf(preview.Piece, target) > 0))
                return true;
        }
        return false;
    }

    /// <summary>
    /// Whether the target alone is firm enough to hold the preview, which saves most computations of the stability. A fence also depends on
    /// what is below its other end.
    /// </summary>
    private static bool IsHeldBy(AnchoredBuilding target, PiecePlan preview) =>
        target.Carries && target.Stability > preview.Mass && !preview.IsFence;

    /// <summary>Whether a wall that touches the target covers the place. Found much faster than an overlap.</summary>
    private static bool IsInWall(AnchoredBuilding target, Vector3 place)
    {
        foreach (var piece in target.Neighbours)
            if (piece.IsWall() && piece.Placed is var wall
                && Vector3.Abs(Vector3.Transform(place - wall.Position, Maths.Yaw(-wall.Yaw))) is var beside
                && Math.Max(beside.Y, beside.Z) < PiecePlan.Touching
                && beside.X < wall.Plan.Places.Max(point => point.X) - PiecePlan.Touching)
                return true;
        return false;
    }

    private void Mark(BuildingPreview preview, in Joint joint, AnchoredBuilding target, ref int count)
    {
        var place = joint.Piece.Plan.IsRealFloor ? VisiblePlace(joint, target.Placed) : joint.Point;
        var step = place / PiecePlan.Touching;
        var rounded = ((int)MathF.Round(step.X), (int)MathF.Round(step.Y), (int)MathF.Round(step.Z));
        if (places.Contains(rounded) || !Fits(preview, joint.Piece, target))
            return;
        places.Add(rounded);
        if (count == marks.Count)
            marks.Add((MakeMark(), default, target));
        marks[count] = (marks[count].Shown, joint.Point, target);
        marks[count++].Shown.Transform.Position = place;
    }

    /// <summary>Returns where the mark for a floor can be seen from both sides of a wall.</summary>
    private static Vector3 VisiblePlace(in Joint joint, in Placed target)
    {
        var (place, across) = (joint.Point, Vector3.Transform(Vector3.UnitZ, Maths.Yaw(target.Yaw)));
        return target.Plan.Kind == PartType.Wall
            ? place - across * Vector3.Dot(place - target.Position, across)
            : place + Maths.Normal(Maths.Flat(joint.Piece.Position - place)) * BesideEdge;
    }

    private MeshRenderer MakeMark()
    {
        var made = new SceneObject("Snap point");
        made.Add<MeshRenderer>(mark => (mark.Mesh, mark.CastsShadow) = (buildingManager.GetAnchorMesh(), false));
        engine.Scenes.Active.Add(made);
        return made.Get<MeshRenderer>()!;
    }

    /// <summary>Returns a white material that is as bright at night as by day.</summary>
    private static Material Shining(float opacity) => new() { Faded = true, Colour = Color.White.WithAlpha(opacity), Glow = 1 };
}
