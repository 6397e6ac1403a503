namespace Drelan.Engine;

/// <summary>The pictures that a frame is put together from, for one size of the window.</summary>
internal sealed class Frames : IDisposable
{
    private readonly (int Width, int Height) window;

    public Frames(Quality quality, Screen screen)
    {
        window = (screen.Width, screen.Height);
        var (width, height) = (Scaled(screen.Width, quality.RenderScale), Scaled(screen.Height, quality.RenderScale));
        Picture = RenderTarget.ForLight(width, height, depth: true);
        Canvas = quality.Samples > 1 ? RenderTarget.WithSamples(width, height, GlName.HalfFloatColour, quality.Samples) : Picture;
        if (quality.ReflectionScale > 0)
            Mirror = RenderTarget.ForLight(Scaled(width, quality.ReflectionScale), Scaled(height, quality.ReflectionScale), depth: true);
        Post = new(quality, width, height);
    }

    /// <summary>What the world is drawn into.</summary>
    public RenderTarget Canvas { get; }

    /// <summary>The same with its samples turned into pixels.</summary>
    public RenderTarget Picture { get; }

    public RenderTarget? Mirror { get; }

    public PostProcess Post { get; }

    public bool Fit(Screen screen) => window == (screen.Width, screen.Height);

    public void Dispose()
    {
        Picture.Dispose();
        if (Canvas != Picture)
            Canvas.Dispose();
        Mirror?.Dispose();
        Post.Dispose();
    }

    private static int Scaled(int pixels, float scale) => Math.Max(1, (int)(pixels * scale));
}
