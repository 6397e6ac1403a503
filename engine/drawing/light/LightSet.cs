using System.Numerics;

namespace Drelan.Engine;

/// <summary>
/// All that makes the light of an hour or of a world. Colours are linear and may be brighter than 1. Any two sets can be blended.
/// </summary>
public readonly record struct LightSet
{
    public LightSet() { }

    /// <summary>Direction towards the sun or moon, of length 1.</summary>
    public Vector3 SunDirection { get; init; } = Vector3.UnitY;

    public Vector3 Sun { get; init; }

    /// <summary>Light from above.</summary>
    public Vector3 Sky { get; init; }

    /// <summary>Light from below.</summary>
    public Vector3 Ground { get; init; }

    public Vector3 Fog { get; init; }

    public Vector3 FogAtSun { get; init; }

    public Vector3 Zenith { get; init; }

    public Vector3 Horizon { get; init; }

    public Vector3 Cloud { get; init; }

    /// <summary>
    /// The fog's strength near the ground, how fast it thins with height, the height from which that counts, and its strength by distance.
    /// </summary>
    public Vector4 FogShape { get; init; }

    public float Stars { get; init; }

    /// <summary>Size of the sun or moon from edge to edge, in degrees.</summary>
    public float DiscSize { get; init; } = 3;

    public float MoreClouds { get; init; }

    /// <summary>How much is seen of the sun or moon and of the glow around it, from 0 to 1.</summary>
    public float Glow { get; init; } = 1;

    /// <summary>What stands in the sky: 0 is the sun, 1 the moon.</summary>
    public float Moon { get; init; }

    /// <summary>Brightness of fires and windows relative to the daylight.</summary>
    public float Fires { get; init; } = 2.2f;

    public Grading Grading { get; init; } = new();

    /// <param name="azimuth">Degrees from forward (+z) towards the right.</param>
    /// <param name="height">Degrees above the horizon.</param>
    public static Vector3 Direction(float azimuth, float height) =>
        Vector3.Transform(Vector3.UnitZ, Maths.Euler(-height, azimuth, 0));

    /// <summary>Returns a colour in linear light, multiplied by a strength. The given colour is that of a colour picker (sRGB).</summary>
    public static Vector3 Linear(string hex, float strength = 1)
    {
        var colour = Color.Hex(hex);
        return new Vector3(MathF.Pow(colour.R, 2.2f), MathF.Pow(colour.G, 2.2f), MathF.Pow(colour.B, 2.2f)) * strength;
    }

    public static LightSet Blend(in LightSet from, in LightSet to, float weight) => weight <= 0 ? from : weight >= 1 ? to : new()
    {
        SunDirection = Between(from.SunDirection, to.SunDirection, weight),
        Sun = Vector3.Lerp(from.Sun, to.Sun, weight),
        Sky = Vector3.Lerp(from.Sky, to.Sky, weight),
        Ground = Vector3.Lerp(from.Ground, to.Ground, weight),
        Fog = Vector3.Lerp(from.Fog, to.Fog, weight),
        FogAtSun = Vector3.Lerp(from.FogAtSun, to.FogAtSun, weight),
        Zenith = Vector3.Lerp(from.Zenith, to.Zenith, weight),
        Horizon = Vector3.Lerp(from.Horizon, to.Horizon, weight),
        Cloud = Vector3.Lerp(from.Cloud, to.Cloud, weight),
        FogShape = Vector4.Lerp(from.FogShape, to.FogShape, weight),
        Stars = Maths.Lerp(from.Stars, to.Stars, weight),
        DiscSize = Maths.Lerp(from.DiscSize, to.DiscSize, weight),
        Glow = Maths.Lerp(from.Glow, to.Glow, weight),
        MoreClouds = Maths.Lerp(from.MoreClouds, to.MoreClouds, weight),
        Moon = Maths.Lerp(from.Moon, to.Moon, weight),
        Fires = Maths.Lerp(from.Fires, to.Fires, weight),
        Grading = Grading.Blend(from.Grading, to.Grading, weight),
    };

    private static Vector3 Between(Vector3 from, Vector3 to, float weight)
    {
        var between = Vector3.Lerp(from, to, weight);
        return between.LengthSquared() < 1e-4f ? to : Vector3.Normalize(between);
    }
}
