using System.Numerics;
using Drelan.Kesh.Common;

namespace Drelan.Kesh.Mission.PlayerFight;

/// <summary>
/// Finds what a player's leap or arrow hits on its way. Other players don't count, as players never block each other. The spirit of a dead
/// player would even be an invisible obstacle.
/// </summary>
internal sealed class BlowRay(Physics physics)
{
    private readonly List<RayHit> hits = [];

    /// <param name="distance">Length of the way, in metres.</param>
    public bool Cast(Vector3 from, Vector3 direction, float distance, out RayHit hit)
    {
        physics.RaycastAll(from, direction, hits, distance);
        hit = hits.Find(static met => met.Collider.SceneObject.Tag != ObjectTags.Player);
        return hit.Collider is not null;
    }
}
