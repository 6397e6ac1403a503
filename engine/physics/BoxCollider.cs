/*
 * Supplies a box to the base collider, which drops the old shape whenever the size is set.
 */
using System.Numerics;
using Jitter2.Collision.Shapes;

namespace Drelan.Engine;

public sealed class BoxCollider : Collider
{
    private Vector3 size = Vector3.One;

    /// <summary>Full lengths of the edges, in the object's space.</summary>
    public Vector3 Size
    {
        get => size;
        set
        {
            size = value;
            Reshape();
        }
    }

    /// <summary>
    /// Mirrored scales count as positive, and a flat size such as (1, 0, 1) still gets a thickness
    /// of 0.001.
    /// </summary>
    private protected override RigidBodyShape CreateShape(Vector3 scale) =>
        new BoxShape(Vector3.Max(Vector3.Abs(size * scale), new(Thinnest)));
}
