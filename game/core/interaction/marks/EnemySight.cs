using System.Numerics;
using Drelan.Kesh.Mission.GameCamera;

namespace Drelan.Kesh.Mission.TargetMark;

/// <summary>Tells which enemies the player sees. The others are marked.</summary>
internal static class EnemySight
{
    /// <summary>Distance from the camera within which figures dissolve, as they would fill the picture, in metres.</summary>
    private const float DissolveDistance = 1.4f;

    /// <param name="breast">The middle of the enemy.</param>
    /// <param name="height">Height of the enemy, in metres. A quarter of it is about half of its width.</param>
    public static bool Shows(this ICameraManager camera, Vector3 breast, float height) =>
        camera.IsInCameraFrustrum(breast) && Vector3.Distance(breast, camera.GetGameCameraPosition()) > DissolveDistance + height / 4;
}
