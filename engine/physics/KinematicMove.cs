using System.Numerics;
using Jitter2.Dynamics;
using Jitter2.LinearMath;

namespace Drelan.Engine;

/// <summary>
/// Moves a kinematic body from its pose after the last step to the pose that the game has set since. It thus pushes what stands
/// in the way instead of appearing inside it.
/// </summary>
internal struct KinematicMove(RigidBody body)
{
    /// <summary>Metres. A body that has to go farther in one step is teleported and pushes nothing.</summary>
    private const float TeleportDistance = 2;

    private JVector position = body.Data.Position;
    private JQuaternion rotation = body.Data.Orientation;
    private JVector targetPosition;
    private JQuaternion targetRotation;
    private bool isMoving;

    public void Begin(RigidBody body)
    {
        ref var data = ref body.Data;
        (targetPosition, targetRotation) = (data.Position, data.Orientation);
        var way = (Vector3)targetPosition - (Vector3)position;
        isMoving = (way != Vector3.Zero || targetRotation != rotation) && way.LengthSquared() < TeleportDistance * TeleportDistance;
        if (!isMoving)
            return;
        (data.Position, data.Orientation) = (position, rotation);
        body.Velocity = way / GameClock.PhysicsStep;
        body.AngularVelocity = Turn() / GameClock.PhysicsStep;
    }

    /// <returns>Whether the body has moved.</returns>
    public bool End(RigidBody body)
    {
        (position, rotation) = (targetPosition, targetRotation);
        if (!isMoving)
            return false;
        isMoving = false;
        (body.Data.Position, body.Data.Orientation) = (position, rotation);
        (body.Velocity, body.AngularVelocity) = (JVector.Zero, JVector.Zero);
        return true;
    }

    private readonly Vector3 Turn()
    {
        var turn = (Quaternion)targetRotation * Quaternion.Conjugate(rotation);
        if (turn.W < 0)
            turn = -turn;
        var axis = new Vector3(turn.X, turn.Y, turn.Z);
        var sine = axis.Length();
        return sine < 1e-6f ? Vector3.Zero : axis * (2 * MathF.Atan2(sine, turn.W) / sine);
    }
}
