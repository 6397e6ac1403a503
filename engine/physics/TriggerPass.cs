using Jitter2.Collision;
using Jitter2.Collision.Shapes;
using Jitter2.DataStructures;

namespace Drelan.Engine;

/// <summary>
/// Finds who is in which trigger. At least one of the two has to belong to a body; whether it moves or rests makes no
/// difference.
/// </summary>
internal sealed class TriggerPass(PhysicsWorld world)
{
    public TouchList Touches { get; } = new();

    public void Run()
    {
        Touches.Begin();
        foreach (var body in world.Bodies)
            foreach (var collider in body.Colliders)
                if (collider.Shape is { } shape)
                    Find(collider, shape);
        Touches.Compare();
    }

    private void Find(Collider collider, ColliderShape shape)
    {
        var sink = new Sink(collider, shape, world.Rules, Touches);
        world.Triggers.Query(ref sink, shape.WorldBoundingBox);
        if (collider.IsTrigger)
            world.Solid.DynamicTree.Query(ref sink, shape.WorldBoundingBox);
    }

    private readonly struct Sink(Collider collider, ColliderShape shape, LayerRules rules, TouchList touches) : ISink<IDynamicTreeProxy>
    {
        public void Add(in IDynamicTreeProxy proxy)
        {
            var other = ((ITouchable)proxy).Owner;
            if (other.Home is { } home && (home == collider.Home || IsFoundFromThere(other)) || !rules.Touch(collider, other))
                return;
            shape.PoseOfBody(out var rotation, out var position);
            if (((ITouchable)proxy).Overlaps<RigidBodyShape>(shape, rotation, position))
                touches.Add(collider, other);
        }

        /// <summary>Where both belong to bodies, one of them alone looks for the other.</summary>
        private bool IsFoundFromThere(Collider other) =>
            collider.IsTrigger && (!other.IsTrigger || other.Number < collider.Number);
    }
}
