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
            FillSmaller(texture.Width, texture.Height, (byte*)pixels);
        Gl.BindTexture(GlName.Texture2D, 0);
    }

    /// <summary>Creates a square texture with ready mipmaps, each half as large as the one before.</summary>
    public static uint Create(byte[][] levels, int size)
    {
        var id = Create();
        for (var level = 0; level < levels.Length; level++)
            fixed (byte* pixels = levels[level])
                Gl.TexImage2D(
                    GlName.Texture2D, level, (int)GlName.Rgba8, size >> level, size >> level, 0, GlName.Rgba, GlName.UnsignedByte, pixels);
        Gl.TexParameteri(GlName.Texture2D, GlName.LastLevel, levels.Length - 1);
        Gl.TexParameteri(GlName.Texture2D, GlName.MinFilter, GlName.LinearMipmaps);
        Gl.TexParameteri(GlName.Texture2D, GlName.MagFilter, GlName.Linear);
        Wrap(GlName.ClampToEdge);
        return id;
    }

    /// <summary>Creates a texture to draw into and leaves it bound.</summary>
    public static uint CreateEmpty(int width, int height, uint format, uint layout, uint type)
    {
        var id = Create();
        Gl.TexImage2D(GlName.Texture2D, 0, (int)format, width, height, 0, layout, type, null);
        Gl.TexParameteri(GlName.Texture2D, GlName.MinFilter, GlName.Linear);
        Gl.TexParameteri(GlName.Texture2D, GlName.MagFilter, GlName.Linear);
        Wrap(GlName.ClampToEdge);
        return id;
    }

    // Makes the mipmaps on the processor. Drivers for software rendering would first compile shaders for it, which takes as long as making
    // the mipmaps of fifty such textures like this.
    private static void FillSmaller(int width, int height, byte* larger)
    {
        var copy = new byte[Math.Max(1, width / 2) * Math.Max(1, height / 2) * 4];
        fixed (byte* smaller = copy)
            for (var level = 1; width > 1 || height > 1; level++)
            {
                var (across, down) = (width > 1 ? 4 : 0, height > 1 ? width * 4 : 0);
                var (newWidth, newHeight) = (Math.Max(1, width / 2), Math.Max(1, height / 2));
                for (var y = 0; y < newHeight; y++)
                    for (var x = 0; x < newWidth; x++)
                        for (var part = 0; part < 4; part++)
                        {
                            var from = larger + (y * 2 * width + x * 2) * 4 + part;
                            smaller[(y * newWidth + x) * 4 + part] =
                                (byte)((from[0] + from[across] + from[down] + from[across + down] + 2) / 4);
                        }
                Gl.TexImage2D(
                    GlName.Texture2D, level, (int)GlName.Rgba8, newWidth, newHeight, 0, GlName.Rgba, GlName.UnsignedByte, smaller);
                // Each mipmap is smaller than the one it is made from, so it may overwrite it.
                (width, height) = (newWidth, newHeight);
                larger = smaller;
            }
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
