namespace Drelan.Engine;

/// <summary>The settings of OpenGL for drawing the world.</summary>
internal static unsafe class DrawingState
{
    public static void Begin()
    {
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

    /// <summary>Ends drawing into textures: what follows is drawn into the window.</summary>
    public static void End()
    {
        Gl.BindVertexArray(0);
        Gl.BindFramebuffer(GlName.Framebuffer, 0);
    }
}
