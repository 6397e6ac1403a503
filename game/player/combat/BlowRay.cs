using System.Numerics;
using Drelan.Kesh.Common;
using Drelan.Kesh.Mission.Pets;

namespace Drelan.Kesh.Mission.PlayerFight;

/// <summary>
/// Finds what a player's leap or arrow hits on its way. Other players don't count, as players never block each other. His pet doesn't
/// either, as it gives way, nor does an animal that has just died.
/// </summary>
internal sealed class BlowRay(Physics physics)
{
    private readonly List<RayHit> hits = [];

    /// <param name="distance">Length of the way, in metres.</param>
    public bool Cast(Vector3 from, Vector3 direction, float distance, out RayHit hit)
    {
        physics.RaycastAll(from, direction, hits, distance);
        hit = hits.Find(static met => IsObstacle(met.Collider.SceneObject));
        return hit.Collider is not null;
    }

    private static bool IsObstacle(SceneObject met) =>
        met.Tag != ObjectTags.Player && met.Get<PetController>() is null && met.Get<Hittable>()?.IsDead() != true;
}
