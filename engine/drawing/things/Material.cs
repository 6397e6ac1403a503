namespace Drelan.Engine;

/// <summary>How a surface is coloured. Renderers share their materials, so a change shows on all of them.</summary>
public sealed class Material
{
    /// <summary>Factor for the mesh's own colours. Its alpha counts only if <see cref="Faded"/> is set.</summary>
    public Color Colour { get; set; } = Color.White;

    /// <summary>Whether the surface is transparent by its alpha. Otherwise it is opaque, whatever the alpha.</summary>
    public bool Faded { get; set; }

    /// <summary>How much the surface shines by itself, 0 to 1.</summary>
    public float Glow { get; set; }
}
