using System.Numerics;
using Jitter2.Dynamics;

namespace Drelan.Engine;

/// <summary>Finds which solid colliders touch, from the contacts the simulation keeps.</summary>
internal sealed class CollisionPass(PhysicsWorld world)
{
    private const uint AnyContact = 15;

    public TouchList Touches { get; } = new();

    public void Run()
    {
        foreach (var body in world.Bodies)
            if (IsAwake(body))
                Find(body.Link.RigidOrNew);
        Touches.Compare(static collider => collider.AttachedBody is not { } body || !IsAwake(body));
    }

    /// <summary>Describes a contact as its first collider sees it, or as its second one does.</summary>
    public static Collision Describe(in ColliderPair touch, bool second)
    {
        var (self, other) = second ? (touch.Second, touch.First) : (touch.First, touch.Second);
        if (touch.Contact is not { } contact)
            return new(other, default, default, default);
        ref var data = ref contact.Handle.Data;
        ref var point = ref (data.UsageMask & 1) != 0 ? ref data.Contact0
            : ref (data.UsageMask & 2) != 0 ? ref data.Contact1
            : ref (data.UsageMask & 4) != 0 ? ref data.Contact2
            : ref data.Contact3;
        // The contact's normal points towards its second body.
        var isPushed = Owner(contact, contact.Body2) == self;
        var speed = VelocityOf(self) - VelocityOf(other);
        return new(other, contact.Body1.Position + point.RelativePosition1, isPushed ? point.Normal : -point.Normal, speed);
    }

    private void Find(RigidBody rigid)
    {
        foreach (var contact in rigid.Contacts)
            if ((contact.Handle.Data.UsageMask & AnyContact) != 0 && !IsFoundFromOther(contact, rigid))
                Add(contact);
    }

    /// <summary>Whether the body is dynamic and awake. The contacts of a sleeping body don't change and need no search.</summary>
    private static bool IsAwake(Body body) => body.Kind == BodyKind.Dynamic && body.Link.Rigid is { IsActive: true };

    private static bool IsFoundFromOther(Arbiter contact, RigidBody body) =>
        contact.Body1 != body && contact.Body1 is { MotionType: MotionType.Dynamic, IsActive: true };

    private static Vector3 VelocityOf(Collider collider) => collider.AttachedBody?.VelocityBefore ?? Vector3.Zero;

    private void Add(Arbiter contact)
    {
        if (Owner(contact, contact.Body1) is { } one && Owner(contact, contact.Body2) is { } other)
            Touches.Add(one, other, contact);
    }

    private static Collider? Owner(Arbiter contact, RigidBody rigid)
    {
        if (rigid.Tag is Collider standing)
            return standing;
        ref var key = ref contact.Handle.Data.Key;
        foreach (var shape in rigid.Shapes)
            if (shape.ShapeId == key.Key1 || shape.ShapeId == key.Key2)
                return ((ColliderShape)shape).Owner;
        return null;
    }
}
