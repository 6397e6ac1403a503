using System.Numerics;

namespace Drelan.Engine;

/// <summary>
/// A shape that others touch. It belongs to the nearest <see cref="Drelan.Engine.Body"/> on its object or above, and stands
/// still without one. It is on its own object's layer and grows with the object's scale.
/// </summary>
public abstract class Collider : Component
{
    /// <summary>Lets everything through and reports who is inside.</summary>
    public bool IsTrigger { get; set; }

    /// <summary>Of the shape's middle from the object's origin, in the object's space.</summary>
    public Vector3 Offset { get; set; }

    /// <summary>The body it moves with, if any.</summary>
    public Body? Body => SceneObject.GetAbove<Body>();
}

public sealed class BoxCollider : Collider
{
    /// <summary>Whole lengths of the edges.</summary>
    public Vector3 Size { get; set; } = Vector3.One;
}

public sealed class SphereCollider : Collider
{
    public float Radius { get; set; } = 0.5f;
}

/// <summary>An upright cylinder with round caps.</summary>
public sealed class CapsuleCollider : Collider
{
    public float Radius { get; set; } = 0.5f;

    /// <summary>From tip to tip, caps included.</summary>
    public float Height { get; set; } = 2;
}

/// <summary>The tightest convex shape round some points.</summary>
public sealed class ConvexCollider : Collider
{
    public IReadOnlyList<Vector3> Points { get; set; } = [];
}

/// <summary>
/// Ground made of a grid of heights. It starts at the object's origin and extends to the right and forward; the object's
/// rotation and scale don't count.
/// </summary>
public sealed class TerrainCollider : Collider
{
    /// <summary>Metres above the origin, row by row: the sample at column x and row z is number z * <see cref="Columns"/> + x.</summary>
    public float[] Heights { get; private set; } = [];

    public int Columns { get; private set; }

    public int Rows { get; private set; }

    /// <summary>Metres between neighbouring samples.</summary>
    public float Spacing { get; private set; } = 1;

    /// <summary>Takes over a grid. The array stays shared: after writing to it call <see cref="HeightsChanged"/>.</summary>
    public void SetHeights(float[] heights, int columns, int rows, float spacing) =>
        (Heights, Columns, Rows, Spacing) = (heights, columns, rows, spacing);

    /// <summary>Heights in that part of the grid have been written; what lies on it wakes.</summary>
    public void HeightsChanged(int column, int row, int columns, int rows) { }
}
