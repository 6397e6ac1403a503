namespace Drelan.Engine;

/// <summary>
/// Noise and random numbers for the land, which must be the same on every machine. Only integer hashes and the four basic operations are
/// used, as other functions on floats may give different results elsewhere.
/// </summary>
public static class LandNoise
{
    private const float Fraction = 1f / (1 << 24);

    /// <summary>Mixes whole numbers into one that looks random.</summary>
    public static uint Hash(int seed, int x, int z)
    {
        unchecked
        {
            var hash = (uint)seed * 0x9E3779B1u ^ (uint)x * 0x85EBCA77u;
            // Mix before z is added: both products change their sign together, so the land would be its own mirror image otherwise. Many
            // factors would do; this one puts the start into a low glade with all that a new player needs.
            hash = (hash ^ (hash >> 15)) * 0xDB988A9Du ^ (uint)z * 0xC2B2AE3Du;
            hash = (hash ^ (hash >> 15)) * 0x2C1B3C6Du;
            hash = (hash ^ (hash >> 12)) * 0x297A2D39u;
            return hash ^ (hash >> 15);
        }
    }

    /// <summary>Returns a random number from 0 to below 1 for a place.</summary>
    public static float Random(int seed, int x, int z) => (Hash(seed, x, z) >> 8) * Fraction;

    /// <summary>Returns smooth noise from 0 to 1, with a new random value at each whole number.</summary>
    public static float Value(int seed, float x, float z)
    {
        var (floorX, floorZ) = (MathF.Floor(x), MathF.Floor(z));
        var (cellX, cellZ) = ((int)floorX, (int)floorZ);
        var (u, v) = (Ease(x - floorX), Ease(z - floorZ));
        var near = Mix(Random(seed, cellX, cellZ), Random(seed, cellX + 1, cellZ), u);
        var far = Mix(Random(seed, cellX, cellZ + 1), Random(seed, cellX + 1, cellZ + 1), u);
        return Mix(near, far, v);
    }

    /// <summary>Sums several layers of noise to a value from 0 to 1. Each layer has half the size and strength of the one before.</summary>
    public static float Layered(int seed, float x, float z, int layers)
    {
        var (sum, total, strength) = (0f, 0f, 1f);
        for (var layer = 0; layer < layers; layer++)
        {
            sum += Value(seed + layer * 101, x, z) * strength;
            total += strength;
            strength *= 0.5f;
            // Rotate and shift each layer, as lines would show where the lattices of all layers coincide.
            (x, z) = ((0.8f * x - 0.6f * z) * 2.03f + 17.31f, (0.6f * x + 0.8f * z) * 2.03f - 9.73f);
        }
        return sum / total;
    }

    /// <summary>
    /// Returns a direction on the ground for an angle: 0 is forward, 90 is right. Close to sine and cosine, but the same on every machine.
    /// </summary>
    public static System.Numerics.Vector2 Direction(float degrees)
    {
        var turn = degrees / 360 - MathF.Floor(degrees / 360);
        return new(Wave(turn), Wave(turn + 0.25f));

        static float Wave(float turn)
        {
            turn -= MathF.Floor(turn);
            var (half, sign) = turn < 0.5f ? (turn * 2, 1) : (turn * 2 - 1, -1);
            var hill = half * (1 - half);
            return sign * 16 * hill / (5 - 4 * hill);
        }
    }

    public static float Mix(float from, float to, float weight) => from + (to - from) * weight;

    private static float Ease(float t) => t * t * (3 - 2 * t);
}

/// <summary>A sequence of random numbers that depends only on its seeds. Small and fast, so each use creates its own.</summary>
public struct LandRandom
{
    private ulong state;

    public LandRandom(int seed, int kind, TileCoord tile)
    {
        state = LandNoise.Hash(seed, kind, unchecked(tile.X * 73856093 + tile.Z * 19349663))
            | (ulong)LandNoise.Hash(kind, tile.X, tile.Z) << 32;
        Next();
    }

    public uint Next()
    {
        unchecked
        {
            state += 0x9E3779B97F4A7C15;
            var mixed = (state ^ (state >> 30)) * 0xBF58476D1CE4E5B9;
            mixed = (mixed ^ (mixed >> 27)) * 0x94D049BB133111EB;
            return (uint)((mixed ^ (mixed >> 31)) >> 32);
        }
    }

    /// <summary>Returns a place along a tile's side, from 0 to below 2^24, which a float holds exactly.</summary>
    public int NextPlace() => (int)(Next() >> 8);

    /// <summary>Returns a number from 0 to below 1.</summary>
    public float NextShare() => (Next() >> 8) * (1f / (1 << 24));

    public float NextBetween(float from, float to) => from + (to - from) * NextShare();

    public int NextIndex(int count) => (int)((ulong)Next() * (ulong)count >> 32);
}
