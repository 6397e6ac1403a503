using System.Numerics;
using Drelan.Bindwell.Core;

namespace Drelan.Kesh.Mission.GameCamera;

/// <summary>A way of filming: a component below the camera service, which asks it for the next posture.</summary>
public interface ICameraBehaviour : IPostInject
{
    void StartInterpolation(float interpolationDuration);

    /// <summary>The next posture; none leaves the camera where it is.</summary>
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
