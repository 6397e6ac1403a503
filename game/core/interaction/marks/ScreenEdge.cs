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
        var screen = Flat(camera.ViewportToScreenPoint(Vector3.One));
        var point = camera.WorldToScreenPoint(world);
        var isBehind = Maths.Angle(camera.GetGameCameraForward(), world - camera.GetGameCameraPosition()) > 90;
        // Behind the camera, the projection swaps left and right.
        var target = isBehind ? new Vector2(screen.X - point.X, 0) : Flat(point);
        var centre = screen / 2;
        var way = target - centre;
        var room = (centre - new Vector2(Inset)) / Vector2.Max(Vector2.Abs(way), new(1e-3f));
        var share = MathF.Min(room.X, room.Y);
        return share < 1 ? new(centre + way * share, 0) : new(target, point.Z);
    }

    private static Vector2 Flat(Vector3 point) => new(point.X, point.Y);
}
