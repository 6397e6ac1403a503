using System.Numerics;
using Jitter2.Dynamics;
using Jitter2.LinearMath;

namespace Drelan.Engine;

/// <summary>
/// Keeps a body's object and its rigid body in the simulation at the same pose, whichever of them was moved. The rigid body's
/// position is the centre of mass, which may differ from the object's origin.
/// </summary>
internal sealed class BodyLink(Body body)
{
    /// <summary>How fast things can push a walking character aside, in metres a second.</summary>
    private const float FastestPush = 10;

    private ShownPose shown;
    private KinematicMove move;
    private Vector3 position;
    private Quaternion rotation = Quaternion.Identity;
    private (Vector3, Quaternion) lastPose;
    private bool isStale;
    private bool hasNewShapes;
    private bool hasJumped;

    /// <summary>The rigid body in the simulation. Null until it is first needed, and while the body is disabled.</summary>
    public RigidBody? Rigid { get; private set; }

    public RigidBody RigidOrNew => Rigid ?? Create();

    /// <summary>Offset of the centre of mass from the object's origin, in the body's space without scale.</summary>
    public Vector3 Centre { get; private set; }

    /// <summary>Whether the body slept after the last step and has not been woken since.</summary>
    public bool IsResting { get; set; }

    /// <summary>Whether the pose after the last step differs from the pose after the step before.</summary>
    public bool HasMoved { get; private set; }

    /// <summary>Whether the physics are writing the object's pose at this moment, so that the change need not be read back.</summary>
    public bool IsWriting { get; private set; }

    public Vector3 ShownPosition
    {
        get
        {
            SyncToSimulation();
            return shown.Position(body.Transform.Position, body.Engine.Clock.BetweenSteps);
        }
    }

    public Quaternion ShownRotation
    {
        get
        {
            SyncToSimulation();
            return shown.Rotation(body.Transform.Rotation, body.Engine.Clock.BetweenSteps);
        }
    }

    private PhysicsWorld World => body.Engine.Physics.World;

    public void MarkStale()
    {
        if (isStale || IsWriting || !body.IsActive)
            return;
        isStale = true;
        World.Await(body);
    }

    /// <summary>Asks for the centre of mass and the inertia to be computed again.</summary>
    public void ShapesChanged()
    {
        hasNewShapes = true;
        MarkStale();
    }

    public void KindChanged()
    {
        if (Rigid is not null)
            SetKind(Rigid);
    }

    /// <summary>Copies what the game has changed since the last call to the simulation.</summary>
    public void SyncToSimulation()
    {
        if (!isStale)
            return;
        isStale = false;
        if (!body.IsActive)
            return;
        var rigid = RigidOrNew;
        if (hasNewShapes)
            SpreadMass(rigid);
        ReadPose(rigid);
        if (hasJumped)
            body.Hinge?.Fasten(rigid);
        hasJumped = false;
    }

    /// <summary>Starts to move a kinematic body to the pose that the game has given it.</summary>
    public void BeginKinematicMove() => move.Begin(RigidOrNew);

    public void AfterStep()
    {
        var rigid = RigidOrNew;
        if (body.Kind == BodyKind.Dynamic)
        {
            if (body.NeverTips)
                LimitPush(rigid);
            WritePose(rigid);
        }
        else if (move.End(rigid))
            UpdateShapes(rigid);
        IsResting = !rigid.IsActive;
        HasMoved = (position, rotation) != lastPose;
        lastPose = (position, rotation);
        shown.StepDone(position, rotation);
    }

    /// <param name="way">Matrix from the real pose of everything below this body to the drawn pose.</param>
    public bool IsShownElsewhere(out Matrix4x4 way)
    {
        SyncToSimulation();
        way = Matrix4x4.Identity;
        if (!shown.IsLate(rotation))
            return false;
        var turn = Quaternion.Normalize(ShownRotation * Quaternion.Conjugate(rotation));
        way = Matrix4x4.CreateTranslation(-position) * Matrix4x4.CreateFromQuaternion(turn) * Matrix4x4.CreateTranslation(ShownPosition);
        return true;
    }

    /// <summary>Takes the rigid body out of the simulation.</summary>
    public void Cut()
    {
        if (Rigid is not null)
            World.Solid.Remove(Rigid);
        (Rigid, Centre) = (null, default);
    }

    private RigidBody Create()
    {
        (position, rotation) = (body.Transform.Position, body.Transform.Rotation);
        shown = new(position, rotation);
        var rigid = World.Solid.CreateRigidBody();
        rigid.Tag = body;
        rigid.Position = position;
        rigid.Orientation = rotation;
        SetKind(rigid);
        body.Equip(rigid);
        hasNewShapes = hasJumped = true;
        return Rigid = rigid;
    }

    private void SetKind(RigidBody rigid)
    {
        rigid.MotionType = body.Kind switch
        {
            BodyKind.Dynamic => MotionType.Dynamic,
            BodyKind.Kinematic => MotionType.Kinematic,
            _ => MotionType.Static,
        };
        if (body.Kind != BodyKind.Static)
        {
            (rigid.Velocity, rigid.AngularVelocity) = (JVector.Zero, JVector.Zero);
            rigid.SetActivationState(true);
        }
        IsResting = false;
        move = new(rigid);
    }

    private void SpreadMass(RigidBody rigid)
    {
        hasNewShapes = false;
        var centre = body.NeverTips ? Vector3.Zero : FindCentre(rigid);
        if (centre != Centre)
        {
            foreach (var shape in rigid.Shapes)
                ((ColliderShape)shape).Shift(Centre - centre);
            Centre = centre;
            Jump(rigid);
            move = new(rigid);
        }
        rigid.SetMassInertia(body.Mass);
    }

    private Vector3 FindCentre(RigidBody rigid)
    {
        var (sum, whole) = (Vector3.Zero, 0f);
        foreach (var shape in rigid.Shapes)
        {
            shape.CalculateMassInertia(out _, out var middle, out var weight);
            sum += ((Vector3)middle + Centre) * weight;
            whole += weight;
        }
        return whole > 0 ? sum / whole : Vector3.Zero;
    }

    private void ReadPose(RigidBody rigid)
    {
        var (newPosition, newRotation) = (body.Transform.Position, body.Transform.Rotation);
        if (newPosition == position && newRotation == rotation)
            return;
        PhysicsWorld.Check(newPosition);
        shown.OnPoseSet(position, newPosition, newRotation, body.Engine.Clock.InPhysicsStep);
        var turnsOnly = newPosition == position && body.NeverTips;
        (position, rotation) = (newPosition, newRotation);
        if (body.Kind == BodyKind.Static || body.Kind == BodyKind.Dynamic && !turnsOnly)
        {
            Jump(rigid);
            return;
        }
        // Written directly, so that the body keeps its contacts: a walker only turns, and a kinematic body gets here in the next step.
        rigid.Data.Position = position + Vector3.Transform(Centre, rotation);
        rigid.Data.Orientation = rotation;
        UpdateShapes(rigid);
    }

    private void Jump(RigidBody rigid)
    {
        PhysicsWorld.Teleport(rigid, position + Vector3.Transform(Centre, rotation), rotation);
        hasJumped = true;
        IsResting = false;
    }

    /// <summary>
    /// Lets things that press a walking character from two sides only push him aside. They would hurl him through the walls otherwise.
    /// </summary>
    private void LimitPush(RigidBody rigid)
    {
        var way = (Vector3)rigid.Data.Position - position;
        var longest = (body.VelocityBefore.Length() + FastestPush) * GameClock.PhysicsStep;
        if (way.Length() <= longest)
            return;
        rigid.Data.Position = position + Maths.Shorten(way, longest);
        rigid.Velocity = body.VelocityBefore;
        UpdateShapes(rigid);
    }

    private void WritePose(RigidBody rigid)
    {
        ref var data = ref rigid.Data;
        var newRotation = body.NeverTips ? rotation : (Quaternion)data.Orientation;
        var newPosition = (Vector3)data.Position - Vector3.Transform(Centre, newRotation);
        if (newPosition == position && newRotation == rotation)
            return;
        var transform = body.Transform;
        IsWriting = true;
        transform.Position = newPosition;
        if (!body.NeverTips)
            transform.Rotation = newRotation;
        // Reading the transform also makes it report the next change.
        (position, rotation) = (transform.Position, transform.Rotation);
        IsWriting = false;
    }

    private void UpdateShapes(RigidBody rigid)
    {
        foreach (var shape in rigid.Shapes)
            World.Solid.DynamicTree.Update((ColliderShape)shape);
    }
}
