namespace Drelan.Engine;

/// <summary>
/// Draws the sky. Where the processor draws, the soft clouds are drawn small, the forest edges, which never change, once, and the
/// lights of the night only at night.
/// </summary>
internal sealed unsafe class SkyPainter(Quality quality, FullScreen fullScreen) : IDisposable
{
    /// <summary>Pixels of the picture along each side of one of the clouds'.</summary>
    private const int CloudPixel = 3;

    /// <summary>Around the whole horizon: sixteen for each tooth of the forest.</summary>
    private const int EdgePixels = 4096;

    private ShaderProgram? whole;
    private ShaderProgram? cloudsAlone;
    private ShaderProgram? byDay;
    private ShaderProgram? byNight;
    private RenderTarget? edges;
    private RenderTarget? clouds;

    /// <summary>Draws the parts that are kept apart, for the look at the world that is in force.</summary>
    public void Prepare(RenderTarget picture)
    {
        if (!quality.Plain)
            return;
        var (width, height) = (Math.Max(1, picture.Width / CloudPixel), Math.Max(1, picture.Height / CloudPixel));
        if (clouds?.Width != width || clouds.Height != height)
        {
            clouds?.Dispose();
            clouds = RenderTarget.ForLight(width, height, depth: false);
        }
        DrawingState.Flat();
        if (edges is null)
        {
            edges = RenderTarget.ForLight(EdgePixels, 1, depth: false);
            using var shader = new ShaderProgram("fullscreen.vert", "sky.frag", "EDGES_ALONE");
            Draw(shader, edges);
        }
        Draw(cloudsAlone ??= new("fullscreen.vert", "sky.frag", "CLOUDS_ALONE"), clouds);
        DrawingState.Solid();
    }

    /// <param name="isPrepared">The last call of <see cref="Prepare"/> was for this look.</param>
    public void Draw(in LightSet light, bool isPrepared)
    {
        Gl.Disable(GlName.FaceCulling);
        if (isPrepared && clouds is not null && edges is not null)
        {
            var shader = light.Stars > 0 || light.Moon > 0 || light.Grading.Spirit > 0
                ? byNight ??= new("fullscreen.vert", "sky.frag", "PREPARED")
                : byDay ??= new("fullscreen.vert", "sky.frag", "PREPARED", "DAY");
            shader.Use();
            shader.SetTexture("clouds", 0, clouds.Texture);
            shader.SetTexture("edges", 2, edges.Texture);
        }
        else
            (whole ??= new("fullscreen.vert", "sky.frag")).Use();
        fullScreen.Draw();
        Gl.Enable(GlName.FaceCulling);
    }

    public void Dispose()
    {
        foreach (var part in new IDisposable?[] { whole, cloudsAlone, byDay, byNight, edges, clouds })
            part?.Dispose();
    }

    private void Draw(ShaderProgram shader, RenderTarget target)
    {
        target.Use();
        shader.Use();
        fullScreen.Draw();
    }
}
