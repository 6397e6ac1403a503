namespace Drelan.Engine;

/// <summary>How a surface is painted. Shared by all who hold it: changing it changes them all.</summary>
public sealed class Material
{
    /// <summary>Multiplies the mesh's own colours. Its alpha counts while <see cref="Faded"/>.</summary>
    public Color Colour { get; set; } = Color.White;

    /// <summary>Lets through what is behind, by alpha; otherwise it is opaque whatever the alpha.</summary>
    public bool Faded { get; set; }

    /// <summary>Shines by itself, 0 to 1, whatever the light.</summary>
    public float Glow { get; set; }

    public Material Copy() => (Material)MemberwiseClone();
}
