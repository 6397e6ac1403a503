using System.Numerics;
using Jitter2.Collision;
using Jitter2.Collision.Shapes;
using Jitter2.LinearMath;

namespace Drelan.Engine;

/// <summary>
/// The physical world of a game. All queries see the current poses, take a mask of layers and leave out triggers unless asked for
/// them. No query allocates memory.
/// </summary>
public sealed class Physics : EngineModule
{
    public const int AllLayers = -1;

    private readonly TriggerPass triggers;
    private readonly CollisionPass collisions;
    private readonly TouchReports reports;

    public Physics(GameEngine engine) : base(engine)
    {
        World = new(engine);
        triggers = new(World);
        collisions = new(World);
        reports = new(engine.Objects);
    }

    /// <summary>Acceleration in metres per second squared.</summary>
    public Vector3 Gravity
    {
        get => World.Solid.Gravity;
        set => World.Solid.Gravity = value;
    }

    internal PhysicsWorld World { get; }

    /// <summary>Sets whether colliders of two layers collide and set off each other's triggers. All layers do at first.</summary>
    public void SetTouching(int layer, int other, bool touching) => World.SetTouching(layer, other, touching);

    /// <summary>Finds the nearest collider that a ray hits. Colliders that contain the origin don't count.</summary>
    public bool Raycast(Vector3 origin, Vector3 direction, out RayHit hit, float distance = float.PositiveInfinity, int mask = AllLayers,
        bool triggers = false)
    {
        var sink = new RaySink(origin, Maths.Normal(direction), distance, new(mask, triggers), null);
        Cast(ref sink, origin, direction, triggers);
        hit = sink.Nearest;
        return hit.Collider is not null;
    }

    /// <summary>Fills the list with all colliders that a ray hits, nearest first. Returns their number.</summary>
    public int RaycastAll(Vector3 origin, Vector3 direction, List<RayHit> hits, float distance = float.PositiveInfinity,
        int mask = AllLayers, bool triggers = false)
    {
        hits.Clear();
        var sink = new RaySink(origin, Maths.Normal(direction), distance, new(mask, triggers), hits);
        Cast(ref sink, origin, direction, triggers);
        hits.Sort(static (a, b) => a.Distance != b.Distance
            ? a.Distance.CompareTo(b.Distance)
            : a.Collider.Number.CompareTo(b.Collider.Number));
        return hits.Count;
    }

    /// <summary>Casts a ray against one collider only.</summary>
    public bool Raycast(Collider collider, Vector3 origin, Vector3 direction, out RayHit hit, float distance = float.PositiveInfinity)
    {
        World.SyncToSimulation();
        hit = default;
        direction = Maths.Normal(direction);
        return direction != Vector3.Zero && collider.Touchable is { } touchable
            && new RaySink(origin, direction, distance, default, null).TryHit(touchable, out hit);
    }

    /// <summary>Fills the list with all colliders that overlap a sphere. Returns their number.</summary>
    public int OverlapSphere(Vector3 centre, float radius, List<Collider> found, int mask = AllLayers, bool triggers = false) =>
        Overlap(SupportPrimitives.CreateSphere(radius), centre, Quaternion.Identity, found, new(mask, triggers));

    /// <summary>Fills the list with all colliders that overlap a box. Returns their number.</summary>
    /// <param name="size">Full lengths of the edges.</param>
    public int OverlapBox(
        Vector3 centre, Vector3 size, Quaternion rotation, List<Collider> found, int mask = AllLayers, bool triggers = false) =>
        Overlap(SupportPrimitives.CreateBox(size / 2), centre, rotation, found, new(mask, triggers));

    /// <summary>Finds the first collider that a moving box meets. Colliders that the box touches from the start don't count.</summary>
    /// <param name="size">Full lengths of the edges.</param>
    public bool SweepBox(Vector3 centre, Vector3 size, Quaternion rotation, Vector3 direction, out RayHit hit, float distance,
        int mask = AllLayers, bool triggers = false)
    {
        World.SyncToSimulation();
        var box = SupportPrimitives.CreateBox(size / 2);
        JVector sweep = Maths.Normal(direction) * distance;
        JQuaternion turn = Maths.OrIdentity(rotation);
        ShapeHelper.CalculateBoundingBox(box, turn, centre, out var room);
        room = JBoundingBox.CreateMerged(room, new(room.Min + sweep, room.Max + sweep));
        var sink = new SweepSink(box, turn, centre, sweep, new(mask, triggers));
        World.Solid.DynamicTree.Query(ref sink, room);
        if (triggers)
            World.Triggers.Query(ref sink, room);
        hit = sink.Nearest;
        return hit.Collider is not null;
    }

    /// <summary>Whether two colliders overlap when their objects are at the given poses.</summary>
    /// <param name="direction">Direction of the shortest way out for the first collider.</param>
    /// <param name="depth">Length of that way, in metres.</param>
    public bool Penetration(
        Collider collider, Vector3 position, Quaternion rotation,
        Collider other, Vector3 otherPosition, Quaternion otherRotation,
        out Vector3 direction, out float depth)
    {
        (direction, depth) = (default, 0);
        if (collider is TerrainCollider)
        {
            var touches = other is not TerrainCollider
                && Penetration(other, otherPosition, otherRotation, collider, position, rotation, out direction, out depth);
            direction = -direction;
            return touches;
        }
        var (shape, turn, middle) = Posed(collider, position, rotation);
        if (other is TerrainCollider ground)
            return HeightTile.FindDepth(ground.CreateGrid(otherPosition), shape, turn, middle, out direction, out depth);
        var (otherShape, otherTurn, otherMiddle) = Posed(other, otherPosition, otherRotation);
        var overlap = NarrowPhase.MprEpa(shape, otherShape, turn, otherTurn, middle, otherMiddle, out _, out _, out var normal, out depth);
        direction = -normal;
        return overlap;
    }

    public override void StepPhysics(float seconds)
    {
        World.Step(seconds);
        triggers.Run();
        collisions.Run();
        reports.TellWaiting();
        reports.Tell(triggers.Touches, Hooks.TriggerLeft, Hooks.TriggerEntered, Hooks.TriggerStayed);
        reports.Tell(collisions.Touches, Hooks.CollisionLeft, Hooks.CollisionEntered);
    }

    public override void Dispose()
    {
        World.Dispose();
        base.Dispose();
    }

    private static (RigidBodyShape Shape, Quaternion Rotation, Vector3 Middle) Posed(
        Collider collider, Vector3 position, Quaternion rotation)
    {
        rotation = Maths.OrIdentity(rotation);
        return (collider.ShapeAnywhere(), rotation, position + Vector3.Transform(collider.Offset * collider.Transform.Scale, rotation));
    }

    private void Cast(ref RaySink sink, Vector3 origin, Vector3 direction, bool triggersToo)
    {
        World.SyncToSimulation();
        direction = Maths.Normal(direction);
        if (direction == Vector3.Zero)
            return;
        World.Solid.DynamicTree.Query(ref sink, origin, direction);
        if (triggersToo)
            World.Triggers.Query(ref sink, origin, direction);
    }

    private int Overlap<T>(T shape, Vector3 position, Quaternion rotation, List<Collider> found, Wanted wanted) where T : ISupportMappable
    {
        World.SyncToSimulation();
        found.Clear();
        JQuaternion turn = Maths.OrIdentity(rotation);
        ShapeHelper.CalculateBoundingBox(shape, turn, position, out var box);
        var sink = new OverlapSink<T>(shape, turn, position, wanted, found);
        World.Solid.DynamicTree.Query(ref sink, box);
        if (wanted.Triggers)
            World.Triggers.Query(ref sink, box);
        // Sorted, as the order within the tree depends on how the tree has grown.
        found.Sort(static (a, b) => a.Number.CompareTo(b.Number));
        return found.Count;
    }
}
