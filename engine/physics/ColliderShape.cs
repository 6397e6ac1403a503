using System.Numerics;
using Jitter2.Collision;
using Jitter2.Collision.Shapes;
using Jitter2.LinearMath;

namespace Drelan.Engine;

/// <summary>
/// The shape of a collider in the simulation. A solid shape is part of a rigid body; a trigger stands by itself, at its pose in the world.
/// </summary>
internal sealed class ColliderShape(Collider owner, RigidBodyShape core) : TransformedShape(core, JVector.Zero), ITouchable
{
    private const float SmallestMove = 2e-4f;
    private const float SmallestTurn = 1e-6f;

    public Collider Owner => owner;

    /// <summary>Position within the rigid body, or in the world for a trigger.</summary>
    public Vector3 Position { get; private set; }

    public Quaternion Rotation { get; private set; } = Quaternion.Identity;

    /// <summary>
    /// Sets the pose within the rigid body, or in the world for a trigger. Returns whether it changed by more than rounding errors.
    /// </summary>
    public bool Put(Vector3 newPosition, Quaternion newRotation)
    {
        var turned = 1 - MathF.Abs(Quaternion.Dot(Rotation, newRotation)) > SmallestTurn;
        if (!turned && Vector3.DistanceSquared(Position, newPosition) < SmallestMove * SmallestMove)
            return false;
        Position = newPosition;
        Translation = newPosition;
        if (turned)
        {
            Rotation = newRotation;
            Transformation = JMatrix.CreateFromQuaternion(newRotation);
        }
        return true;
    }

    /// <summary>Moves the shape within its rigid body, whose centre of mass has moved the other way.</summary>
    public void Shift(Vector3 way) => Translation = Position += way;

    /// <summary>Returns the outermost point of the shape in a direction of the world.</summary>
    public Vector3 Farthest(Vector3 direction)
    {
        PoseOfBody(out var bodyRotation, out var bodyPosition);
        SupportMap(JVector.ConjugatedTransform(direction, bodyRotation), out var point);
        return JVector.Transform(point, bodyRotation) + bodyPosition;
    }

    public void PoseOfBody(out JQuaternion bodyRotation, out JVector bodyPosition)
    {
        if (RigidBody is { } body)
            (bodyRotation, bodyPosition) = (body.Data.Orientation, body.Data.Position);
        else
            (bodyRotation, bodyPosition) = (JQuaternion.Identity, JVector.Zero);
    }

    public bool Cast(in JVector origin, in JVector direction, out JVector normal, out float way) =>
        RayCast(origin, direction, out normal, out way);

    public bool Overlaps<T>(in T shape, in JQuaternion atRotation, in JVector atPosition) where T : ISupportMappable
    {
        PoseOfBody(out var bodyRotation, out var bodyPosition);
        return NarrowPhase.Overlap(shape, this, atRotation, bodyRotation, atPosition, bodyPosition);
    }

    public bool Sweep<T>(in T shape, in JQuaternion atRotation, in JVector atPosition, in JVector sweep, out JVector point,
        out JVector normal, out float way)
        where T : ISupportMappable
    {
        PoseOfBody(out var bodyRotation, out var bodyPosition);
        return NarrowPhase.Sweep(
            shape, this, atRotation, bodyRotation, atPosition, bodyPosition, sweep, JVector.Zero, out _, out point, out normal, out way);
    }
}
