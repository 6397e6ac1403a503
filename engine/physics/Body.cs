using System.Numerics;
using Jitter2.Dynamics;

namespace Drelan.Engine;

/// <summary>
/// Makes the object move by physics. Colliders on the object and below it belong to the body, except those below another body.
/// </summary>
public sealed class Body : Component
{
    private readonly Action<Transform> noteMove;
    private WalkerFriction walkerFriction;
    private Vector3 velocity;
    private Vector3 angularVelocity;
    private BodyKind kind;
    private float mass = 1;
    private float friction = 0.5f;
    private bool useGravity = true;
    private bool neverTips;

    public Body()
    {
        Link = new(this);
        noteMove = _ => Link.MarkStale();
    }

    /// <summary>How the body moves. Can be changed at any time, which also stops the body.</summary>
    public BodyKind Kind
    {
        get => kind;
        set
        {
            if (kind == value)
                return;
            Link.SyncToSimulation();
            kind = value;
            (velocity, angularVelocity) = (Vector3.Zero, Vector3.Zero);
            Link.KindChanged();
        }
    }

    public bool IsKinematic
    {
        get => kind == BodyKind.Kinematic;
        set => Kind = value ? BodyKind.Kinematic : BodyKind.Dynamic;
    }

    /// <summary>Whether the body passes through all other bodies that have this set, so that players never block each other.</summary>
    public bool PassesThroughOthers { get; set; }

    /// <summary>Mass in kilogrammes, above 0.</summary>
    public float Mass
    {
        get => mass;
        set
        {
            if (!(value > 0))
                throw new ArgumentOutOfRangeException(nameof(value), "A body's mass must be above 0.");
            mass = value;
            Link.ShapesChanged();
        }
    }

    /// <summary>
    /// Velocity in metres a second. Only a dynamic body can be given one; a kinematic body has the velocity at which the game moves it.
    /// </summary>
    public Vector3 Velocity
    {
        get => kind == BodyKind.Dynamic && Link.Rigid is { } rigid ? rigid.Velocity : velocity;
        set
        {
            if (!Maths.IsFinite(value))
                throw new ArgumentOutOfRangeException(nameof(value), $"A body can't move at {value}.");
            if (kind != BodyKind.Dynamic)
                return;
            walkerFriction.OnVelocitySet(value);
            SetVelocity(value);
        }
    }

    /// <summary>Rotation in degrees a second about each axis of the world. Only a dynamic body can be given one.</summary>
    public Vector3 AngularVelocity
    {
        get => (kind == BodyKind.Dynamic && Link.Rigid is { } rigid ? (Vector3)rigid.AngularVelocity : angularVelocity) * Maths.ToDegrees;
        set
        {
            if (!Maths.IsFinite(value))
                throw new ArgumentOutOfRangeException(nameof(value), $"A body can't turn at {value}.");
            if (kind != BodyKind.Dynamic)
                return;
            angularVelocity = value * Maths.ToRadians;
            if (Link.Rigid is { } rigid)
                rigid.AngularVelocity = angularVelocity;
        }
    }

    public bool UseGravity
    {
        get => useGravity;
        set
        {
            if (useGravity == value)
                return;
            useGravity = value;
            if (Link.Rigid is not { } rigid)
                return;
            rigid.AffectedByGravity = value;
            // The simulation has already worked out gravity's effect on the next step: it is cleared below.
            Link.IsResting = false;
            if (value)
                rigid.SetActivationState(true);
            else
                rigid.Data.DeltaVelocity = default;
        }
    }

    /// <summary>
    /// Whether the body keeps upright and is only turned by the game, as walking characters are. Such a body slides along
    /// everything while the game gives it a velocity, and keeps its place on slopes up to 45° otherwise.
    /// </summary>
    public bool NeverTips
    {
        get => neverTips;
        set
        {
            neverTips = value;
            if (Link.Rigid is { } rigid)
                rigid.AllowedMotion = value ? MotionAxes.Linear : MotionAxes.All;
            Link.ShapesChanged();
        }
    }

    /// <summary>Friction against other surfaces, 0 or above. With 0, the body slides freely, also over rough ground.</summary>
    public float Friction
    {
        get => friction;
        set
        {
            if (!(value >= 0))
                throw new ArgumentOutOfRangeException(nameof(value), "A body's friction can't be below 0.");
            friction = value;
            if (Link.Rigid is { } rigid)
                WalkerFriction.Set(rigid, value);
        }
    }

    /// <summary>How fast the body slows down by itself, turning included: each second it loses about this many times its speed.</summary>
    public float Damping { get; set; }

    /// <summary>Whether the body has come to rest: after a second with hardly any movement it sleeps until something touches it.</summary>
    public bool IsResting => Link.IsResting;

    /// <summary>
    /// Where the body is drawn in this frame, between the last two physics steps. Cameras that follow the body look here.
    /// </summary>
    public Vector3 ShownPosition => Link.ShownPosition;

    internal BodyLink Link { get; }

    /// <summary>The colliders that have been attached to the body so far.</summary>
    internal List<Collider> Colliders { get; } = [];

    internal Hinge? Hinge { get; set; }

    /// <summary>Velocity before the last physics step, thus before any collision in that step changed it.</summary>
    internal Vector3 VelocityBefore { get; private set; }

    private PhysicsWorld World => Engine.Physics.World;

    /// <summary>Pushes a dynamic body at once, by an impulse in newton seconds.</summary>
    public void AddImpulse(Vector3 impulse)
    {
        if (kind == BodyKind.Dynamic)
            SetVelocity(Velocity + impulse / mass);
    }

    /// <summary>Pushes a dynamic body at a point in the world, which also turns it.</summary>
    public void AddImpulse(Vector3 impulse, Vector3 point)
    {
        if (kind != BodyKind.Dynamic || !IsActive)
            return;
        World.SyncToSimulation();
        Link.RigidOrNew.ApplyImpulse(impulse, point);
    }

    protected override void OnEnabled()
    {
        Transform.Moved += noteMove;
        Transform.Carrier = this;
        World.Add(this);
        Link.MarkStale();
    }

    protected override void OnDisabled()
    {
        Transform.Moved -= noteMove;
        Transform.Carrier = null;
        for (var i = Colliders.Count - 1; i >= 0; i--)
        {
            var collider = Colliders[i];
            collider.LeaveBody();
            collider.MarkStale();
        }
        World.Remove(this);
        Link.Cut();
        (velocity, angularVelocity) = (default, default);
    }

    /// <summary>Copies the settings to a new rigid body.</summary>
    internal void Equip(RigidBody rigid)
    {
        rigid.AffectedByGravity = useGravity;
        rigid.AllowedMotion = neverTips ? MotionAxes.Linear : MotionAxes.All;
        rigid.Friction = friction;
        // Slows every rotation a little, so that whatever rolls or spins comes to rest.
        rigid.Damping = (0, 0.01f);
        rigid.BeginCollide += WalkerFriction.SetContactFriction;
        if (kind == BodyKind.Dynamic)
            (rigid.Velocity, rigid.AngularVelocity) = (velocity, angularVelocity);
    }

    internal void BeforeStep()
    {
        var rigid = Link.RigidOrNew;
        if (kind == BodyKind.Kinematic)
        {
            Link.BeginKinematicMove();
            (velocity, angularVelocity) = (rigid.Velocity, rigid.AngularVelocity);
        }
        else if (kind == BodyKind.Dynamic && rigid.IsActive)
        {
            if (Damping > 0)
            {
                var kept = MathF.Exp(-Damping * GameClock.PhysicsStep);
                (rigid.Velocity, rigid.AngularVelocity) = (rigid.Velocity * kept, rigid.AngularVelocity * kept);
            }
            if (neverTips)
                walkerFriction.Apply(rigid, friction);
        }
        VelocityBefore = Velocity;
    }

    private void SetVelocity(Vector3 value)
    {
        velocity = value;
        Link.IsResting &= value == Vector3.Zero;
        if (Link.Rigid is { } rigid)
            rigid.Velocity = value;
    }
}
