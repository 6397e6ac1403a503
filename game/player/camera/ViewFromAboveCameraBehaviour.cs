/*
 * Gives the posture of a camera that looks down, without smoothing and without regard to look
 * input. With ChasePlayer, ProceedCameraPosture builds it anew from the target in each call.
 * Otherwise, it returns the stored posture, which OnActivate takes from the camera dummy and
 * ResetCameraToDefaultPosition puts at the offset from the target.
 */
using System.Numerics;
using Drelan.Bindwell.Core;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Mission.GameCamera;

/// <param name="Offset">Metres from the target to the camera, along the world's axes. Z has no effect while the camera follows.</param>
/// <param name="ChasePlayer">Whether the camera follows the target. Otherwise, it stays where it is.</param>
public sealed record ViewFromAboveCameraConfig(
    [property: SelectiveString("ViewFromAboveCameraConfig")] string ConfigType = "", Vector3 Offset = default, bool ChasePlayer = false);

/// <summary>Looks straight down on the target.</summary>
public sealed class ViewFromAboveCameraBehaviour : Component, ICameraBehaviour
{
    private static readonly ViewFromAboveCameraConfig defaultConfig = new();

    [Inject] private readonly ICameraDummy cameraDummy = null!;

    private ViewFromAboveCameraConfig config = defaultConfig;
    private Transform? targetTransform;
    private CameraPosture? postureToCheck;

    public IReadOnlyList<ViewFromAboveCameraConfig> Configs { get; set; } = [];

    public void PostInject() { }

    public void StartInterpolation(float interpolationDuration) { }

    public string GetName() => CameraBehaviourNames.ViewFromAboveCameraName;

    public string GetCurrentConfig() => "";

    public UpdateLoop GetLoop() => UpdateLoop.FrameLoop;

    public float GetSpeedMultiplier() => 1;

    public bool IsNeedAimAssist() => false;

    public bool IsModeForPlayer() => true;

    public Vector3 GetTargetCenter() => Vector3.Zero;

    public Vector3 GetTargetBounds() => Vector3.Zero;

    public bool NeedResetTargetBounds() => false;

    public void SetTargetBounds(Vector3 center, Vector3 bounds) { }

    /// <summary>
    /// Matters only to ResetCameraToDefaultPosition, as ProceedCameraPosture works with the target
    /// that it is given.
    /// </summary>
    public void SetNewTarget(Transform? target) => targetTransform = target;

    public void OnActivate(Transform? target) => (targetTransform, postureToCheck) = (target, cameraDummy.GetPosture());

    public void OnDeactivate() => postureToCheck = null;

    public void SetConfig(string configName, bool onActivate)
    {
        // An unknown name selects the default, which does not follow. A camera that stands still
        // takes up a new Offset only at the next reset.
        if (config.ConfigType != configName)
            config = Configs.FirstOrDefault(row => row.ConfigType == configName) ?? defaultConfig;
    }

    public CameraPosture? ProceedCameraPosture(
        Transform target, CameraPosture currentPosture, Vector2 input, float deltaTime, bool useRawInput)
    {
        if (!config.ChasePlayer)
            return postureToCheck;
        var rotation = LookDown(target);
        // Above an upright target, the view direction has no horizontal part, so Offset.Z adds
        // nothing: a target at (2, 0, 5) and an Offset of (0, 10, 3) give (2, 10, 5).
        var offset = Maths.Flat(Vector3.Transform(Vector3.UnitZ, rotation)) * config.Offset.Z
            + Maths.Flat(Vector3.Transform(Vector3.UnitX, rotation)) * config.Offset.X + Vector3.UnitY * config.Offset.Y;
        var posture = new CameraPosture(target.Position + offset, rotation);
        cameraDummy.SetPosture(posture);
        // Moves the camera along its view, towards the target: if nearer is 2, a camera 10 m above
        // an upright target ends 8 m above it.
        if (!cameraDummy.PostureIsClear(posture.position, out var nearer))
            posture.position += Vector3.Transform(Vector3.UnitZ, rotation) * nearer;
        return postureToCheck = posture;
    }

    public void ResetCameraToDefaultPosition()
    {
        // Here Offset counts along the world's axes, Z included: a target at (2, 0, 5) and an
        // Offset of (0, 10, 3) give (2, 10, 8).
        if (targetTransform is not null)
            postureToCheck = new(targetTransform.Position + config.Offset, LookDown(targetTransform));
    }

    private static Quaternion LookDown(Transform target) => Maths.Look(target.ToWorldDirection(-Vector3.UnitY), target.Up);
}
