using System.Numerics;

namespace Drelan.Engine;

/// <summary>How the particles of an emitter are born, fly and end. Pairs are lowest and highest, picked for each particle.</summary>
public sealed record ParticleKind
{
    /// <summary>Born each second while the emitter plays.</summary>
    public float Rate { get; init; } = 10;

    /// <summary>Born at once when it starts.</summary>
    public int Burst { get; init; }

    /// <summary>Seconds after which a playing emitter stops by itself; 0 is never.</summary>
    public float Duration { get; init; }

    public (float Least, float Most) Life { get; init; } = (1, 2);

    /// <summary>Half the width in metres, at birth and at the end.</summary>
    public (float Start, float End) Size { get; init; } = (0.05f, 0.05f);

    public Color Start { get; init; } = Color.White;

    public Color End { get; init; } = Color.White.WithAlpha(0);

    /// <summary>Only adds light, as sparks do; otherwise it covers, as smoke does.</summary>
    public bool Shines { get; init; }

    /// <summary>Multiplies the colour: above 1 it is bright enough to bloom.</summary>
    public float Brightness { get; init; } = 1;

    /// <summary>Half sizes of the box they are born in.</summary>
    public Vector3 Box { get; init; }

    /// <summary>Metres a second, in the emitter's own space.</summary>
    public Vector3 Velocity { get; init; }

    /// <summary>Speed added in any direction.</summary>
    public float Spread { get; init; }

    /// <summary>Metres a second, each second; negative rises.</summary>
    public float Gravity { get; init; }

    /// <summary>How soon the air slows them: after 1/Drag seconds a third of the speed is left.</summary>
    public float Drag { get; init; }

    /// <summary>Metres they wander to the sides.</summary>
    public float Wander { get; init; }
}
