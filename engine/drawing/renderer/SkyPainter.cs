using System.Numerics;

namespace Drelan.Engine;

/// <summary>
/// Draws the sky. With software rendering, most of it comes from a picture of the whole dome, which is renewed bit by bit. The forest edges
/// on the horizon never change: they are drawn once, and shown only where they can be seen.
/// </summary>
internal sealed unsafe class SkyPainter(Quality quality, FullScreen fullScreen) : IDisposable
{
    /// <summary>Pixels along each side of the dome's picture.</summary>
    private const int DomePixels = 512;

    /// <summary>
    /// Rows of the dome's picture that are drawn in each frame. Until all have had their turn, clouds move by less than a pixel.
    /// </summary>
    private const int RowsInFrame = 8;

    /// <summary>
    /// Pixels along each side of a coarse dome. It is shown at first, and when the light jumps, until the fine one is ready.
    /// </summary>
    private const int CoarsePixels = 192;

    /// <summary>
    /// Rows that are drawn in each frame while the coarse dome is shown. So the fine one replaces it within half a second.
    /// </summary>
    private const int HastyRowsInFrame = 32;

    /// <summary>Pixels around the whole horizon: about sixteen for each tooth of the forest.</summary>
    private const int EdgePixels = 4096;

    /// <summary>Change of the light above which the whole dome is drawn again at once.</summary>
    private const float LightJump = 0.15f;

    /// <summary>Height of a direction, as its y, above which there is no forest: a little more than highestRidge in sky.frag.</summary>
    private const float HighestEdge = 0.22f;

    private readonly ShaderProgram whole = new("fullscreen.vert", "sky.frag");
    private readonly ShaderProgram domeAlone = new("fullscreen.vert", "sky.frag", "DOME_ALONE");
    private readonly ShaderProgram[] byDay = Prepared("DAY");
    private readonly ShaderProgram[] byNight = Prepared("");
    private RenderTarget? edges;
    private RenderTarget? coarse;
    private RenderTarget? dome;
    private RenderTarget? next;
    private bool isCoarse = true;
    private LightSet domeLight;
    private int row;

    /// <summary>Texture of the whole dome, or 0 if there is none: see sky.frag.</summary>
    public uint Dome => Shown?.Texture ?? 0;

    private RenderTarget? Shown => isCoarse ? coarse : dome;

    /// <summary>Draws the dome and the forest edges for later frames. The shaders must have got the light before.</summary>
    public void Prepare(in LightSet light)
    {
        if (!quality.Plain)
            return;
        DrawingState.Flat();
        if (edges is null)
        {
            edges = RenderTarget.ForLight(EdgePixels, 1, depth: false);
            using var shader = new ShaderProgram("fullscreen.vert", "sky.frag", "EDGES_ALONE");
            Draw(shader, edges);
        }
        if (coarse is null || IsOther(light, domeLight))
        {
            Draw(domeAlone, coarse ??= MakeDome(CoarsePixels));
            (isCoarse, domeLight, row) = (true, light, 0);
        }
        var rows = isCoarse ? HastyRowsInFrame : RowsInFrame;
        Gl.Enable(GlName.ScissorTest);
        Gl.Scissor(0, row, DomePixels, rows);
        Draw(domeAlone, next ??= MakeDome(DomePixels));
        Gl.Disable(GlName.ScissorTest);
        row += rows;
        if (row >= DomePixels)
            (dome, next, isCoarse, domeLight, row) = (next, dome, false, light, 0);
        DrawingState.Solid();
    }

    /// <param name="isPrepared">Whether the light is that of the last <see cref="Prepare"/>, so that its pictures can be used.</param>
    public void Draw(in LightSet light, RenderView view, bool isPrepared)
    {
        Gl.Disable(GlName.FaceCulling);
        if (isPrepared && Shown is not null && edges is not null)
        {
            var (high, low) = light.Stars > 0 || light.Moon > 0 || light.Grading.Spirit > 0
                ? (byNight[0], byNight[1])
                : (byDay[0], byDay[1]);
            var border = HighestRowOfEdges(view);
            Gl.Enable(GlName.ScissorTest);
            DrawPart(low, 0, border);
            DrawPart(high, border, view.Height);
            Gl.Disable(GlName.ScissorTest);
        }
        else
        {
            whole.Use();
            fullScreen.Draw();
        }
        Gl.Enable(GlName.FaceCulling);
    }

    public void Dispose()
    {
        foreach (var part in (IDisposable?[])[whole, domeAlone, .. byDay, .. byNight, edges, coarse, dome, next])
            part?.Dispose();
    }

    /// <summary>Returns the shader for the sky above the forest, and the one for the rest.</summary>
    private static ShaderProgram[] Prepared(string hour) =>
        [new("fullscreen.vert", "sky.frag", "PREPARED", hour, "HIGH"), new("fullscreen.vert", "sky.frag", "PREPARED", hour)];

    private static RenderTarget MakeDome(int pixels) => RenderTarget.ForLight(pixels, pixels, depth: false);

    private static bool IsOther(in LightSet light, in LightSet before) =>
        Vector3.Distance(light.Sun, before.Sun) + Vector3.Distance(light.Horizon, before.Horizon)
            + Vector3.Distance(light.Zenith, before.Zenith)
        + Vector3.Distance(light.Cloud, before.Cloud)
        + Vector3.Distance(light.SunDirection * light.Glow, before.SunDirection * before.Glow)
        + MathF.Abs(light.MoreClouds - before.MoreClouds) > LightJump;

    /// <summary>
    /// Returns the row of the picture above which no forest is seen. An eye that looks straight ahead sees the
    /// forest reach highest at the sides.
    /// </summary>
    private static int HighestRowOfEdges(RenderView view)
    {
        const int Steps = 48;

        Matrix4x4.Invert(view.ViewProjection, out var toWorld);
        for (var step = Steps; step > 0; step--)
            for (var side = -1; side <= 1; side++)
            {
                var far = Vector4.Transform(new Vector4(side, step * 2f / Steps - 1, 1, 1), toWorld);
                if (Vector3.Normalize(new Vector3(far.X, far.Y, far.Z) / far.W - view.Eye).Y < HighestEdge)
                    return Math.Min(view.Height, (step + 1) * view.Height / Steps);
            }
        return 0;
    }

    private void DrawPart(ShaderProgram shader, int bottom, int top)
    {
        if (top <= bottom)
            return;
        Gl.Scissor(0, bottom, short.MaxValue, top - bottom);
        shader.Use();
        shader.SetTexture("dome", 0, Shown!.Texture);
        shader.SetTexture("edges", 2, edges!.Texture);
        fullScreen.Draw();
    }

    private void Draw(ShaderProgram shader, RenderTarget target)
    {
        target.Use();
        shader.Use();
        fullScreen.Draw();
    }
}
