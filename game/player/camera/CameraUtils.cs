using System.Numerics;

namespace Drelan.Kesh.Mission.GameCamera;

/// <summary>The wanted posture of the third-person camera. RotationX is the pitch and RotationY the yaw, both in radians.</summary>
public struct DummyStats
{
    public Quaternion ReqRotation;
    public Vector3 ReqPosition;
    public float RotationX;
    public float RotationY;
}

/// <summary>How the look input turns a camera.</summary>
/// <param name="XSpeed">Maps the vertical input to the speed of looking up or down.</param>
/// <param name="YSpeed">Maps the horizontal input to the speed of turning left or right.</param>
/// <param name="YLimitMax">How far down the camera can look, in degrees.</param>
/// <param name="YLimitMin">How far up the camera can look, as a negative number of degrees.</param>
public sealed record RotationByInputParams(Curve XSpeed, Curve YSpeed, float SpeedMult, float YLimitMax, float YLimitMin);

public static class CameraUtils
{
    public static DummyStats GetDummyStatusFromPosture(CameraPosture posture)
    {
        var angles = Maths.ToEuler(posture.rotation) * Maths.ToRadians;
        return new()
        {
            ReqRotation = posture.rotation,
            ReqPosition = posture.position,
            RotationX = angles.X > MathF.PI ? angles.X - 2 * MathF.PI : angles.X,
            RotationY = angles.Y,
        };
    }

    public static Quaternion CalculateCameraRotationByInput(
        Vector2 input, RotationByInputParams parameters, bool useRawInput, float deltaTime, ref DummyStats stats)
    {
        if (!useRawInput)
            input = new(
                MathF.Sign(input.X) * parameters.YSpeed.At(MathF.Abs(input.X)),
                MathF.Sign(input.Y) * parameters.XSpeed.At(MathF.Abs(input.Y)));
        var pitch = stats.RotationX + input.Y * deltaTime * parameters.SpeedMult;
        var yaw = stats.RotationY - input.X * deltaTime * parameters.SpeedMult;
        pitch = Math.Clamp(pitch, parameters.YLimitMin * Maths.ToRadians, parameters.YLimitMax * Maths.ToRadians);
        stats.RotationX = float.IsFinite(pitch) ? pitch : 0;
        stats.RotationY = float.IsFinite(yaw) ? yaw : 0;
        return stats.ReqRotation = Maths.Euler(stats.RotationX * Maths.ToDegrees, stats.RotationY * Maths.ToDegrees, 0);
    }
}
