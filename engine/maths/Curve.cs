namespace Drelan.Engine;

/// <summary>A point of a <see cref="Curve"/>, with the slopes of the curve before and after the point.</summary>
public readonly record struct CurveKey(float Time, float Value, float SlopeIn = 0, float SlopeOut = 0);

/// <summary>A value over time, interpolated between keys. Before the first and after the last key, the value is constant.</summary>
public sealed class Curve
{
    private readonly CurveKey[] keys;

    public Curve(params CurveKey[] keys)
    {
        this.keys = [.. keys.OrderBy(key => key.Time)];
    }

    public float Length => keys.Length == 0 ? 0 : keys[^1].Time;

    /// <summary>Creates a curve of straight lines through the points.</summary>
    public static Curve Linear(params (float Time, float Value)[] points)
    {
        var sorted = points.OrderBy(point => point.Time).ToArray();
        return new([.. sorted.Select((point, i) => new CurveKey(point.Time, point.Value, Slope(sorted, i - 1), Slope(sorted, i)))]);
    }

    public float At(float time)
    {
        if (keys.Length == 0)
            return 0;
        if (time <= keys[0].Time)
            return keys[0].Value;
        if (time >= keys[^1].Time)
            return keys[^1].Value;
        var next = 1;
        while (keys[next].Time < time)
            next++;
        return Between(keys[next - 1], keys[next], time);
    }

    private static float Between(in CurveKey a, in CurveKey b, float time)
    {
        var length = b.Time - a.Time;
        if (length <= 0)
            return b.Value;
        var (t, rise, from, to) = ((time - a.Time) / length, b.Value - a.Value, a.SlopeOut * length, b.SlopeIn * length);
        // On a straight line, everything but the first row is exactly 0: a stat of 1 must not become 0.9999999.
        return a.Value + (time - a.Time) * a.SlopeOut
            + t * t * (3 * rise - 2 * from - to + t * (from + to - 2 * rise));
    }

    private static float Slope((float Time, float Value)[] points, int from) =>
        from < 0 || from + 1 >= points.Length || points[from + 1].Time <= points[from].Time
            ? 0
            : (points[from + 1].Value - points[from].Value) / (points[from + 1].Time - points[from].Time);
}
