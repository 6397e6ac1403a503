namespace Drelan.Engine;

/// <summary>The settings of OpenGL: those for drawing the world, and those that the window library expects before and after.</summary>
internal static unsafe class DrawingState
{
    public static void Begin()
    {
        if (!GraphicsCard.IsEmpty)
            Raylib_cs.Rlgl.DrawRenderBatchActive();
        Gl.ClearColor(0, 0, 0, 0);
        Solid();
    }

    /// <summary>Settings for passes over whole pictures.</summary>
    public static void Flat()
    {
        Gl.Disable(GlName.DepthTest);
        Gl.Disable(GlName.Blending);
        Gl.Disable(GlName.FaceCulling);
    }

    /// <summary>Settings for the world.</summary>
    public static void Solid()
    {
        Gl.Enable(GlName.DepthTest);
        Gl.DepthMask(1);
        Gl.DepthFunc(GlName.LessOrEqual);
        Gl.Disable(GlName.Blending);
        Gl.Enable(GlName.FaceCulling);
        // The world is left-handed, so its back faces look like front faces to OpenGL.
        Gl.CullFace(GlName.Front);
    }

    public static void Restore(Screen screen)
    {
        Gl.BindVertexArray(0);
        Gl.UseProgram(0);
        Gl.BindFramebuffer(GlName.Framebuffer, 0);
        Gl.Viewport(0, 0, screen.Width, screen.Height);
        Gl.Disable(GlName.DepthTest);
        Gl.DepthMask(1);
        Gl.Enable(GlName.Blending);
        Gl.BlendFunc(GlName.SourceAlpha, GlName.OneMinusSourceAlpha);
        Gl.CullFace(GlName.Back);
        Gl.Enable(GlName.FaceCulling);
        for (var unit = 4u; ; unit--)
        {
            Gl.ActiveTexture(GlName.FirstTextureUnit + unit);
            Gl.BindTexture(GlName.Texture2D, 0);
            if (unit == 0)
                break;
        }
    }
}
