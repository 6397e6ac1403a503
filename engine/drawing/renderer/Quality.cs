namespace Drelan.Engine;

/// <summary>How much the pictures of the world may cost.</summary>
public sealed record Quality
{
    public static readonly Quality High = new();

    /// <summary>For integrated graphics, as in most laptops.</summary>
    public static readonly Quality Medium = new()
    {
        Name = "Medium", Samples = 2, ShadowSize = 1536, DetailDistance = 0.7f, GrassShare = 0.55f, GrassDistance = 0.75f,
        ReflectionScale = 0.33f, LeastScale = 0.7f,
    };

    /// <summary>For software rendering, on machines without a graphics card.</summary>
    public static readonly Quality Low = new()
    {
        Name = "Low", RenderScale = 0.7f, LeastScale = 0.55f, MostScale = 0.8f, Samples = 1, ShadowSize = 768, ShadowRadius = 30,
        DetailDistance = 0.2f, GrassShare = 0.35f, GrassDistance = 0.5f, ReflectionScale = 0, Bloom = false, Plain = true,
        FigureDetail = 0.5f,
    };

    public string Name { get; init; } = "High";

    /// <summary>Size of the world's picture relative to the window. The interface always has the window's full resolution.</summary>
    public float RenderScale { get; init; } = 1;

    /// <summary>
    /// Whether the size of the world's picture adapts to the speed of the machine. It starts at <see cref="RenderScale"/>.
    /// </summary>
    public bool ScaleFollowsPace { get; init; }

    /// <summary>Smallest size to which the picture adapts. Edges get soft below it, except on displays with very many pixels.</summary>
    public float LeastScale { get; init; } = 1;

    /// <summary>Largest size to which the picture adapts. Nobody would see a difference above it.</summary>
    public float MostScale { get; init; } = 1;

    /// <summary>Samples of each pixel, for smooth edges.</summary>
    public int Samples { get; init; } = 4;

    /// <summary>Pixels along each side of the shadow map; 0 draws no shadows.</summary>
    public int ShadowSize { get; init; } = 2048;

    /// <summary>Radius around the viewer in which there are shadows, in metres.</summary>
    public float ShadowRadius { get; init; } = 48;

    /// <summary>Factor for the distances up to which things show their details.</summary>
    public float DetailDistance { get; init; } = 1;

    public float GrassShare { get; init; } = 1;

    public float GrassDistance { get; init; } = 1;

    /// <summary>Share of their sides that the round parts of figures keep.</summary>
    public float FigureDetail { get; init; } = 1;

    /// <summary>Size of reflections in water relative to the picture. With 0, water reflects the sky alone.</summary>
    public float ReflectionScale { get; init; } = 0.5f;

    public bool Bloom { get; init; } = true;

    /// <summary>Whether light and sky are simplified, so that software rendering is fast enough.</summary>
    public bool Plain { get; init; }

    /// <summary>
    /// Lets software rendering start on the drawing commands given so far, on other cores. Otherwise, it would wait until the picture is
    /// complete. Does nothing with a graphics card.
    /// </summary>
    internal unsafe void BeginWork()
    {
        if (Plain)
            Gl.Flush();
    }
}
