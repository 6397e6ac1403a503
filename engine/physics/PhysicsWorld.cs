using System.Numerics;
using Jitter2;
using Jitter2.Collision;
using Jitter2.Collision.Shapes;
using Jitter2.Dynamics;

namespace Drelan.Engine;

/// <summary>The simulated bodies of a game, its triggers, and the list of objects that have to be placed again.</summary>
internal sealed class PhysicsWorld : IDisposable
{
    private readonly GameEngine engine;
    private readonly List<Collider> staleColliders = [];
    private readonly List<Body> staleBodies = [];
    private readonly List<Collider> below = [];
    private uint lastNumber;
    private uint pass = 1;

    public PhysicsWorld(GameEngine engine)
    {
        this.engine = engine;
        Solid = new World
        {
            // With one substep, towers of boxes fall over, whatever the number of iterations.
            SubstepCount = 2,
            SolverIterations = (4, 2),
            SolveMode = SolveMode.Deterministic,
            BroadPhaseFilter = new ContactFilter(Rules),
            NarrowPhaseFilter = new SeamFilter(),
        };
        Solid.DynamicTree.Filter = CanMeet;
    }

    public World Solid { get; }

    /// <summary>The triggers. They are no part of the simulation and stand in a tree of their own.</summary>
    public DynamicTree Triggers { get; } = new(static (_, _) => false);

    public LayerRules Rules { get; } = new();

    public List<Body> Bodies { get; } = [];

    /// <summary>Colliders that were placed, moved or changed since the last trigger pass.</summary>
    public List<Collider> Changed { get; } = [];

    public uint NextNumber() => ++lastNumber;

    public void Add(Body body)
    {
        Bodies.Add(body);
        // Colliders that were placed before their body existed have to be attached to it.
        body.SceneObject.CollectBelow(below);
        foreach (var collider in below)
            collider.MarkStale();
        below.Clear();
    }

    public void Remove(Body body) => Bodies.Remove(body);

    public void Await(Collider collider) => staleColliders.Add(collider);

    public void Await(Body body) => staleBodies.Add(body);

    public bool HasChanged(Collider collider) => collider.ChangedIn == pass;

    public void NoteChange(Collider collider)
    {
        if (HasChanged(collider))
            return;
        collider.ChangedIn = pass;
        Changed.Add(collider);
    }

    public void ForgetChanges()
    {
        Changed.Clear();
        pass++;
    }

    public void SetTouching(int layer, int other, bool touching)
    {
        Rules[layer, other] = touching;
        foreach (var body in Bodies)
            foreach (var collider in body.Colliders)
                NoteChange(collider);
    }

    /// <summary>Brings the simulation in line with everything that the game has moved or changed.</summary>
    public void SyncToSimulation()
    {
        for (var i = 0; i < staleColliders.Count; i++)
            SyncToSimulation(staleColliders[i], static collider => ((Collider)collider).SyncToSimulation());
        staleColliders.Clear();
        for (var i = 0; i < staleBodies.Count; i++)
            SyncToSimulation(staleBodies[i], static body => ((Body)body).Link.SyncToSimulation());
        staleBodies.Clear();
    }

    public void Step(float seconds)
    {
        SyncToSimulation();
        for (var i = 0; i < Bodies.Count; i++)
            Bodies[i].BeforeStep();
        Solid.Step(seconds, multiThread: false);
        for (var i = 0; i < Bodies.Count; i++)
            Bodies[i].Link.AfterStep();
        SyncToSimulation();
    }

    /// <summary>Creates a static rigid body for a collider that has no body.</summary>
    public RigidBody CreateStaticBody(Collider collider, Vector3 position, Quaternion rotation)
    {
        var stand = Solid.CreateRigidBody();
        stand.MotionType = MotionType.Static;
        stand.Tag = collider;
        stand.Friction = WalkerFriction.Ground;
        stand.Position = position;
        stand.Orientation = rotation;
        return stand;
    }

    /// <summary>Moves a rigid body at once. Its contacts are forgotten, and whatever lay on it wakes up.</summary>
    public static void Teleport(RigidBody body, Vector3 position, Quaternion rotation)
    {
        if (position == (Vector3)body.Data.Position)
        {
            body.Orientation = rotation;
            return;
        }
        body.Data.Orientation = rotation;
        body.Position = position;
    }

    /// <summary>Throws if a position is not finite, as one such body would spoil the simulation for all others.</summary>
    public static void Check(Vector3 position)
    {
        if (!Maths.IsFinite(position))
            throw new InvalidOperationException($"Nothing can be placed at {position} in the physical world.");
    }

    public void Dispose() => Solid.Dispose();

    private void SyncToSimulation(Component component, Action<Component> settle)
    {
        try
        {
            settle(component);
        }
        catch (Exception exception)
        {
            engine.Log.Fault(component, exception);
        }
    }

    private static bool CanMeet(IDynamicTreeProxy one, IDynamicTreeProxy other)
    {
        var (body, otherBody) = ((one as RigidBodyShape)?.RigidBody, (other as RigidBodyShape)?.RigidBody);
        return body != otherBody && (Moves(body) || Moves(otherBody));
    }

    private static bool Moves(RigidBody? body) => body is not null && body.Data.MotionType != MotionType.Static;
}
