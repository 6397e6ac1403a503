using System.Numerics;
using Jitter2.Dynamics;
using Jitter2.LinearMath;

namespace Drelan.Engine;

/// <summary>
/// Makes the object move by physics. All colliders on the object and below it belong to the body, down to the next body.
/// </summary>
public sealed class Body : Component
{
    private readonly Action<Transform> noteMove;
    private RigidBody? rigid;
    private ShownPose shown;
    private Drive drive;
    private Grip grip;
    private Vector3 position;
    private Quaternion rotation = Quaternion.Identity;
    private Vector3 velocity;
    private Vector3 angularVelocity;
    private BodyKind kind;
    private float mass = 1;
    private float friction = 0.5f;
    private bool useGravity = true;
    private bool neverTips;
    private bool isFast;
    private bool isStale;
    private bool hasNewShapes;
    private bool isWriting;

    public Body() => noteMove = _ => MarkStale();

    /// <summary>Can be switched at any time. A body that stops being dynamic stops.</summary>
    public BodyKind Kind
    {
        get => kind;
        set
        {
            if (kind == value)
                return;
            Settle();
            kind = value;
            (velocity, angularVelocity) = (Vector3.Zero, Vector3.Zero);
            if (rigid is not null)
                SetKind(rigid);
        }
    }

    public bool IsKinematic
    {
        get => kind == BodyKind.Kinematic;
        set => Kind = value ? BodyKind.Kinematic : BodyKind.Dynamic;
    }

    /// <summary>Kilogrammes.</summary>
    public float Mass
    {
        get => mass;
        set
        {
            if (!(value > 0))
                throw new ArgumentOutOfRangeException(nameof(value), "A body's mass must be above 0.");
            mass = value;
            ShapesChanged();
        }
    }

    /// <summary>
    /// Metres a second. Only a dynamic body can be given one; a kinematic body has the speed at which the game moves it.
    /// </summary>
    public Vector3 Velocity
    {
        get => rigid is null || kind != BodyKind.Dynamic ? velocity : rigid.Velocity;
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
        get => (rigid is null || kind != BodyKind.Dynamic ? angularVelocity : (Vector3)rigid.AngularVelocity) * Maths.ToDegrees;
        set
        {
            if (!Maths.IsFinite(value))
                throw new ArgumentOutOfRangeException(nameof(value), $"A body can't turn at {value}.");
            if (kind != BodyKind.Dynamic)
                return;
            angularVelocity = value * Maths.ToRadians;
            if (rigid is not null)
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
            if (rigid is null)
                return;
            rigid.AffectedByGravity = value;
            // The pull for the next step is worked out already.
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
            if (rigid is not null)
                rigid.AllowedMotion = value ? MotionAxes.Linear : MotionAxes.All;
            ShapesChanged();
        }
    }

    /// <summary>For small fast things: looks for hits along the whole way of a step.</summary>
    public bool IsFast
    {
        get => isFast;
        set
        {
            isFast = value;
            if (rigid is not null)
                rigid.EnableCcd = value;
        }
    }

    /// <summary>0 slides freely, also over rough ground.</summary>
    public float Friction
    {
        get => friction;
        set
        {
            friction = value;
            if (rigid is not null)
                Grip.Set(rigid, value);
        }
    }

    /// <summary>How fast it slows by itself: each second it loses about this many times its speed.</summary>
    public float Damping { get; set; }

    /// <summary>Where it is drawn in this frame: between the last two physics steps. Cameras that follow it look here.</summary>
    public Vector3 ShownPosition
    {
        get
        {
            Settle();
            return shown.Position(Transform.Position, Engine.Clock.BetweenSteps);
        }
    }

    public Quaternion ShownRotation
    {
        get
        {
            Settle();
            return shown.Rotation(Transform.Rotation, Engine.Clock.BetweenSteps);
        }
    }

    /// <summary>All colliders counted to it so far.</summary>
    internal List<Collider> Colliders { get; } = [];

    /// <summary>From the object's origin to the middle of its mass, in the body's space without scale.</summary>
    internal Vector3 Centre { get; private set; }

    internal RigidBody Rigid => rigid ??= CreateRigid();

    /// <summary>The velocity before the last step, which a hit in that step has changed.</summary>
    internal Vector3 VelocityBefore { get; private set; }

    /// <summary>The physics are writing the object's pose, so nobody has to read it back.</summary>
    internal bool IsWriting => isWriting;

    private PhysicsWorld World => Engine.Physics.World;

    /// <summary>A push over the time of one physics step, in newtons.</summary>
    public void AddForce(Vector3 force) => AddImpulse(force * GameClock.PhysicsStep);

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
        Rigid.ApplyImpulse(impulse, point);
    }

    protected override void OnEnabled()
    {
        Transform.Moved += noteMove;
        Transform.Carrier = this;
        World.Add(this);
        MarkStale();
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
        if (rigid is not null)
            World.Solid.Remove(rigid);
        rigid = null;
        (Centre, velocity, angularVelocity) = (default, default, default);
    }

    /// <summary>Its mass has to be spread anew.</summary>
    internal void ShapesChanged()
    {
        hasNewShapes = true;
        MarkStale();
    }

    /// <summary>Brings the physics in line with what the game has written since.</summary>
    internal void Settle()
    {
        if (!isStale)
            return;
        isStale = false;
        if (!IsActive)
            return;
        var body = Rigid;
        if (hasNewShapes)
            SpreadMass(body);
        ReadPose(body);
    }

    internal void BeforeStep()
    {
        var body = Rigid;
        if (kind == BodyKind.Kinematic)
        {
            drive.Begin(body);
            (velocity, angularVelocity) = (body.Velocity, body.AngularVelocity);
        }
        else if (kind == BodyKind.Dynamic)
        {
            if (Damping > 0 && body.IsActive)
                body.Velocity *= MathF.Exp(-Damping * GameClock.PhysicsStep);
            if (neverTips)
                grip.Apply(body, friction);
        }
        VelocityBefore = Velocity;
    }

    internal void AfterStep()
    {
        var body = Rigid;
        if (kind == BodyKind.Dynamic)
            WritePose(body);
        else if (drive.End(body))
            UpdateShapes();
        shown.StepDone(position, rotation);
    }

    /// <summary>From the real place of things below this body to where they are drawn.</summary>
    internal bool IsShownElsewhere(out Matrix4x4 way)
    {
        Settle();
        way = Matrix4x4.Identity;
        if (!shown.IsLate(rotation))
            return false;
        var turn = Quaternion.Normalize(ShownRotation * Quaternion.Conjugate(rotation));
        way = Matrix4x4.CreateTranslation(-position) * Matrix4x4.CreateFromQuaternion(turn) * Matrix4x4.CreateTranslation(ShownPosition);
        return true;
    }

    private void MarkStale()
    {
        if (isStale || isWriting || !IsActive)
            return;
        isStale = true;
        World.Await(this);
    }

    private void SetVelocity(Vector3 value)
    {
        velocity = value;
        if (rigid is not null)
            rigid.Velocity = value;
    }

    private RigidBody CreateRigid()
    {
        (position, rotation) = (Transform.Position, Transform.Rotation);
        shown = new(position, rotation);
        var body = World.Solid.CreateRigidBody();
        body.Tag = this;
        body.Position = position;
        body.Orientation = rotation;
        body.AffectedByGravity = useGravity;
        body.AllowedMotion = neverTips ? MotionAxes.Linear : MotionAxes.All;
        body.EnableCcd = isFast;
        body.Friction = friction;
        body.Damping = (0, 0.005f);
        body.BeginCollide += Grip.Touched;
        SetKind(body);
        if (kind == BodyKind.Dynamic)
            (body.Velocity, body.AngularVelocity) = (velocity, angularVelocity);
        hasNewShapes = true;
        return body;
    }

    private void SetKind(RigidBody body)
    {
        body.MotionType = kind switch
        {
            BodyKind.Dynamic => MotionType.Dynamic,
            BodyKind.Kinematic => MotionType.Kinematic,
            _ => MotionType.Static,
        };
        if (kind != BodyKind.Static)
        {
            (body.Velocity, body.AngularVelocity) = (JVector.Zero, JVector.Zero);
            body.SetActivationState(true);
        }
        drive = new(body);
    }

    private void SpreadMass(RigidBody body)
    {
        hasNewShapes = false;
        var centre = neverTips ? Vector3.Zero : FindCentre(body);
        if (centre != Centre)
        {
            foreach (var shape in body.Shapes)
                ((ColliderShape)shape).Shift(Centre - centre);
            Centre = centre;
            PhysicsWorld.Teleport(body, position + Vector3.Transform(centre, rotation), rotation);
            drive = new(body);
        }
        body.SetMassInertia(mass);
    }

    private Vector3 FindCentre(RigidBody body)
    {
        var (sum, whole) = (Vector3.Zero, 0f);
        foreach (var shape in body.Shapes)
        {
            shape.CalculateMassInertia(out _, out var middle, out var weight);
            sum += ((Vector3)middle + Centre) * weight;
            whole += weight;
        }
        return whole > 0 ? sum / whole : Vector3.Zero;
    }

    private void ReadPose(RigidBody body)
    {
        var (newPosition, newRotation) = (Transform.Position, Transform.Rotation);
        if (newPosition == position && newRotation == rotation)
            return;
        shown.Written(position, newPosition, newRotation, Engine.Clock.InPhysicsStep);
        var stays = newPosition == position && Centre == Vector3.Zero;
        (position, rotation) = (newPosition, newRotation);
        if (kind == BodyKind.Dynamic && !(stays && neverTips) || kind == BodyKind.Static)
        {
            PhysicsWorld.Teleport(body, position + Vector3.Transform(Centre, rotation), rotation);
            return;
        }
        // Keeps its contacts: a walker turns, or the next step carries a kinematic body here.
        body.Data.Position = position + Vector3.Transform(Centre, rotation);
        body.Data.Orientation = rotation;
        UpdateShapes();
    }

    private void WritePose(RigidBody body)
    {
        ref var data = ref body.Data;
        var newRotation = neverTips ? rotation : (Quaternion)data.Orientation;
        var newPosition = (Vector3)data.Position - Vector3.Transform(Centre, newRotation);
        if (newPosition == position && newRotation == rotation)
            return;
        isWriting = true;
        Transform.Position = newPosition;
        if (!neverTips)
            Transform.Rotation = newRotation;
        // Reading it makes sure that the next change is told.
        (position, rotation) = (Transform.Position, Transform.Rotation);
        isWriting = false;
    }

    private void UpdateShapes()
    {
        foreach (var shape in Rigid.Shapes)
            World.Solid.DynamicTree.Update((ColliderShape)shape);
    }
}
