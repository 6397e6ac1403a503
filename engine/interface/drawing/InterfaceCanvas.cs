using System.Numerics;

namespace Drelan.Engine;

/// <summary>
/// Keeps the interface as a picture and only redraws the parts that have changed. Used for software rendering, as panels and letters lie in
/// many layers: drawing all of them costs as much as filling the window about once.
/// </summary>
internal sealed unsafe class InterfaceCanvas : IDisposable
{
    private readonly ShaderProgram shader = new("overlay.vert", "overlay.frag");
    private readonly FullScreen corners = new();
    private readonly InterfaceChanges changes = new();
    private readonly CoveredAreas covered = new();
    private RenderTarget? picture;
    private int page;

    /// <param name="changed">Whether the quads may have changed since the last call.</param>
    public void Refresh(InterfaceGpu gpu, QuadBatch batch, Screen screen, bool changed)
    {
        var isNew = picture?.Width != screen.Width || picture.Height != screen.Height;
        if (isNew)
        {
            picture?.Dispose();
            picture = RenderTarget.ForTexture(screen.Width, screen.Height);
        }
        var area = changes.Find(batch, changed);
        if (isNew || page != gpu.Pages)
            area = new(0, 0, screen.Width, screen.Height);
        page = gpu.Pages;
        if (changed)
            covered.Find(batch, screen);
        if (!area.IsEmpty)
            Refresh(area, gpu, batch, screen);
    }

    public void Dispose()
    {
        shader.Dispose();
        corners.Dispose();
        picture?.Dispose();
    }

    /// <param name="area">In pixels from the upper left, with y pointing down, like the quads.</param>
    private void Refresh(Rect area, InterfaceGpu gpu, QuadBatch batch, Screen screen)
    {
        // Textures that cameras draw into are created when their id is first read, which changes the render target. Done later, the rest of
        // the interface would be drawn into the window.
        foreach (var (_, texture) in batch.Parts)
            if (texture is { IsDisposed: false })
                _ = texture.Id;
        picture!.Use();
        var (left, top, right, bottom) =
            ((int)MathF.Floor(area.Left), (int)MathF.Floor(area.Y), (int)MathF.Ceiling(area.Right), (int)MathF.Ceiling(area.Top));
        Gl.Enable(GlName.ScissorTest);
        Gl.Scissor(left, screen.Height - bottom, right - left, bottom - top);
        Gl.ClearColor(0, 0, 0, 0);
        Gl.Clear(GlName.ColourBit);
        gpu.Draw(batch, screen, changed: true);
        Gl.Disable(GlName.ScissorTest);
        Gl.BindFramebuffer(GlName.Framebuffer, 0);
        // Makes the graphics driver start drawing right away.
        Gl.Flush();
    }

    public void Show(Screen screen)
    {
        if (covered.Areas.Count == 0)
            return;
        Gl.Viewport(0, 0, screen.Width, screen.Height);
        Gl.Disable(GlName.DepthTest);
        Gl.Disable(GlName.FaceCulling);
        Gl.Enable(GlName.Blending);
        Gl.BlendFunc(GlName.One, GlName.OneMinusSourceAlpha);
        shader.Use();
        shader.SetTexture("picture", 0, picture!.Texture);
        Gl.BindVertexArray(corners.VertexArray);
        var pixel = new Vector4(2f / screen.Width, 2f / screen.Height, 2f / screen.Width, 2f / screen.Height);
        foreach (var area in covered.Areas)
        {
            shader.Set("area", new Vector4(area.Left, screen.Height - area.Top, area.Right, screen.Height - area.Y) * pixel - Vector4.One);
            Gl.DrawArrays(GlName.Triangles, 0, 6);
        }
        Gl.BindVertexArray(0);
    }
}
