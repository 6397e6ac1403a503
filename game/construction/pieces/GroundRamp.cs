namespace Drelan.Kesh.Mission.Building;

/// <summary>
/// Blends the ground into the undersides of buildings: the ground below them follows fully, and each ring of samples around them less. The
/// height of a ring is the mean of its neighbours in the ring before.
/// </summary>
internal sealed class GroundRamp
{
    private readonly int left, front, width;
    private readonly int distance;
    private readonly float[] heights;

    /// <summary>Ring of each sample: 0 below a building, -1 beyond the last ring.</summary>
    private readonly int[] rings;

    /// <param name="undersides">The heights that buildings want, by sample of the land.</param>
    /// <param name="distance">Number of rings around a building.</param>
    public GroundRamp(IReadOnlyDictionary<(int X, int Z), List<float>> undersides, int distance, int x, int z, int endX, int endZ)
    {
        // Buildings outside the changed part reach into it with their rings.
        (this.distance, left, front, width) = (distance, x - distance, z - distance, endX - x + 1 + 2 * distance);
        var length = endZ - z + 1 + 2 * distance;
        (heights, rings) = (new float[width * length], new int[width * length]);
        for (var i = 0; i < rings.Length; i++)
            (rings[i], heights[i]) = undersides.TryGetValue((left + i % width, front + i / width), out var wanted)
                ? (0, wanted.Min())
                : (-1, 0);
        for (var ring = 1; ring <= distance; ring++)
            Grow(ring);
    }

    public float Blend(int x, int z, float natural)
    {
        var at = (z - front) * width + x - left;
        return rings[at] < 0 ? natural : natural + (heights[at] - natural) * (distance + 1 - rings[at]) / (distance + 1);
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
