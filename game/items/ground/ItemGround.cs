using System.Numerics;
using Drelan.Kesh.Common;
using Drelan.Kesh.Mission.Building;

namespace Drelan.Kesh.Mission.Inventory;

/// <summary>Finds where items come to lie: on the land, on a floor or another thing, or on the water.</summary>
/// <param name="layers">Names of the layers on which items can lie.</param>
/// <param name="waterLevel">Height of the water in the world.</param>
internal sealed class ItemGround(GameEngine engine, IReadOnlyList<string> layers, float waterLevel)
{
    /// <summary>A point within this many metres of a surface is on it.</summary>
    private const float Tolerance = 0.05f;

    private readonly List<RayHit> hits = [];
    private readonly NearbyPieces nearby = new(engine);
    private readonly int mask = engine.Layers.Mask([.. layers]);

    /// <summary>Whether the land at a point is loaded.</summary>
    public bool IsLoaded(Vector3 point) => LandAt(point) is not null;

    /// <summary>Returns the place below a point on which items can lie, or the surface of the water above that place.</summary>
    /// <param name="removed">Where a building is being removed. It may still exist, but items must not stay on it.</param>
    public Vector3 Below(Vector3 point, Bounds removed = default)
    {
        var place = SolidBelow(point, removed);
        return place with { Y = Math.Max(place.Y, waterLevel) };
    }

    /// <summary>Returns how an item lies at a place: as steep as the land, but level on water, floors and other things.</summary>
    /// <param name="level">Its rotation on level ground.</param>
    public Quaternion Lay(Vector3 place, Quaternion level)
    {
        var above = place + Vector3.UnitY * Tolerance;
        if (!engine.Physics.Raycast(above, -Vector3.UnitY, out var hit, 2 * Tolerance, mask) || hit.Collider is not TerrainCollider)
            return level;
        var forward = Vector3.Transform(Vector3.UnitZ, level);
        return Maths.Look(forward - hit.Normal * Vector3.Dot(forward, hit.Normal), hit.Normal);
    }

    private Vector3 SolidBelow(Vector3 point, Bounds removed)
    {
        // A buried item must come up, and not fall further onto stones and walls that the soil covers. One on the ground may be hidden by a
        // floor that was built over it.
        if (LandAt(point) is { } land && land.Y > point.Y - Tolerance)
            return nearby.LieOn(land);
        // Start a little higher: a point on a floor is neither above nor below it.
        engine.Physics.RaycastAll(point + Vector3.UnitY * Tolerance, -Vector3.UnitY, hits, 1000, mask);
        foreach (var below in hits)
            if (below.Collider.IsAlive()
                && below.Collider.Bounds is var (lowest, highest)
                && !(removed.Contains(lowest) && removed.Contains(highest)))
                // A point inside a low floor is above the land, but belongs on the floor.
                return below.Collider is TerrainCollider && removed == default ? nearby.LieOn(below.Point) : below.Point;
        return point;
    }

    /// <summary>Returns the land above or below a point; null while it is not loaded.</summary>
    private Vector3? LandAt(Vector3 point) => engine.Physics.Raycast(
        point + Vector3.UnitY * 1000, -Vector3.UnitY, out var hit, 2000, engine.Layers.Mask(GameLayers.Terrain)) ? hit.Point : null;
}
