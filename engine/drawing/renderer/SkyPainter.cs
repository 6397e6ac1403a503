using System.Numerics;

namespace Drelan.Engine;

/// <summary>
/// Draws the sky. Where the processor draws, it takes most of it from a picture of the whole dome, which is drawn anew bit by bit;
/// the forest edges, which never change, are drawn once, and only where they can be seen.
/// </summary>
internal sealed unsafe class SkyPainter(Quality quality, FullScreen fullScreen) : IDisposable
{
    /// <summary>Along each side of the dome's picture.</summary>
    private const int DomePixels = 512;

    /// <summary>Rows of it in one frame: while all have their turn, clouds move by less than a pixel.</summary>
    private const int RowsInFrame = 8;

    /// <summary>Along each side of the picture that has to do at first, and when the light jumps: nobody should wait for the fine one.</summary>
    private const int CoarsePixels = 192;

    /// <summary>The fine one takes its place within half a second.</summary>
    private const int HastyRowsInFrame = 32;

    /// <summary>Around the whole horizon: sixteen for each tooth of the forest.</summary>
    private const int EdgePixels = 4096;

    /// <summary>How much light may change before the dome is drawn anew at once.</summary>
    private const float Jump = 0.15f;

    /// <summary>As high as the forest reaches, and a little more: see sky.frag.</summary>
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

    /// <summary>The picture of the whole sky, where there is one: see sky.frag.</summary>
    public uint Dome => Shown?.Texture ?? 0;

    private RenderTarget? Shown => isCoarse ? coarse : dome;

    /// <summary>Draws the parts that are kept. The light has to be in force.</summary>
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

    /// <param name="isPrepared">The light is that of the last <see cref="Prepare"/>.</param>
    public void Draw(in LightSet light, Sight sight, bool isPrepared)
    {
        Gl.Disable(GlName.FaceCulling);
        if (isPrepared && Shown is not null && edges is not null)
        {
            var (high, low) = light.Stars > 0 || light.Moon > 0 || light.Grading.Spirit > 0 ? (byNight[0], byNight[1]) : (byDay[0], byDay[1]);
            var border = HighestRowOfEdges(sight);
            Gl.Enable(GlName.ScissorTest);
            DrawPart(low, 0, border);
            DrawPart(high, border, sight.Height);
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

    /// <summary>For what lies above the forest, and for the rest.</summary>
    private static ShaderProgram[] Prepared(string hour) =>
        [new("fullscreen.vert", "sky.frag", "PREPARED", hour, "HIGH"), new("fullscreen.vert", "sky.frag", "PREPARED", hour)];

    private static RenderTarget MakeDome(int pixels) => RenderTarget.ForLight(pixels, pixels, depth: false);

    private static bool IsOther(in LightSet light, in LightSet before) =>
        Vector3.Distance(light.Sun, before.Sun) + Vector3.Distance(light.Horizon, before.Horizon) + Vector3.Distance(light.Zenith, before.Zenith)
        + Vector3.Distance(light.Cloud, before.Cloud) + Vector3.Distance(light.SunDirection, before.SunDirection)
        + MathF.Abs(light.MoreClouds - before.MoreClouds) > Jump;

    /// <summary>The row of the picture above which no forest is seen. A level eye sees it lowest at the sides.</summary>
    private static int HighestRowOfEdges(Sight sight)
    {
        const int Steps = 48;

        Matrix4x4.Invert(sight.ViewProjection, out var toWorld);
        for (var step = Steps; step > 0; step--)
            for (var side = -1; side <= 1; side++)
            {
                var far = Vector4.Transform(new Vector4(side, step * 2f / Steps - 1, 1, 1), toWorld);
                if (Vector3.Normalize(new Vector3(far.X, far.Y, far.Z) / far.W - sight.Eye).Y < HighestEdge)
                    return Math.Min(sight.Height, (step + 1) * sight.Height / Steps);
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
