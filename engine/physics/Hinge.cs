using System.Numerics;
using Jitter2.Dynamics;
using Jitter2.Dynamics.Constraints;

namespace Drelan.Engine;

/// <summary>
/// Hangs the object's <see cref="Body"/> like a door: the body keeps its place relative to its parent object and only turns about
/// its own upright axis. The pose in which the hinge is first enabled is the closed one.
/// </summary>
public sealed class Hinge : Component
{
    private HingeJoint? joint;
    private (Vector3 Position, Quaternion Rotation)? closed;

    /// <summary>How far the door opens to the left, in degrees, 0 or below.</summary>
    public float Left { get; set; } = -90;

    /// <summary>How far the door opens to the right, in degrees, 0 or above.</summary>
    public float Right { get; set; } = 90;

    /// <summary>How far the door is open, in degrees, positive to the right.</summary>
    public float Angle
    {
        get
        {
            var turn = Quaternion.Conjugate(closed?.Rotation ?? Transform.LocalRotation) * Transform.LocalRotation;
            return Maths.AngleDelta(0, 2 * MathF.Atan2(turn.Y, turn.W) * Maths.ToDegrees);
        }
    }

    protected override void OnEnabled()
    {
        closed ??= (Transform.LocalPosition, Transform.LocalRotation);
        if (SceneObject.Get<Body>() is not { } body)
            throw new InvalidOperationException("A hinge needs a body on its object.");
        body.Hinge = this;
        if (body.Link.Rigid is { } rigid)
            Fasten(rigid);
    }

    protected override void OnDisabled()
    {
        if (SceneObject.Get<Body>() is not { } body || body.Hinge != this)
            return;
        body.Hinge = null;
        // The simulation removes a joint together with its body.
        if (body.Link.Rigid is { } rigid)
        {
            joint?.Remove();
            rigid.AllowedMotion = MotionAxes.All;
        }
        joint = null;
    }

    /// <summary>Creates the joint again, for the pose that the body has now.</summary>
    internal void Fasten(RigidBody rigid)
    {
        if (joint is not null && joint.Body2 == rigid)
            joint.Remove();
        var parent = Transform.Parent;
        var place = parent?.ToWorld(closed!.Value.Position) ?? closed!.Value.Position;
        var (angle, world) = (Angle, Engine.Physics.World.Solid);
        // The joint gives way under a strong push. A leaf that tilted would lift whoever pushes it, like a ramp.
        rigid.AllowedMotion = MotionAxes.PlaneXZ;
        joint = new(
            world, world.NullBody, rigid, place, Transform.Up, AngularLimit.FromDegree(Left - angle, Right - angle), JointDrive.None);
    }
}
