using System.Numerics;

namespace Drelan.Engine;

/// <summary>From light to the window: glow around what is bright, tone curve, grading, vignette, the look of the spirit world.</summary>
internal sealed unsafe class PostProcess(Quality quality, PostShaders shaders, int width, int height) : IDisposable
{
    private readonly RenderTarget shafts = Make(width, height, 3);
    private readonly RenderTarget shaftsSpare = Make(width, height, 3);
    private readonly RenderTarget near = Make(width, height, 4);
    private readonly RenderTarget nearSpare = Make(width, height, 4);
    private readonly RenderTarget wide = Make(width, height, 12);
    private readonly RenderTarget wideSpare = Make(width, height, 12);
    private readonly RenderTarget? graded = quality.RenderScale < 1 || quality.Plain ? RenderTarget.ForTexture(width, height) : null;
    private readonly RenderTarget? smoothed = quality.Plain ? RenderTarget.ForTexture(width, height) : null;

    /// <summary>Draws the finished picture over all of the window.</summary>
    public void Draw(RenderTarget picture, in LightSet light, FullScreen fullScreen, Screen screen, Sight sight)
    {
        DrawingState.Flat();
        var grading = light.Grading;
        var shaftsOfLight = shaders.Rays is { } rays && DrawShafts(rays, picture, light, fullScreen, sight);
        if (quality.Bloom)
            MakeBloom(picture, fullScreen);
        if (graded is not null)
            graded.Use();
        else
            UseWindow(screen);
        var grade = grading.Spirit > 0 ? shaders.SpiritGrade : shaders.LivingGrade;
        grade.Use();
        grade.SetTexture("picture", 0, picture.Texture);
        grade.SetTexture("smallBloom", 1, near.Texture);
        grade.SetTexture("wideBloom", 2, wide.Texture);
        grade.SetTexture("depth", 3, picture.Depth);
        grade.SetTexture("rays", 4, shafts.Texture);
        grade.Set("hasRays", shaftsOfLight ? 1f : 0f);
        grade.Set("grade", new Vector4(grading.Exposure, quality.Bloom ? grading.Bloom : 0, grading.Saturation, grading.Vignette));
        grade.Set("shadowTint", grading.ShadowTint);
        grade.Set("highlightTint", grading.HighlightTint);
        grade.Set("spirit", grading.Spirit);
        grade.Set("pixel", new Vector2(1f / picture.Width, 1f / picture.Height));
        grade.Set("nearAndFar", new Vector2(sight.Near, sight.Far));
        fullScreen.Draw();
        if (graded is not null && smoothed is not null)
            Smooth(graded, smoothed, fullScreen);
        (smoothed ?? graded)?.Enlarge(screen);
    }

    public void Dispose()
    {
        foreach (var target in new[] { shafts, shaftsSpare, near, nearSpare, wide, wideSpare, graded, smoothed })
            target?.Dispose();
    }

    private void Smooth(RenderTarget from, RenderTarget to, FullScreen fullScreen)
    {
        to.Use();
        shaders.Smooth.Use();
        shaders.Smooth.SetTexture("picture", 0, from.Texture);
        shaders.Smooth.Set("pixel", new Vector2(1f / from.Width, 1f / from.Height));
        fullScreen.Draw();
    }

    private static void UseWindow(Screen screen)
    {
        Gl.BindFramebuffer(GlName.Framebuffer, 0);
        Gl.Viewport(0, 0, screen.Width, screen.Height);
    }

    private static RenderTarget Make(int width, int height, int part) =>
        RenderTarget.ForLight(Math.Max(1, width / part), Math.Max(1, height / part), depth: false);

    /// <returns>False when the sun is out of sight and there are none.</returns>
    private bool DrawShafts(ShaderProgram program, RenderTarget picture, in LightSet light, FullScreen fullScreen, Sight sight)
    {
        var sun = Vector4.Transform(new Vector4(sight.Eye + light.SunDirection * 100, 1), sight.ViewProjection);
        var place = new Vector2(sun.X, sun.Y) / Math.Max(sun.W, 0.001f) / 2 + new Vector2(0.5f);
        // They fade as the sun leaves the picture, and are strongest when it stands low.
        var strength = Maths.SmoothStep(0.95f, 0.45f, Vector2.Distance(place, new(0.5f))) * Maths.SmoothStep(0.9f, 0.1f, light.SunDirection.Y);
        if (sun.W <= 0 || strength <= 0)
            return false;
        shafts.Use();
        program.Use();
        program.SetTexture("picture", 0, picture.Texture);
        program.SetTexture("depth", 1, picture.Depth);
        program.Set("sun", place);
        program.Set("strength", strength * 0.42f);
        fullScreen.Draw();
        Blur(shafts, shaftsSpare, 1, fullScreen);
        Blur(shafts, shaftsSpare, 2, fullScreen);
        return true;
    }

    // Bright parts at a quarter of the size, blurred; the same again at a twelfth for the wide glow.
    private void MakeBloom(RenderTarget picture, FullScreen fullScreen)
    {
        Pass(shaders.Shrink, picture, near, new(1f / picture.Width, 1f / picture.Height), fullScreen, 0.75f);
        Blur(near, nearSpare, 1, fullScreen);
        Pass(shaders.Shrink, near, wide, new(1f / near.Width, 1f / near.Height), fullScreen);
        Blur(wide, wideSpare, 1.7f, fullScreen);
    }

    private void Blur(RenderTarget target, RenderTarget spare, float reach, FullScreen fullScreen)
    {
        Pass(shaders.Blur, target, spare, new(reach / target.Width, 0), fullScreen);
        Pass(shaders.Blur, spare, target, new(0, reach / target.Height), fullScreen);
    }

    private static void Pass(ShaderProgram shader, RenderTarget from, RenderTarget to, Vector2 pixel, FullScreen fullScreen, float threshold = 0)
    {
        to.Use();
        shader.Use();
        shader.SetTexture("source", 0, from.Texture);
        shader.Set("pixel", pixel);
        shader.Set("threshold", threshold);
        fullScreen.Draw();
    }
}
