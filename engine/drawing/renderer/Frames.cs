namespace Drelan.Engine;

/// <summary>The render targets of a frame, for one size of the window.</summary>
internal sealed class Frames : IDisposable
{
    private readonly (int Width, int Height, float Scale) state;

    /// <param name="scale">Size of the world's picture relative to the window.</param>
    public Frames(Quality quality, PostShaders shaders, FullScreen fullScreen, Screen screen, float scale)
    {
        state = (screen.Width, screen.Height, scale);
        var (width, height) = (Scaled(screen.Width, scale), Scaled(screen.Height, scale));
        Picture = RenderTarget.ForLight(width, height, depth: true);
        Canvas = quality.Samples > 1 ? RenderTarget.WithSamples(width, height, GlName.HalfFloatColour, quality.Samples) : Picture;
        if (quality.ReflectionScale > 0)
            Mirror = RenderTarget.ForLight(Scaled(width, quality.ReflectionScale), Scaled(height, quality.ReflectionScale), depth: true);
        Post = new(quality, shaders, fullScreen, width, height);
    }

    /// <summary>The target that the world is drawn into.</summary>
    public RenderTarget Canvas { get; }

    /// <summary>The world's picture with its samples turned into pixels. The canvas itself if that has one sample a pixel.</summary>
    public RenderTarget Picture { get; }

    public RenderTarget? Mirror { get; }

    public PostProcess Post { get; }

    public bool Fit(Screen screen, float scale) => state == (screen.Width, screen.Height, scale);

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
