using System.Collections.Concurrent;
using System.Numerics;
using System.Runtime.CompilerServices;
using Jitter2.Collision.Shapes;
using Jitter2.LinearMath;

namespace Drelan.Engine;

/// <summary>The tightest convex shape round some points.</summary>
public sealed class ConvexCollider : Collider
{
    /// <summary>One for each list of points and scale, to be copied: its mass takes long to work out, and many have the same.</summary>
    private static readonly ConditionalWeakTable<IReadOnlyList<Vector3>, ConcurrentDictionary<Vector3, PointCloudShape>> shapes = [];

    private IReadOnlyList<Vector3> points = [];

    /// <summary>At least four that don't lie in one plane. The list must stay as it is.</summary>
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
