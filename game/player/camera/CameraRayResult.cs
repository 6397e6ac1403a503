namespace Drelan.Kesh.Mission.GameCamera;

/// <summary>What a ray from the camera hit.</summary>
/// <param name="Time">When the ray was cast, in seconds of game time since the scene was loaded.</param>
/// <param name="HittedLayer">Layer of the object that was hit, or 1 if nothing was hit.</param>
public readonly record struct CameraRayResult(
    bool GotObject, float Time, Collider? ObjectCollider, RayHit RaycastHit, int HittedId = -1, int HittedLayer = 1);
