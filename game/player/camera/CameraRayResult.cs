namespace Drelan.Kesh.Mission.GameCamera;

/// <summary>What a ray through the picture met.</summary>
/// <param name="Time">Game time since the scene was loaded.</param>
/// <param name="HittedLayer">1 when nothing was hit.</param>
public readonly record struct CameraRayResult(
    bool GotObject, float Time, Collider? ObjectCollider, RayHit RaycastHit, int HittedId = -1, int HittedLayer = 1);
