using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.Kesh.Mission.Terrain;

namespace Drelan.Kesh.Mission.NPC;

/// <summary>
/// A character on the machines of guests. He follows the pose that the host sends. Where the host hasn't loaded the land, he walks by
/// himself, until the host has moved him to his goal.
/// </summary>
internal sealed class NPCCopy(Transform body, float lowest) : ISubBean
{
    [Inject] private readonly ITerrainManager terrainManager = null!;

    private readonly Physics physics = body.SceneObject.Engine.Physics;
    private readonly int ground = body.SceneObject.Engine.Layers.Mask([.. GameLayers.Ground]);
    private (Vector3 Place, Quaternion Turn)? told;
    private Vector3? goal;
    private NPCWalk? walk;

    /// <param name="goal">Where the character walks by himself. Zero if he follows the host.</param>
    public void Tell(Vector3 place, Quaternion turn, Vector3 goal) =>
        (told, this.goal) = ((place, turn), goal != Vector3.Zero && Maths.IsFinite(goal) ? goal : null);

    /// <param name="belongsAtPost">Whether the character waits beside the boundary post, or is on his way there.</param>
    public void Follow(float seconds, bool belongsAtPost)
    {
        if (goal is { } there && terrainManager.IsMainTile(body.Position))
        {
            (walk ??= new(body, lowest)).Proceed(belongsAtPost ? OnGround(there) : there, body.Rotation, seconds);
            return;
        }
        walk = null;
        if (told is not { } pose)
            return;
        var place = belongsAtPost ? OnGround(pose.Place) : terrainManager.Raised(pose.Place);
        var isNear = Vector3.Distance(place, body.Position) < 3;
        body.SetPose(isNear ? Maths.MoveTowards(body.Position, place, 1.3f * NPCWalk.WalkSpeed * seconds) : place,
            isNear ? Maths.RotateTowards(body.Rotation, pose.Turn, 240 * seconds) : pose.Turn);
    }

    /// <summary>Returns the ground at a place beside the boundary post. A host who is far away only knows the height of the post.</summary>
    private Vector3 OnGround(Vector3 place)
    {
        place = physics.Raycast(place + Vector3.UnitY, -Vector3.UnitY, out var hit, 4, ground) ? hit.Point : terrainManager.Grounded(place);
        return place with { Y = Math.Max(place.Y, lowest) };
    }
}
