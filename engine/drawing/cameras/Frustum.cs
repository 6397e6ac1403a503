using System.Numerics;

namespace Drelan.Engine;

/// <summary>The space that a camera sees, bounded by five planes: there is none at the near end.</summary>
internal readonly struct Frustum
{
    private readonly Vector4 left;
    private readonly Vector4 right;
    private readonly Vector4 bottom;
    private readonly Vector4 top;
    private readonly Vector4 back;

    public Frustum(in Matrix4x4 viewProjection)
    {
        var columns = Matrix4x4.Transpose(viewProjection);
        var (x, y, z, w) = (columns[0], columns[1], columns[2], columns[3]);
        left = Plane(w + x);
        right = Plane(w - x);
        bottom = Plane(w + y);
        top = Plane(w - y);
        back = Plane(w - z);
    }

    /// <summary>Whether any part of a sphere may be visible.</summary>
    public bool Touches(Vector3 centre, float radius)
    {
        var point = new Vector4(centre, 1);
        return Vector4.Dot(left, point) > -radius
            && Vector4.Dot(right, point) > -radius
            && Vector4.Dot(bottom, point) > -radius
            && Vector4.Dot(top, point) > -radius
            && Vector4.Dot(back, point) > -radius;
    }

    /// <summary>Whether the whole sphere is within view.</summary>
    public bool Holds(Vector3 centre, float radius)
    {
        var point = new Vector4(centre, 1);
        return Vector4.Dot(left, point) > radius
            && Vector4.Dot(right, point) > radius
            && Vector4.Dot(bottom, point) > radius
            && Vector4.Dot(top, point) > radius
            && Vector4.Dot(back, point) > radius;
    }

    private static Vector4 Plane(Vector4 plane) => plane / new Vector3(plane.X, plane.Y, plane.Z).Length();
}
