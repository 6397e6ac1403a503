using System.Numerics;
using Jitter2.Dynamics;

namespace Drelan.Engine;

/// <summary>
/// Makes the object move by physics. All colliders on the object and below it belong to the body, down to the next body.
/// </summary>
public sealed class Body : Component
{
    private readonly Action<Transform> noteMove;
    private Grip grip;
    private Vector3 velocity;
    private Vector3 angularVelocity;
    private BodyKind kind;
    private float mass = 1;
    private float friction = 0.5f;
    private bool useGravity = true;
    private bool neverTips;
    private bool isFast;

    public Body()
    {
        Link = new(this);
        noteMove = _ => Link.MarkStale();
    }

    /// <summary>Can be switched at any time. A body that stops being dynamic stops.</summary>
    public BodyKind Kind
    {
        get => kind;
        set
        {
            if (kind == value)
                return;
            Link.Settle();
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

    /// <summary>Goes through all other bodies that do so too: people make way for each other.</summary>
    public bool GivesWay { get; set; }

    /// <summary>Kilogrammes.</summary>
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
    /// Metres a second. Only a dynamic body can be given one; a kinematic body has the speed at which the game moves it.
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
            grip.Driven(value);
            SetVelocity(value);
        }
    }

    /// <summary>Degrees a second about each axis of the world.</summary>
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
            // The pull for the next step is worked out already.
            Link.IsResting = false;
            if (value)
                rigid.SetActivationState(true);
            else
                rigid.Data.DeltaVelocity = default;
        }
    }

    /// <summary>
    /// Nothing but the game turns it: for whoever walks. Such a body slides along everything while the game gives it a
    /// velocity, and keeps its place on slopes up to 45° otherwise.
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

    /// <summary>For small fast things: looks for hits along the whole way of a step.</summary>
    public bool IsFast
    {
        get => isFast;
        set
        {
            isFast = value;
            if (Link.Rigid is { } rigid)
                rigid.EnableCcd = value;
        }
    }

    /// <summary>0 slides freely, also over rough ground.</summary>
    public float Friction
    {
        get => friction;
        set
        {
            if (!(value >= 0))
                throw new ArgumentOutOfRangeException(nameof(value), "A body's friction can't be below 0.");
            friction = value;
            if (Link.Rigid is { } rigid)
                Grip.Set(rigid, value);
        }
    }

    /// <summary>How fast it slows by itself, turning too: each second it loses about this many times its speed.</summary>
    public float Damping { get; set; }

    /// <summary>It has come to rest: it has hardly moved for a second and sleeps until something touches it.</summary>
    public bool IsResting => Link.IsResting;

    /// <summary>Where it is drawn in this frame: between the last two physics steps. Cameras that follow it look here.</summary>
    public Vector3 ShownPosition => Link.ShownPosition;

    public Quaternion ShownRotation => Link.ShownRotation;

    internal BodyLink Link { get; }

    /// <summary>All colliders counted to it so far.</summary>
    internal List<Collider> Colliders { get; } = [];

    internal Hinge? Hinge { get; set; }

    /// <summary>The velocity before the last step, which a hit in that step has changed.</summary>
    internal Vector3 VelocityBefore { get; private set; }

    private PhysicsWorld World => Engine.Physics.World;

    /// <summary>A push that acts at once, in newton seconds.</summary>
    public void AddImpulse(Vector3 impulse)
    {
        if (kind == BodyKind.Dynamic)
            SetVelocity(Velocity + impulse / mass);
    }

    /// <summary>A push at a point of the world, which also turns it.</summary>
    public void AddImpulse(Vector3 impulse, Vector3 point)
    {
        if (kind != BodyKind.Dynamic || !IsActive)
            return;
        World.Settle();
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

    /// <summary>Hands the settings to a new rigid body.</summary>
    internal void Equip(RigidBody rigid)
    {
        rigid.AffectedByGravity = useGravity;
        rigid.AllowedMotion = neverTips ? MotionAxes.Linear : MotionAxes.All;
        rigid.EnableCcd = isFast;
        rigid.Friction = friction;
        // What rolls or spins has to come to rest some day.
        rigid.Damping = (0, 0.01f);
        rigid.BeginCollide += Grip.Touched;
        if (kind == BodyKind.Dynamic)
            (rigid.Velocity, rigid.AngularVelocity) = (velocity, angularVelocity);
    }

    internal void BeforeStep()
    {
        var rigid = Link.RigidOrNew;
        if (kind == BodyKind.Kinematic)
        {
            Link.BeginDrive();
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
                grip.Apply(rigid, friction);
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
