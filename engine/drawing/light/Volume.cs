namespace Drelan.Engine;

/// <summary>
/// Changes the light or the picture's grading by its weight: a biome, a fever, the spirit world. Volumes are laid over each
/// other from low to high priority, above the light of the hour.
/// </summary>
public sealed class Volume : Component
{
    private Renderer? renderer;

    /// <summary>0 changes nothing, 1 replaces all below.</summary>
    public float Weight { get; set; } = 1;

    public float Priority { get; set; }

    /// <summary>Light, sky and fog, with its own grading.</summary>
    public LightSet? Light { get; set; }

    /// <summary>The grading alone.</summary>
    public Grading? Grading { get; set; }

    /// <summary>Its bloom counts; without it, the bloom below stays.</summary>
    public bool Blooms { get; set; } = true;

    internal LightSet Over(in LightSet below)
    {
        var weight = Math.Clamp(Weight, 0, 1);
        var light = Light is { } own ? LightSet.Blend(below, own, weight) : below;
        if (Grading is { } grading)
            light = light with { Grading = Drelan.Engine.Grading.Blend(light.Grading, grading, weight) };
        return Blooms ? light : light with { Grading = light.Grading with { Bloom = below.Grading.Bloom } };
    }

    protected override void OnEnabled()
    {
        renderer = Renderer.Of(Engine);
        renderer.Volumes.Add(this);
    }

    protected override void OnDisabled() => renderer?.Volumes.Remove(this);
}
