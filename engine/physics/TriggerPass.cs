using Jitter2.Collision;
using Jitter2.Collision.Shapes;
using Jitter2.DataStructures;

namespace Drelan.Engine;

/// <summary>
/// Finds which colliders are in which triggers. At least one of the two must belong to a body, moving or not. Only colliders that
/// have moved or changed since the last pass are checked, so things at rest cost next to nothing.
/// </summary>
internal sealed class TriggerPass
{
    private readonly PhysicsWorld world;
    private readonly Func<Collider, bool> isQuiet;

    public TriggerPass(PhysicsWorld world)
    {
        this.world = world;
        isQuiet = collider => !world.HasChanged(collider);
    }

    public TouchList Touches { get; } = new();

    public void Run()
    {
        foreach (var body in world.Bodies)
            if (body.Link.HasMoved)
                foreach (var collider in body.Colliders)
                    world.NoteChange(collider);
        foreach (var collider in world.Changed)
            if (collider.Touchable is { } touchable)
                LookAround(touchable);
        Touches.Compare(isQuiet);
        world.ForgetChanges();
    }

    private void LookAround(ITouchable touchable)
    {
        var sink = new Sink(touchable, world, Touches);
        world.Triggers.Query(ref sink, touchable.WorldBoundingBox);
        if (touchable.Owner.IsTrigger)
            world.Solid.DynamicTree.Query(ref sink, touchable.WorldBoundingBox);
    }

    private readonly struct Sink(ITouchable touchable, PhysicsWorld world, TouchList touches) : ISink<IDynamicTreeProxy>
    {
        public void Add(in IDynamicTreeProxy proxy)
        {
            var other = (ITouchable)proxy;
            var (collider, otherCollider) = (touchable.Owner, other.Owner);
            // Two colliders without a body never meet, nor do two colliders of one body.
            if (collider.AttachedBody == otherCollider.AttachedBody || !world.Rules.Touch(collider, otherCollider))
                return;
            var isFoundFromThere = otherCollider.Number < collider.Number && world.HasChanged(otherCollider);
            if (!isFoundFromThere && Overlap(touchable, other))
                touches.Add(collider, otherCollider);
        }

        private static bool Overlap(ITouchable one, ITouchable other)
        {
            if (one is not ColliderShape shape)
                return other is ColliderShape && Overlap(other, one);
            shape.PoseOfBody(out var rotation, out var position);
            return other.Overlaps<RigidBodyShape>(shape, rotation, position);
        }
    }
}
