namespace Drelan.Engine;

/// <summary>Makes a texture of the noise on the ground, for turf.glsl. It repeats without a seam.</summary>
internal static class GroundGrain
{
    /// <summary>Metres of ground along each side of the texture.</summary>
    public const int Size = 16;

    private const int Pixels = 512;

    /// <summary>Number of waves along each side of the texture: broad, middle and fine.</summary>
    private static readonly int[] waves = [13, 47, 256];

    public static Texture Make()
    {
        var pixels = new byte[Pixels * Pixels * 4];
        for (var part = 0; part < waves.Length; part++)
            Paint(pixels.AsSpan(part), waves[part], new SeededRandom((uint)part + 1));
        return new(Pixels, Pixels, pixels, repeats: true, shrinks: true);
    }

    private static void Paint(Span<byte> pixels, int count, SeededRandom random)
    {
        var heights = new float[count * count];
        foreach (ref var height in heights.AsSpan())
            height = random.Next() * 255;
        for (var y = 0; y < Pixels; y++)
        {
            var (upper, lower, down) = Between(y, count);
            for (var x = 0; x < Pixels; x++)
            {
                var (left, right, aside) = Between(x, count);
                var above = Maths.Lerp(heights[upper * count + left], heights[upper * count + right], aside);
                var below = Maths.Lerp(heights[lower * count + left], heights[lower * count + right], aside);
                pixels[(y * Pixels + x) * 4] = (byte)Maths.Lerp(above, below, down);
            }
        }
    }

    private static (int From, int To, float Share) Between(int pixel, int count)
    {
        var place = (float)pixel * count / Pixels;
        var share = place - (int)place;
        return ((int)place, ((int)place + 1) % count, share * share * (3 - 2 * share));
    }
}
