namespace Drelan.Engine;

internal static unsafe class GpuTextures
{
    public static uint Create(Texture texture)
    {
        var id = Create();
        var smaller = texture.Shrinks ? GlName.LinearMipmaps : GlName.Linear;
        Gl.TexParameteri(GlName.Texture2D, GlName.MinFilter, smaller);
        Gl.TexParameteri(GlName.Texture2D, GlName.MagFilter, texture.Filter == TextureFilter.Crisp ? GlName.Nearest : GlName.Linear);
        Wrap(texture.Repeats ? GlName.Repeat : GlName.ClampToEdge);
        return id;
    }

    public static void Fill(uint id, Texture texture, void* pixels)
    {
        Gl.BindTexture(GlName.Texture2D, id);
        Gl.TexImage2D(GlName.Texture2D, 0, (int)GlName.Rgba8, texture.Width, texture.Height, 0, GlName.Rgba, GlName.UnsignedByte, pixels);
        if (texture.Shrinks)
            Gl.GenerateMipmap(GlName.Texture2D);
        Gl.BindTexture(GlName.Texture2D, 0);
    }

    /// <summary>Makes a texture for drawing into and leaves it bound.</summary>
    public static uint CreateEmpty(int width, int height, uint format, uint layout, uint type)
    {
        var id = Create();
        Gl.TexImage2D(GlName.Texture2D, 0, (int)format, width, height, 0, layout, type, null);
        Gl.TexParameteri(GlName.Texture2D, GlName.MinFilter, GlName.Linear);
        Gl.TexParameteri(GlName.Texture2D, GlName.MagFilter, GlName.Linear);
        Wrap(GlName.ClampToEdge);
        return id;
    }

    private static uint Create()
    {
        uint id;
        Gl.GenTextures(1, &id);
        Gl.BindTexture(GlName.Texture2D, id);
        return id;
    }

    private static void Wrap(int how)
    {
        Gl.TexParameteri(GlName.Texture2D, GlName.WrapX, how);
        Gl.TexParameteri(GlName.Texture2D, GlName.WrapY, how);
    }
}
