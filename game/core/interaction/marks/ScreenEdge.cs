using System.Numerics;
using Drelan.Kesh.Mission.GameCamera;

namespace Drelan.Kesh.Mission.TargetMark;

/// <summary>Finds the point on the screen at which a place in the world is marked.</summary>
internal static class ScreenEdge
{
    /// <summary>Distance of the marks from the edge of the screen, in pixels.</summary>
    private const float Inset = 45;

    /// <summary>
    /// Returns the place's own screen position with its depth. If that is out of view, returns the point at the edge in its
    /// direction, with depth 0.
    /// </summary>
    public static Vector3 Place(ICameraManager camera, Vector3 world)
    {
        Vector2 At(float x, float y) => Flat(camera.ViewportToScreenPoint(new(x, y, 0)));

        var (centre, lowerLeft, upperRight) = (At(0.5f, 0.5f), At(0, 0), At(1, 1));
        var (lowerRight, upperLeft) = (At(1, 0), At(0, 1));
        var point = camera.WorldToScreenPoint(world);
        var isBehind = Maths.Angle(camera.GetGameCameraForward(), world - camera.GetGameCameraPosition()) > 90;
        // Behind the camera, the projection swaps left and right.
        var target = isBehind ? new Vector2(upperRight.X - point.X, 0) : Flat(point);
        var (up, right) = (new Vector2(0, Inset), new Vector2(Inset, 0));
        ReadOnlySpan<(Vector2 From, Vector2 To)> edges =
        [
            (lowerLeft + up, lowerRight + up),
            (upperLeft - up, upperRight - up),
            (lowerLeft + right, upperLeft + right),
            (lowerRight - right, upperRight - right),
        ];
        foreach (var (from, to) in edges)
            if (IsCrossing(centre, target, from, to))
                return new(CrossingPoint(centre, target, from, to), 0);
        return new(target, point.Z);
    }

    /// <summary>Whether two line segments cross. Segments that only touch do not count.</summary>
    public static bool IsCrossing(Vector2 p1, Vector2 p2, Vector2 p3, Vector2 p4) =>
        Cross(p4 - p3, p1 - p3) * Cross(p4 - p3, p2 - p3) < 0 && Cross(p2 - p1, p3 - p1) * Cross(p2 - p1, p4 - p1) < 0;

    private static Vector2 CrossingPoint(Vector2 p1, Vector2 p2, Vector2 p3, Vector2 p4) =>
        p1 + (p2 - p1) * (Cross(p3 - p1, p4 - p3) / Cross(p2 - p1, p4 - p3));

    private static float Cross(Vector2 u, Vector2 v) => u.X * v.Y - u.Y * v.X;

    private static Vector2 Flat(Vector3 point) => new(point.X, point.Y);
}
