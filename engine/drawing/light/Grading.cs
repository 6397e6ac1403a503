using System.Numerics;

namespace Drelan.Engine;

/// <summary>The colours of the finished picture, as the last step of drawing changes them.</summary>
public readonly record struct Grading
{
    public Grading() { }

    public float Exposure { get; init; } = 1;

    /// <summary>How much bright things glow into their surroundings.</summary>
    public float Bloom { get; init; } = 0.1f;

    public float Saturation { get; init; } = 1.08f;

    /// <summary>How dark the corners are.</summary>
    public float Vignette { get; init; } = 0.35f;

    /// <summary>Colour that is added to dark parts.</summary>
    public Vector3 ShadowTint { get; init; }

    /// <summary>Colour that is added to bright parts.</summary>
    public Vector3 HighlightTint { get; init; }

    /// <summary>0 in the living world, 1 in the spirit world, where only red keeps its colour.</summary>
    public float Spirit { get; init; }

    public static Grading Blend(in Grading from, in Grading to, float weight) => new()
    {
        Exposure = Mix(from.Exposure, to.Exposure, weight),
        Bloom = Mix(from.Bloom, to.Bloom, weight),
        Saturation = Mix(from.Saturation, to.Saturation, weight),
        Vignette = Mix(from.Vignette, to.Vignette, weight),
        ShadowTint = Vector3.Lerp(from.ShadowTint, to.ShadowTint, weight),
        HighlightTint = Vector3.Lerp(from.HighlightTint, to.HighlightTint, weight),
        Spirit = Mix(from.Spirit, to.Spirit, weight),
    };

    private static float Mix(float from, float to, float weight) => from + (to - from) * weight;
}
