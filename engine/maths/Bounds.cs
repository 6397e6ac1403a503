using System.Numerics;

namespace Drelan.Engine;

/// <summary>A box whose edges are parallel to the axes of the world.</summary>
/// <param name="Size">Whole lengths of the edges.</param>
public readonly record struct Bounds(Vector3 Centre, Vector3 Size)
{
    /// <summary>Returns a box with the same centre whose edges are longer by this much.</summary>
    public Bounds Grown(float by) => this with { Size = Size + new Vector3(by) };

    public bool Contains(Vector3 point)
    {
        var away = Vector3.Abs(point - Centre) * 2;
        return away.X <= Size.X && away.Y <= Size.Y && away.Z <= Size.Z;
    }
}
