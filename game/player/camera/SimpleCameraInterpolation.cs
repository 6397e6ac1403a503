/*
 * Blends two postures over a duration: ResetInterpolation starts the clock, each Interpolate call
 * advances it, and once it has run out the desired posture comes back unchanged.
 */
using System.Numerics;

namespace Drelan.Kesh.Mission.GameCamera;

/// <summary>Moves the camera smoothly to a new target, instead of at once.</summary>
public sealed class SimpleCameraInterpolation
{
    private float interpolationTime;
    private float interpolationDuration;
    private bool isInterpolationFinish = true;

    public float LastInterpolationWeight { get; private set; }

    public void ResetInterpolation(float newInterpolationDuration) =>
        (interpolationDuration, interpolationTime, LastInterpolationWeight, isInterpolationFinish) =
            (newInterpolationDuration, 0, 0, false);

    /// <summary>
    /// Interpolate recomputes the flag from the times, so the time must jump too.
    /// </summary>
    public void Reset() => (isInterpolationFinish, interpolationTime) = (true, interpolationDuration);

    public bool IsInterpolationFinish() => isInterpolationFinish;

    public CameraPosture Interpolate(CameraPosture currentPosture, CameraPosture desiredPosture, float delta)
    {
        // Checked before time advances, so a zero duration never reaches the division. Duration 1
        // and delta 0.5 give weights 0.5 and 1; the third call finishes.
        isInterpolationFinish = interpolationTime >= interpolationDuration;
        if (isInterpolationFinish)
            return desiredPosture;
        interpolationTime += delta;
        var weight = LastInterpolationWeight = Math.Clamp(interpolationTime / interpolationDuration, 0, 1);
        var rotation = Quaternion.Slerp(currentPosture.rotation, desiredPosture.rotation, weight);
        // Only the forward direction is passed on, which drops the blend's roll.
        return new(
            Vector3.Lerp(currentPosture.position, desiredPosture.position, weight), Maths.Look(Vector3.Transform(Vector3.UnitZ, rotation)));
    }
}
