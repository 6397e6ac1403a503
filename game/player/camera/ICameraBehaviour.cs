using System.Numerics;
using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Mission.GameCamera;

/// <summary>
/// Moves the camera in one way, such as behind the player. Behaviours are components below the <see cref="CameraManager"/>, which asks
/// the active one for the next posture.
/// </summary>
public interface ICameraBehaviour : IPostInject
{
    void StartInterpolation(float interpolationDuration);

    /// <summary>Returns the next posture of the camera, or null to leave the camera where it is.</summary>
    CameraPosture? ProceedCameraPosture(Transform target, CameraPosture currentPosture, Vector2 input, float deltaTime, bool useRawInput);

    string GetName();

    string GetCurrentConfig();

    void OnActivate(Transform? target);

    void OnDeactivate();

    void SetNewTarget(Transform? target);

    void SetTargetBounds(Vector3 center, Vector3 bounds);

    void SetConfig(string configName, bool onActivate);

    float GetSpeedMultiplier();

    bool IsNeedAimAssist();

    bool IsModeForPlayer();

    UpdateLoop GetLoop();

    Vector3 GetTargetCenter();

    Vector3 GetTargetBounds();

    bool NeedResetTargetBounds();

    void ResetCameraToDefaultPosition();
}
