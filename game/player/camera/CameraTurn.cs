using System.Numerics;

namespace Drelan.Kesh.Mission.GameCamera;

/// <summary>Turns the camera towards a point by look input like the player's, until it faces the point or time is up.</summary>
internal sealed class CameraTurn(Transform camera)
{
    /// <summary>How far to the left or right of the point the camera may still look when a turn ends, in degrees.</summary>
    private const float BaseAngleY = 10;

    /// <summary>How far above or below the point the camera may still look when a turn ends, in degrees.</summary>
    private const float BaseAngleX = 30;

    private Vector3? target;
    private float timeLeft;
    private float rotationMultiplier;

    /// <summary>Whether the player can't look around until the turn ends.</summary>
    public bool IsLocked { get; private set; }

    public bool IsTurning => target is not null;

    public void Begin(Vector3 point, float rotationTime, bool lockCamera)
    {
        (target, IsLocked, timeLeft) = (point, lockCamera, Math.Max(1, rotationTime));
        rotationMultiplier = 0.5f / Math.Max(rotationTime, 0.01f);
    }

    /// <summary>Gives the look input for a physics step. True during a turn, and once more at its end, then without input.</summary>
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
        // With less than the default sensitivity, the camera would still be on its way when time is up.
        var speed = rotationMultiplier * Math.Max(1, sensitivity);
        // Negative horizontal input turns the camera to the right.
        if (MathF.Abs(yaw) > BaseAngleY)
            input.X = -MathF.Sign(yaw) * speed;
        else
            input.Y = MathF.Sign(pitch) * speed * LookInput.VerticalWeight;
        return true;
    }
}
