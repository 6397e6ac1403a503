namespace Drelan.Engine;

/// <summary>
/// Changes the light and the colours of the picture, for instance for a biome, a fever or the spirit world. Volumes are blended
/// over the light of the hour, those with the highest priority last.
/// </summary>
public sealed class Volume : Component
{
    private Renderer? renderer;

    /// <summary>How far the volume replaces the light below it: 0 changes nothing, 1 replaces it wholly.</summary>
    public float Weight { get; set; } = 1;

    public float Priority { get; set; }

    /// <summary>Light, sky and fog with their own grading, or null to keep those below.</summary>
    public LightSet? Light { get; set; }

    /// <summary>Whether the volume may change the bloom.</summary>
    public bool Blooms { get; set; } = true;

    internal LightSet Over(in LightSet below)
    {
        var light = Light is { } own ? LightSet.Blend(below, own, Math.Clamp(Weight, 0, 1)) : below;
        return Blooms ? light : light with { Grading = light.Grading with { Bloom = below.Grading.Bloom } };
    }

    protected override void OnEnabled()
    {
        renderer = Renderer.Of(Engine);
        renderer.Volumes.Add(this);
    }

    protected override void OnDisabled() => renderer?.Volumes.Remove(this);
}
