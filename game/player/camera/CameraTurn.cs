using System.Numerics;

namespace Drelan.Kesh.Mission.GameCamera;

/// <summary>Turns the camera to a point by the same input as the player's, the shorter way round, and ends when its time is up.</summary>
internal sealed class CameraTurn(Transform camera)
{
    /// <summary>Degrees off the point that are near enough.</summary>
    private const float BaseAngleY = 10;
    private const float BaseAngleX = 30;

    private Vector3? target;
    private float timeLeft;
    private float rotationMultiplier;

    /// <summary>The player's own look waits.</summary>
    public bool IsLocked { get; private set; }

    public bool IsTurning => target is not null;

    public void Begin(Vector3 point, float rotationTime, bool lockCamera)
    {
        (target, IsLocked, timeLeft) = (point, lockCamera, Math.Max(1, rotationTime));
        rotationMultiplier = 0.5f / Math.Max(rotationTime, 0.01f);
    }

    /// <summary>True while it turns, and once more at its end, with the look input that takes.</summary>
    public bool Advance(float seconds, float sensitivity, out Vector2 input)
    {
        input = Vector2.Zero;
        if (target is not { } point)
            return false;
        timeLeft -= seconds;
        var wanted = Maths.ToEuler(Maths.Look(point - camera.Position));
        var now = Maths.ToEuler(camera.Rotation);
        var (pitch, yaw) = (Maths.AngleDelta(now.X, wanted.X), Maths.AngleDelta(now.Y, wanted.Y));
        if (timeLeft <= 0 || MathF.Abs(yaw) <= BaseAngleY && MathF.Abs(pitch) <= BaseAngleX)
        {
            (target, IsLocked) = (null, false);
            return true;
        }
        // A look to the right is a negative turn, as the camera counts it.
        if (MathF.Abs(yaw) > BaseAngleY)
            input.X = -MathF.Sign(yaw) * rotationMultiplier * sensitivity;
        else
            input.Y = MathF.Sign(pitch) * rotationMultiplier * sensitivity;
        return true;
    }
}
