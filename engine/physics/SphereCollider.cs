using System.Numerics;
using Jitter2.Collision.Shapes;

namespace Drelan.Engine;

public sealed class SphereCollider : Collider
{
    private float radius = 0.5f;

    public float Radius
    {
        get => radius;
        set
        {
            radius = value;
            Reshape();
        }
    }

    private protected override RigidBodyShape CreateShape(Vector3 scale)
    {
        scale = Vector3.Abs(scale);
        return new SphereShape(Math.Max(Thinnest, radius * Math.Max(scale.X, Math.Max(scale.Y, scale.Z))));
    }
}
