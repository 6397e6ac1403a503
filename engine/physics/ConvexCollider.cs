using System.Numerics;
using Jitter2.Collision.Shapes;
using Jitter2.LinearMath;

namespace Drelan.Engine;

/// <summary>The tightest convex shape round some points.</summary>
public sealed class ConvexCollider : Collider
{
    private IReadOnlyList<Vector3> points = [];

    /// <summary>At least four that don't lie in one plane.</summary>
    public IReadOnlyList<Vector3> Points
    {
        get => points;
        set
        {
            points = value;
            Reshape();
        }
    }

    private protected override RigidBodyShape CreateShape(Vector3 scale) =>
        new PointCloudShape(points.Select(point => (JVector)(point * scale)));
}
