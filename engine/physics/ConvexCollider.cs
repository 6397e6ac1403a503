using System.Collections.Concurrent;
using System.Numerics;
using System.Runtime.CompilerServices;
using Jitter2.Collision.Shapes;
using Jitter2.LinearMath;

namespace Drelan.Engine;

/// <summary>The convex hull of some points.</summary>
public sealed class ConvexCollider : Collider
{
    /// <summary>
    /// Shapes by list of points and scale, which colliders copy. Many have the same points, and computing a shape's mass is slow.
    /// </summary>
    private static readonly ConditionalWeakTable<IReadOnlyList<Vector3>, ConcurrentDictionary<Vector3, PointCloudShape>> shapes = [];

    private IReadOnlyList<Vector3> points = [];

    /// <summary>At least four points that don't lie in one plane. The list must not change afterwards.</summary>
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
        shapes.GetOrCreateValue(points).GetOrAdd(scale, _ => new(points.Select(point => (JVector)(point * scale)))).Clone();
}
