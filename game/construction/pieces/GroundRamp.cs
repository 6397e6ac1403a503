namespace Drelan.Kesh.Mission.Building;

/// <summary>
/// Blends the ground into the undersides of buildings: the ground below them follows fully, and each ring of samples around them less. The
/// height of a ring is the mean of its neighbours in the ring before. Where a building stands high above a slope, the ramp becomes longer,
/// so that players can walk up to the building from below.
/// </summary>
internal sealed class GroundRamp
{
    /// <summary>How many rings a ramp on a slope can be longer than others.</summary>
    public const int Extension = 4;

    private readonly int left, front, width;
    private readonly int distance;
    private readonly float climb;
    private readonly float[] heights;

    /// <summary>Ring of each sample: 0 below a building, -1 beyond the last ring.</summary>
    private readonly int[] rings;

    /// <param name="wanted">Returns the height that buildings want at a sample of the land; null without buildings.</param>
    /// <param name="distance">Number of rings around a building on even land.</param>
    /// <param name="climb">Height difference between two samples that players can walk up, in metres.</param>
    public GroundRamp(Func<(int X, int Z), float?> wanted, int distance, float climb, int x, int z, int endX, int endZ)
    {
        // Buildings outside the changed part reach into it with their rings.
        var reach = distance + Extension;
        (this.distance, this.climb, left, front, width) = (distance, climb, x - reach, z - reach, endX - x + 1 + 2 * reach);
        var length = endZ - z + 1 + 2 * reach;
        (heights, rings) = (new float[width * length], new int[width * length]);
        for (var i = 0; i < rings.Length; i++)
            (rings[i], heights[i]) = wanted((left + i % width, front + i / width)) is { } height ? (0, height) : (-1, 0);
        for (var ring = 1; ring <= reach; ring++)
            Grow(ring);
    }

    public float Blend(int x, int z, float natural)
    {
        var at = (z - front) * width + x - left;
        if (rings[at] < 0)
            return natural;
        // If the way up is too long even for the longest ramp, it still ends without a cliff.
        return Math.Max(Ramp(distance), Math.Min(heights[at] - rings[at] * climb, Ramp(distance + Extension)));

        float Ramp(int length) => natural + (heights[at] - natural) * Math.Max(0, length + 1 - rings[at]) / (length + 1);
    }

    private void Grow(int ring)
    {
        for (var i = 0; i < rings.Length; i++)
        {
            if (rings[i] >= 0)
                continue;
            var (sum, count) = (0f, 0);
            var column = i % width;
            Touch(column > 0 ? i - 1 : -1);
            Touch(column < width - 1 ? i + 1 : -1);
            Touch(i - width);
            Touch(i + width);
            if (count > 0)
                (rings[i], heights[i]) = (ring, sum / count);

            void Touch(int other)
            {
                if (other < 0 || other >= rings.Length || rings[other] < 0 || rings[other] >= ring)
                    return;
                sum += heights[other];
                count++;
            }
        }
    }
}
