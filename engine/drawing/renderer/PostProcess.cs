using System.Numerics;

namespace Drelan.Engine;

/// <summary>
/// Turns the light of the world into the picture in the window: bloom, shafts of light, tone curve, grading, vignette,
/// and the look of the spirit world.
/// </summary>
internal sealed unsafe class PostProcess(Quality quality, PostShaders shaders, FullScreen fullScreen, int width, int height) : IDisposable
{
    private readonly SoftPicture? shafts = shaders.Rays is null ? null : new(width, height, 3, shaders, fullScreen);
    private readonly SoftPicture? near = quality.Bloom ? new(width, height, 4, shaders, fullScreen) : null;
    private readonly SoftPicture? wide = quality.Bloom ? new(width, height, 12, shaders, fullScreen) : null;
    private readonly RenderTarget? graded = quality.RenderScale < 1 || quality.Plain ? RenderTarget.ForTexture(width, height) : null;
    private readonly RenderTarget? smoothed = quality.Plain ? RenderTarget.ForTexture(width, height) : null;

    /// <summary>Draws the finished picture over all of the window.</summary>
    public void Draw(RenderTarget picture, in LightSet light, Screen screen, RenderView view)
    {
        DrawingState.Flat();
        var grading = light.Grading;
        var shaftsOfLight = shaders.Rays is { } rays && DrawShafts(rays, picture, light, view);
        if (near is not null && wide is not null)
            MakeBloom(picture, near, wide);
        if (graded is not null)
            graded.Use();
        else
            UseWindow(screen);
        var grade = grading.Spirit > 0 ? shaders.SpiritGrade : shaders.LivingGrade;
        grade.Use();
        grade.SetTexture("picture", 0, picture.Texture);
        grade.SetTexture("smallBloom", 1, near?.Texture ?? 0);
        grade.SetTexture("wideBloom", 2, wide?.Texture ?? 0);
        grade.SetTexture("depth", 3, picture.Depth);
        grade.SetTexture("rays", 4, shafts?.Texture ?? 0);
        grade.Set("hasRays", shaftsOfLight ? 1f : 0f);
        grade.Set("grade", new Vector4(grading.Exposure, quality.Bloom ? grading.Bloom : 0, grading.Saturation, grading.Vignette));
        grade.Set("shadowTint", grading.ShadowTint);
        grade.Set("highlightTint", grading.HighlightTint);
        grade.Set("spirit", grading.Spirit);
        grade.Set("pixel", new Vector2(1f / picture.Width, 1f / picture.Height));
        grade.Set("nearAndFar", new Vector2(view.Near, view.Far));
        fullScreen.Draw();
        if (graded is not null && smoothed is not null)
            Smooth(graded, smoothed);
        if ((smoothed ?? graded) is { } finished)
            Enlarge(finished, screen);
    }

    public void Dispose()
    {
        foreach (var part in (IDisposable?[])[shafts, near, wide, graded, smoothed])
            part?.Dispose();
    }

    private void Smooth(RenderTarget from, RenderTarget to)
    {
        to.Use();
        shaders.Smooth.Use();
        shaders.Smooth.SetTexture("picture", 0, from.Texture);
        shaders.Smooth.Set("pixel", new Vector2(1f / from.Width, 1f / from.Height));
        fullScreen.Draw();
    }

    /// <summary>
    /// Draws a picture over the whole window. Not by BlitFramebuffer: drivers for software rendering compile its shaders anew at each start
    /// of the game, while they keep ours on the disk.
    /// </summary>
    private void Enlarge(RenderTarget from, Screen screen)
    {
        UseWindow(screen);
        shaders.Enlarge.Use();
        shaders.Enlarge.SetTexture("picture", 0, from.Texture);
        fullScreen.Draw();
    }

    private static void UseWindow(Screen screen)
    {
        Gl.BindFramebuffer(GlName.Framebuffer, 0);
        Gl.Viewport(0, 0, screen.Width, screen.Height);
    }

    /// <returns>Whether there are any shafts of light. There are none if the sun is out of sight.</returns>
    private bool DrawShafts(ShaderProgram program, RenderTarget picture, in LightSet light, RenderView view)
    {
        var sun = Vector4.Transform(new Vector4(view.Eye + light.SunDirection * 100, 1), view.ViewProjection);
        var place = new Vector2(sun.X, sun.Y) / Math.Max(sun.W, 0.001f) / 2 + new Vector2(0.5f);
        // The shafts fade as the sun leaves the picture, and are strongest when the sun is low.
        var strength = light.Glow
            * Maths.SmoothStep(0.95f, 0.45f, Vector2.Distance(place, new(0.5f))) * Maths.SmoothStep(0.9f, 0.1f, light.SunDirection.Y);
        if (sun.W <= 0 || strength <= 0)
            return false;
        shafts!.Use();
        program.Use();
        program.SetTexture("picture", 0, picture.Texture);
        program.SetTexture("depth", 1, picture.Depth);
        program.Set("sun", place);
        program.Set("strength", strength * 0.42f);
        fullScreen.Draw();
        shafts.Blur(1);
        shafts.Blur(2);
        return true;
    }

    // Takes the bright parts at a quarter of the size and blurs them, then at a twelfth for the wide glow.
    private static void MakeBloom(RenderTarget picture, SoftPicture near, SoftPicture wide)
    {
        near.TakeFrom(picture, threshold: 0.75f);
        near.Blur(1);
        wide.TakeFrom(near);
        wide.Blur(1.7f);
    }
}
