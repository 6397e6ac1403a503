using System.Numerics;

namespace Drelan.Kesh.Mission.Building;

/// <summary>Checks by raycasts whether a place has walls on all sides and a roof.</summary>
public static class HouseCheck
{
    /// <summary>
    /// Tag of the trigger that fills a doorway with a door. It counts as a wall, so that a house with an open door is still a house.
    /// </summary>
    public const string Doorway = "Doorway";

    /// <param name="place">The object from which to look. Its own colliders don't count as walls.</param>
    /// <param name="directions">Number of directions to probe, each level and 45° upwards. A single probe may miss.</param>
    public static bool IsInside(SceneObject place, int directions, float distance, int walls)
    {
        var (physics, hits) = (place.Engine.Module<Physics>(), new List<RayHit>());
        if (!Meets(Vector3.UnitY))
            return false;
        var met = 0;
        for (var i = 0; i < directions; i++)
        {
            var way = Vector3.Transform(Vector3.UnitZ, Maths.Yaw(360f / directions * i));
            met += (Meets(way) ? 1 : 0) + (Meets(Vector3.Normalize(way + Vector3.UnitY)) ? 1 : 0);
        }
        return met >= 2 * directions - 1;

        bool Meets(Vector3 way)
        {
            physics.RaycastAll(place.Transform.Position, way, hits, distance, walls, triggers: true);
            return hits.Exists(hit =>
                (!hit.Collider.IsTrigger || hit.Collider.SceneObject.Tag == Doorway) && !hit.Collider.SceneObject.IsWithin(place));
        }
    }
}
