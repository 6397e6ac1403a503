using System.Numerics;

namespace Drelan.Engine;

/// <summary>
/// Makes the object move by physics. All colliders on the object and below it belong to the body, down to the next body.
/// </summary>
public sealed class Body : Component
{
    /// <summary>Can be switched at any time; the velocity stays.</summary>
    public BodyKind Kind { get; set; }

    public bool IsKinematic
    {
        get => Kind == BodyKind.Kinematic;
        set => Kind = value ? BodyKind.Kinematic : BodyKind.Dynamic;
    }

    /// <summary>Kilogrammes.</summary>
    public float Mass { get; set; } = 1;

    /// <summary>Metres a second.</summary>
    public Vector3 Velocity { get; set; }

    /// <summary>Degrees a second about each axis of the world.</summary>
    public Vector3 AngularVelocity { get; set; }

    public bool UseGravity { get; set; } = true;

    /// <summary>Nothing but the game turns it: for whoever walks.</summary>
    public bool NeverTips { get; set; }

    /// <summary>For small fast things: looks for hits along the whole way of a step.</summary>
    public bool Fast { get; set; }

    /// <summary>0 slides freely, also over rough ground.</summary>
    public float Friction { get; set; } = 0.5f;

    /// <summary>The part of its velocity it loses each second by itself.</summary>
    public float Damping { get; set; }

    /// <summary>Where it is drawn in this frame: between the last two physics steps. Cameras that follow it look here.</summary>
    public Vector3 ShownPosition => Transform.Position;

    public Quaternion ShownRotation => Transform.Rotation;

    /// <summary>A push over the time of the next physics step, in newtons.</summary>
    public void AddForce(Vector3 force) => Velocity += force / Mass * GameClock.PhysicsStep;

    /// <summary>A push that acts at once, in newton seconds.</summary>
    public void AddImpulse(Vector3 impulse) => Velocity += impulse / Mass;
}
