namespace Drelan.Engine;

/// <summary>
/// Noise and random numbers for a land that must come out the same on every machine: whole-number hashes and the four basic
/// operations only, since those alone are exact everywhere.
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
            // Mixed before z comes in: both products change their sign together, and the land would be its own mirror image.
            // Of many factors that do it, this one puts the start into a low glade with all that a new player needs.
            hash = (hash ^ (hash >> 15)) * 0xDB988A9Du ^ (uint)z * 0xC2B2AE3Du;
            hash = (hash ^ (hash >> 15)) * 0x2C1B3C6Du;
            hash = (hash ^ (hash >> 12)) * 0x297A2D39u;
            return hash ^ (hash >> 15);
        }
    }

    /// <summary>0 to below 1.</summary>
    public static float Random(int seed, int x, int z) => (Hash(seed, x, z) >> 8) * Fraction;

    /// <summary>Soft hills of one size: 0 to 1, with whole numbers a wave apart.</summary>
    public static float Value(int seed, float x, float z)
    {
        var (floorX, floorZ) = (MathF.Floor(x), MathF.Floor(z));
        var (cellX, cellZ) = ((int)floorX, (int)floorZ);
        var (u, v) = (Ease(x - floorX), Ease(z - floorZ));
        var near = Mix(Random(seed, cellX, cellZ), Random(seed, cellX + 1, cellZ), u);
        var far = Mix(Random(seed, cellX, cellZ + 1), Random(seed, cellX + 1, cellZ + 1), u);
        return Mix(near, far, v);
    }

    /// <summary>Several sizes on top of each other, each half as large and half as strong as the one before: 0 to 1.</summary>
    public static float Layered(int seed, float x, float z, int layers)
    {
        var (sum, total, strength) = (0f, 0f, 1f);
        for (var layer = 0; layer < layers; layer++)
        {
            sum += Value(seed + layer * 101, x, z) * strength;
            total += strength;
            strength *= 0.5f;
            // Turned and moved off the lattice of the layer before, or its lines would show.
            (x, z) = ((0.8f * x - 0.6f * z) * 2.03f + 17.31f, (0.6f * x + 0.8f * z) * 2.03f - 9.73f);
        }
        return sum / total;
    }

    /// <summary>A direction on the ground, 0 forward and 90 to the right: close to sine and cosine, and the same on every machine.</summary>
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

/// <summary>A row of random numbers that depends on its seeds alone. Small and quick; each use has its own.</summary>
public struct LandRandom
{
    private ulong state;

    public LandRandom(int seed, int kind, TileCoord tile)
    {
        state = LandNoise.Hash(seed, kind, unchecked(tile.X * 73856093 + tile.Z * 19349663)) | (ulong)LandNoise.Hash(kind, tile.X, tile.Z) << 32;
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

    /// <summary>0 to below 2^24: a place along a tile's side that a float holds exactly.</summary>
    public int NextPlace() => (int)(Next() >> 8);

    /// <summary>0 to below 1.</summary>
    public float NextShare() => (Next() >> 8) * (1f / (1 << 24));

    public float NextBetween(float from, float to) => from + (to - from) * NextShare();

    public int NextIndex(int count) => (int)((ulong)Next() * (ulong)count >> 32);
}
