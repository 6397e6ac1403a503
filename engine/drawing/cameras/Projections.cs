using System.Numerics;

namespace Drelan.Engine;

/// <summary>Matrices of the left-handed world for row vectors: position * view * projection, depth -1 to 1.</summary>
internal static class Projections
{
    public static Matrix4x4 View(Vector3 eye, Quaternion rotation) =>
        View(eye, Vector3.Transform(Vector3.UnitX, rotation), Vector3.Transform(Vector3.UnitY, rotation),
            Vector3.Transform(Vector3.UnitZ, rotation));

    public static Matrix4x4 View(Vector3 eye, Vector3 right, Vector3 up, Vector3 forward) => new(
        right.X, up.X, forward.X, 0,
        right.Y, up.Y, forward.Y, 0,
        right.Z, up.Z, forward.Z, 0,
        -Vector3.Dot(right, eye), -Vector3.Dot(up, eye), -Vector3.Dot(forward, eye), 1);

    /// <param name="angle">Angle of view from the lower to the upper edge, in degrees.</param>
    public static Matrix4x4 Perspective(float angle, float aspect, float near, float far)
    {
        var scale = 1 / MathF.Tan(angle * Maths.ToRadians / 2);
        return new(
            scale / aspect, 0, 0, 0,
            0, scale, 0, 0,
            0, 0, (far + near) / (far - near), 1,
            0, 0, -2 * far * near / (far - near), 0);
    }

    public static Matrix4x4 Orthographic(float width, float height, float near, float far) => new(
        2 / width, 0, 0, 0,
        0, 2 / height, 0, 0,
        0, 0, 2 / (far - near), 0,
        0, 0, -(far + near) / (far - near), 1);
}
