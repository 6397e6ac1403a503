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

    private (Vector3 Place, Quaternion Turn)? told;
    private Vector3? goal;
    private NPCWalk? walk;

    /// <param name="goal">Where the character walks by himself. Zero if he follows the host.</param>
    public void Tell(Vector3 place, Quaternion turn, Vector3 goal) =>
        (told, this.goal) = ((place, turn), goal != Vector3.Zero && Maths.IsFinite(goal) ? goal : null);

    public void Follow(float seconds)
    {
        if (goal is { } there && terrainManager.IsMainTile(body.Position))
        {
            (walk ??= new(body, lowest)).Proceed(there, body.Rotation, seconds);
            return;
        }
        walk = null;
        if (told is not { } pose)
            return;
        var place = terrainManager.Raised(pose.Place);
        var isNear = Vector3.Distance(place, body.Position) < 3;
        body.SetPose(isNear ? Maths.MoveTowards(body.Position, place, 1.3f * NPCWalk.WalkSpeed * seconds) : place,
            isNear ? Maths.RotateTowards(body.Rotation, pose.Turn, 240 * seconds) : pose.Turn);
    }
}
