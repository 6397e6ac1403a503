using System.Numerics;

namespace Drelan.Kesh.Common;

public static partial class DrelanUtils
{
    /// <summary>Returns the nearest point on an infinite line. If the direction is zero, this is <paramref name="linePoint"/>.</summary>
    public static Vector3 NearestPointOnLine(this Vector3 fromPoint, Vector3 linePoint, Vector3 lineDirection)
    {
        var direction = Maths.Normal(lineDirection);
        return linePoint + direction * Vector3.Dot(fromPoint - linePoint, direction);
    }

    /// <summary>Returns the nearest point on a line segment.</summary>
    public static Vector3 ProjectPointLine(this Vector3 point, Vector3 lineStart, Vector3 lineEnd)
    {
        var line = lineEnd - lineStart;
        var length = line.Length();
        var direction = length > float.Epsilon ? line / length : line;
        return lineStart + direction * Math.Clamp(Vector3.Dot(point - lineStart, direction), 0, length);
    }

    public static float DistancePointLine(this Vector3 point, Vector3 lineStart, Vector3 lineEnd) =>
        Vector3.Distance(point, ProjectPointLine(point, lineStart, lineEnd));

    /// <summary>
    /// Returns the distance to the infinite line through both points. Unlike the name says, this is not limited to the segment.
    /// </summary>
    public static float DistanceToLineSegment(this Vector3 fromPoint, Vector3 segmentStart, Vector3 segmentEnd) => MathF.Min(
        Vector3.Distance(fromPoint, NearestPointOnLine(fromPoint, segmentStart, segmentEnd - segmentStart)),
        MathF.Min(Vector3.Distance(fromPoint, segmentStart), Vector3.Distance(fromPoint, segmentEnd)));

    public static float Distance(this Transform from, Transform to) => Vector3.Distance(from.Position, to.Position);

    /// <summary>Whether the point is inside the box or on its faces.</summary>
    public static bool In(this Vector3 target, Vector3 min, Vector3 max) => target.Greater(min) && target.Less(max);

    /// <summary>Whether no coordinate is greater than the other vector's.</summary>
    public static bool Less(this Vector3 target, Vector3 other) => target.X <= other.X && target.Y <= other.Y && target.Z <= other.Z;

    /// <summary>Whether no coordinate is less than the other vector's.</summary>
    public static bool Greater(this Vector3 target, Vector3 other) => other.Less(target);

    /// <summary>Returns a random point on a horizontal circle around the origin.</summary>
    public static Vector3 RandomPointOnCircleEdge(float radius)
    {
        var (sine, cosine) = MathF.SinCos(GameEngine.Current.Random.NextSingle() * MathF.Tau);
        return new(cosine * radius, 0, sine * radius);
    }
}
