using System.Numerics;

namespace Drelan.Engine;

/// <summary>A box along the axes of the world.</summary>
/// <param name="Size">Whole lengths of the edges.</param>
public readonly record struct Bounds(Vector3 Centre, Vector3 Size)
{
    /// <summary>Longer by so much along every axis.</summary>
    public Bounds Grown(float by) => this with { Size = Size + new Vector3(by) };

    public bool Contains(Vector3 point)
    {
        var away = Vector3.Abs(point - Centre) * 2;
        return away.X <= Size.X && away.Y <= Size.Y && away.Z <= Size.Z;
    }
}
