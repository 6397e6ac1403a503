using System.Numerics;

namespace Drelan.Kesh.Common;

public static partial class DrelanUtils
{
    /// <summary>The nearest point of a line without ends. A line without a direction is its one point.</summary>
    public static Vector3 NearestPointOnLine(this Vector3 fromPoint, Vector3 linePoint, Vector3 lineDirection)
    {
        var direction = Maths.Normal(lineDirection);
        return linePoint + direction * Vector3.Dot(fromPoint - linePoint, direction);
    }

    /// <summary>The nearest point between the two ends.</summary>
    public static Vector3 ProjectPointLine(this Vector3 point, Vector3 lineStart, Vector3 lineEnd)
    {
        var line = lineEnd - lineStart;
        var length = line.Length();
        var direction = length > float.Epsilon ? line / length : line;
        return lineStart + direction * Math.Clamp(Vector3.Dot(point - lineStart, direction), 0, length);
    }

    public static float DistancePointLine(this Vector3 point, Vector3 lineStart, Vector3 lineEnd) =>
        Vector3.Distance(point, ProjectPointLine(point, lineStart, lineEnd));

    /// <summary>The smallest distance to either end and to the line through them, also beyond the ends.</summary>
    public static float DistanceToLineSegment(this Vector3 fromPoint, Vector3 segmentStart, Vector3 segmentEnd) => MathF.Min(
        Vector3.Distance(fromPoint, NearestPointOnLine(fromPoint, segmentStart, segmentEnd - segmentStart)),
        MathF.Min(Vector3.Distance(fromPoint, segmentStart), Vector3.Distance(fromPoint, segmentEnd)));

    public static float Distance(this Transform from, Transform to) => Vector3.Distance(from.Position, to.Position);

    /// <summary>Inside the box or on its faces.</summary>
    public static bool In(this Vector3 target, Vector3 min, Vector3 max) => target.Greater(min) && target.Less(max);

    /// <summary>No coordinate is above the other's.</summary>
    public static bool Less(this Vector3 target, Vector3 other) => target.X <= other.X && target.Y <= other.Y && target.Z <= other.Z;

    /// <summary>No coordinate is below the other's.</summary>
    public static bool Greater(this Vector3 target, Vector3 other) => other.Less(target);

    /// <summary>Any point at that distance from the origin, on its level.</summary>
    public static Vector3 RandomPointOnCircleEdge(float radius)
    {
        var (sine, cosine) = MathF.SinCos(GameEngine.Current.Random.NextSingle() * MathF.Tau);
        return new(cosine * radius, 0, sine * radius);
    }
}
