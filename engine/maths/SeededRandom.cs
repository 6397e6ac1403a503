using System.Numerics;

namespace Drelan.Engine;

/// <summary>Fast random numbers that are the same for the same seed on every machine. Meant for looks, not for game rules.</summary>
public struct SeededRandom
{
    private uint state;

    public SeededRandom(uint seed)
    {
        state = seed * 747796405u + 2891336453u;
        if (state == 0)
            state = 1;
    }

    /// <summary>Returns a number from 0 to below 1.</summary>
    public float Next()
    {
        state ^= state << 13;
        state ^= state >> 17;
        state ^= state << 5;
        return (state & 0xffffff) / 16777216f;
    }

    public float Between(float from, float to) => from + (to - from) * Next();

    /// <summary>Returns a number between -amount and +amount.</summary>
    public float Spread(float amount) => (Next() * 2 - 1) * amount;

    public int Below(int count) => Math.Min((int)(Next() * count), count - 1);

    /// <summary>Returns a random direction with length 1.</summary>
    public Vector3 Direction()
    {
        var height = Spread(1);
        var (sine, cosine) = MathF.SinCos(Next() * MathF.Tau);
        var radius = MathF.Sqrt(1 - height * height);
        return new(radius * cosine, height, radius * sine);
    }
}
