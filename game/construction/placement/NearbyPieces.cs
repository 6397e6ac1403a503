using System.Numerics;

namespace Drelan.Kesh.Mission.Building;

/// <summary>Finds the floors and walls around a place.</summary>
internal sealed class NearbyPieces(GameEngine engine)
{
    /// <summary>Height above a floor at which all walls are closed, even those with a doorway, in metres.</summary>
    private const float Lintel = 2.25f;

    /// <summary>Height above the ground up to which a floor hides what lies below it, in metres.</summary>
    private const float LowFloor = 1;

    private readonly List<RayHit> hits = [];
    private readonly List<Collider> near = [];

    public Placed? FloorBelow(Vector3 place) => FloorUnder(place)?.Placed;

    /// <summary>
    /// Returns where to put a thing that belongs at a place on the ground. If a low floor would hide the thing, it goes on top of that.
    /// </summary>
    public Vector3 LieOn(Vector3 ground) =>
        ground with { Y = Math.Max(ground.Y, FloorBelow(ground + Vector3.UnitY * LowFloor)?.Position.Y ?? ground.Y) };

    public AnchoredBuilding? FloorUnder(Vector3 place)
    {
        engine.Physics.RaycastAll(place, -Vector3.UnitY, hits, 100, engine.Layers.Mask(GameLayers.Building));
        foreach (var hit in hits)
            if (hit.Collider.SceneObject.GetAbove<AnchoredBuilding>() is { } below && below.Plan.IsRealFloor)
                return below;
        return null;
    }

    public bool IsWalled(Vector3 place)
    {
        engine.Physics.OverlapBox(place, new(0.2f), Quaternion.Identity, near, engine.Layers.Mask(GameLayers.Building));
        return near.Exists(static collider =>
            collider.SceneObject.GetAbove<AnchoredBuilding>() is { IsPreview: false } piece && piece.IsWall());
    }

    /// <summary>Whether a wall stands between two places on the same storey.</summary>
    /// <param name="floor">Height of the storey's floor.</param>
    public bool AreApart(Vector3 one, Vector3 other, float floor)
    {
        (one.Y, other.Y) = (floor + Lintel, floor + Lintel);
        if (Vector3.DistanceSquared(one, other) < 1e-4f)
            return false;
        engine.Physics.RaycastAll(
            one, Vector3.Normalize(other - one), hits, Vector3.Distance(one, other), engine.Layers.Mask(GameLayers.Building));
        return hits.Exists(static hit =>
            hit.Collider.SceneObject.GetAbove<AnchoredBuilding>() is { IsPreview: false } piece && piece.IsWall());
    }
}
