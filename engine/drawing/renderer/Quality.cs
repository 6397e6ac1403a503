namespace Drelan.Engine;

/// <summary>How much a picture may cost.</summary>
public sealed record Quality
{
    public static readonly Quality High = new();

    /// <summary>For graphics that share a laptop's processor.</summary>
    public static readonly Quality Medium = new()
    {
        Name = "Medium", Samples = 2, ShadowSize = 1536, DetailDistance = 0.7f, GrassShare = 0.55f, GrassDistance = 0.75f, ReflectionScale = 0.33f,
        LeastScale = 0.7f,
    };

    /// <summary>For machines without graphics of their own, where the processor draws.</summary>
    public static readonly Quality Low = new()
    {
        Name = "Low", RenderScale = 0.7f, LeastScale = 0.55f, MostScale = 0.8f, Samples = 1, ShadowSize = 768, ShadowRadius = 30,
        DetailDistance = 0.2f, GrassShare = 0.35f, GrassDistance = 0.5f, ReflectionScale = 0, Bloom = false, Plain = true, FigureDetail = 0.5f,
    };

    public string Name { get; init; } = "High";

    /// <summary>Size of the world's picture against the window. The interface stays sharp.</summary>
    public float RenderScale { get; init; } = 1;

    /// <summary><see cref="RenderScale"/> is where it begins: it grows finer or coarser with the machine's pace.</summary>
    public bool ScaleFollowsPace { get; init; }

    /// <summary>Where it ends then. Below, edges get soft, except on displays with more pixels than one sees.</summary>
    public float LeastScale { get; init; } = 1;

    /// <summary>Above, nobody sees a difference.</summary>
    public float MostScale { get; init; } = 1;

    /// <summary>Samples a pixel, for smooth edges.</summary>
    public int Samples { get; init; } = 4;

    /// <summary>Pixels along each side of the shadow map; 0 draws no shadows.</summary>
    public int ShadowSize { get; init; } = 2048;

    /// <summary>Metres around the viewer that have shadows.</summary>
    public float ShadowRadius { get; init; } = 48;

    /// <summary>Multiplies the distances up to which things show their details.</summary>
    public float DetailDistance { get; init; } = 1;

    public float GrassShare { get; init; } = 1;

    public float GrassDistance { get; init; } = 1;

    /// <summary>Share of their sides that the round forms of figures keep.</summary>
    public float FigureDetail { get; init; } = 1;

    /// <summary>Size of the water's mirror against the picture; 0 mirrors the sky alone.</summary>
    public float ReflectionScale { get; init; } = 0.5f;

    public bool Bloom { get; init; } = true;

    /// <summary>Simple light and sky.</summary>
    public bool Plain { get; init; }

    /// <summary>
    /// Lets the other cores of a processor that draws begin with what they have been told so far. By themselves they wait until
    /// the picture is complete.
    /// </summary>
    internal unsafe void BeginWork()
    {
        if (Plain)
            Gl.Flush();
    }
}
