using System.Numerics;
using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Mission.GameCamera;

/// <summary>The game's camera. Viewport points go from 0 to 1, screen points are pixels from the lower left.</summary>
public interface ICameraManager : IBean
{
    /// <summary>Sets the object that the camera follows, or none if null. Returns the object that was followed before.</summary>
    Transform? SetFollowTarget(Transform? targetTransform, bool isInterpolateCameraPosition);

    void SetFollowTargetBounds(Vector3 center, Vector3 bounds);

    void SetMode(string modeName);

    void SetMode(string modeName, string configName);

    /// <summary>Turns the camera to a point in the world.</summary>
    /// <param name="rotationTime">About how long the turn takes, in seconds.</param>
    /// <param name="lockCamera">Whether the player can't look around during the turn.</param>
    void SetTargetRotation(Vector3 target, float rotationTime, bool lockCamera);

    /// <summary>
    /// Turns the camera in this frame by exactly these angles, in radians. X turns it to the left, and Y down. The look input does not
    /// count in this frame, as its speed is limited.
    /// </summary>
    void TurnBy(Vector2 angles);

    float GetMaxRenderDistance();

    void SetConfig(string configName);

    void SetCameraState(bool state);

    Transform? GetFollowTarget();

    ICameraBehaviour? GetCurrentMode();

    void SetCrosshairPosition(Vector2 normalizedPosition);

    /// <summary>Returns the ray from the camera through the crosshair.</summary>
    Ray GetShootRay();

    Ray GetRayFromScreenCenter();

    Vector3 GetGameCameraPosition();

    Vector3 GetGameCameraForward();

    Quaternion GetGameCameraRotation();

    Transform GetGameCameraTransform();

    void GetNearClipPlaneSize(out float halfWidth, out float halfHeight);

    Camera CurrentNearCamera();

    float GetCameraHeight();

    void StartCameraEffect(CameraEffectType effectType, float effectPowerPercent);

    void StopCameraEffect(CameraEffectType effectType);

    void SetTransparencyAffectedMaterials(IEnumerable<Material> materials);

    /// <summary>
    /// Sets whether the followed player fades out two metres further away than usual, so that he doesn't hide what he builds in a small
    /// room.
    /// </summary>
    void SetClearView(bool isClear);

    Vector3 WorldToViewportPoint(Vector3 point);

    Vector3 ViewportToScreenPoint(Vector3 point);

    Vector3 WorldToScreenPoint(Vector3 point);

    void SetCameraSensitivity(float value);

    /// <summary>Saves the sensitivity for aiming with a bow. The camera does not use it.</summary>
    void SetBowShootingCameraSensitivity(float value);

    /// <summary>Returns what the crosshair points at.</summary>
    /// <param name="rayDistance">Length of the ray in metres. With 0 or less, the result of the last physics step is returned.</param>
    CameraRayResult GetCameraFocus(float rayDistance);

    CameraRayResult CastCameraRayByScreenPoint(Vector3 screenPoint);

    float GetSpeedMultiplier();

    bool IsCurrentModeForPlayer();

    bool IsInCameraFrustrum(Vector3 point);

    void ResetCameraToDefaultPosition();

    float GetCameraSensitivity();

    float GetBowAimingCameraSensitivity();

    /// <summary>Briefly changes the field of view. Called when the local player's weapon hits a target.</summary>
    void DoHitEffect();
}
