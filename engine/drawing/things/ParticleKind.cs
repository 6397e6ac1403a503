using System.Numerics;

namespace Drelan.Engine;

/// <summary>
/// How the particles of an emitter start, move and end. Each lives for a random time between the two values of
/// <see cref="Life"/>, in seconds.
/// </summary>
public sealed record ParticleKind
{
    /// <summary>Particles emitted each second.</summary>
    public float Rate { get; init; } = 10;

    /// <summary>Particles emitted at once at the start.</summary>
    public int Burst { get; init; }

    /// <summary>Seconds after which a playing emitter stops by itself, or 0 for never.</summary>
    public float Duration { get; init; }

    public (float Least, float Most) Life { get; init; } = (1, 2);

    /// <summary>Half the width of a particle in metres, at its start and at its end.</summary>
    public (float Start, float End) Size { get; init; } = (0.05f, 0.05f);

    public Color Start { get; init; } = Color.White;

    public Color End { get; init; } = Color.White.WithAlpha(0);

    /// <summary>Whether particles only add light, as sparks do. Otherwise they cover what is behind, as smoke does.</summary>
    public bool Shines { get; init; }

    /// <summary>Factor for the colour of particles that shine. Above 1, they are bright enough to bloom.</summary>
    public float Brightness { get; init; } = 1;

    /// <summary>Half the size of the box in which particles start, in metres.</summary>
    public Vector3 Box { get; init; }

    /// <summary>Velocity at the start in metres a second, in the emitter's own space.</summary>
    public Vector3 Velocity { get; init; }

    /// <summary>Highest speed that is added in a random direction, in metres a second.</summary>
    public float Spread { get; init; }

    /// <summary>Acceleration downwards in metres per second squared. With a negative value, particles rise.</summary>
    public float Gravity { get; init; }

    /// <summary>How soon the air slows particles: after 1/Drag seconds, a third of the speed is left.</summary>
    public float Drag { get; init; }

    /// <summary>How far particles wander to the sides, in metres.</summary>
    public float Wander { get; init; }
}
