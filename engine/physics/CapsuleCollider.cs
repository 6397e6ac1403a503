using System.Numerics;
using Jitter2.Collision.Shapes;

namespace Drelan.Engine;

/// <summary>An upright cylinder with round caps. For a lying capsule, put the collider on a rotated child object.</summary>
public sealed class CapsuleCollider : Collider
{
    private float radius = 0.5f;
    private float height = 2;

    public float Radius
    {
        get => radius;
        set
        {
            radius = value;
            Reshape();
        }
    }

    /// <summary>Height from tip to tip, caps included.</summary>
    public float Height
    {
        get => height;
        set
        {
            height = value;
            Reshape();
        }
    }

    private protected override RigidBodyShape CreateShape(Vector3 scale)
    {
        scale = Vector3.Abs(scale);
        var scaledRadius = Math.Max(Thinnest, radius * Math.Max(scale.X, scale.Z));
        return new CapsuleShape(scaledRadius, Math.Max(0, height * scale.Y - 2 * scaledRadius));
    }
}
