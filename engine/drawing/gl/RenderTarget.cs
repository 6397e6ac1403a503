namespace Drelan.Engine;

/// <summary>
/// Something to draw into: a texture with or without depth, or a buffer with several samples a pixel, which can only be copied.
/// </summary>
internal sealed unsafe class RenderTarget : IDisposable
{
    private readonly List<uint> textures = [];
    private readonly List<uint> buffers = [];

    private RenderTarget(int width, int height)
    {
        (Width, Height) = (width, height);
        uint framebuffer;
        Gl.GenFramebuffers(1, &framebuffer);
        Framebuffer = framebuffer;
        Gl.BindFramebuffer(GlName.Framebuffer, framebuffer);
    }

    public int Width { get; }

    public int Height { get; }

    public uint Framebuffer { get; }

    public uint Texture { get; private set; }

    public uint Depth { get; private set; }

    /// <summary>Creates a target for colours brighter than white, with depth that shaders can read if wanted.</summary>
    public static RenderTarget ForLight(int width, int height, bool depth)
    {
        var target = new RenderTarget(width, height);
        target.AddColour(GlName.HalfFloatColour, GlName.Float);
        if (depth)
            target.AddDepth();
        return target.Checked();
    }

    /// <summary>
    /// Creates a target for plain colours and clears it: it may be shown before anything is drawn, and new
    /// graphics memory holds old pictures.
    /// </summary>
    public static RenderTarget ForTexture(int width, int height)
    {
        var target = new RenderTarget(width, height);
        target.AddColour(GlName.Rgba8, GlName.UnsignedByte);
        Gl.ClearColor(0, 0, 0, 0);
        Gl.Clear(GlName.ColourBit);
        return target.Checked();
    }

    public static RenderTarget WithSamples(int width, int height, uint format, int samples)
    {
        var target = new RenderTarget(width, height);
        target.AddBuffer(samples, format, GlName.ColourAttachment);
        target.AddBuffer(samples, GlName.Depth24, GlName.DepthAttachment);
        return target.Checked();
    }

    /// <summary>Creates a depth texture that compares by itself: a shader reads how much of a place is lit.</summary>
    public static RenderTarget ForShadows(int size)
    {
        var target = new RenderTarget(size, size);
        target.AddDepth();
        Gl.BindTexture(GlName.Texture2D, target.Depth);
        Gl.TexParameteri(GlName.Texture2D, GlName.CompareMode, GlName.CompareWithReference);
        Gl.TexParameteri(GlName.Texture2D, GlName.CompareFunction, (int)GlName.LessOrEqual);
        Gl.BindTexture(GlName.Texture2D, 0);
        Gl.DrawBuffer(0);
        Gl.ReadBuffer(0);
        return target.Checked();
    }

    public void Use() => Use(Width, Height);

    /// <summary>Lets all that follows be drawn into the lower left part of the target.</summary>
    public void Use(int width, int height)
    {
        Gl.BindFramebuffer(GlName.Framebuffer, Framebuffer);
        Gl.Viewport(0, 0, width, height);
    }

    /// <summary>Copies the picture and turns its samples into pixels. Depth can be copied between equal sizes only.</summary>
    public void CopyTo(RenderTarget other, bool depth)
    {
        Gl.BindFramebuffer(GlName.ReadFramebuffer, Framebuffer);
        Gl.BindFramebuffer(GlName.DrawFramebuffer, other.Framebuffer);
        var (width, height) = (Math.Min(Width, other.Width), Math.Min(Height, other.Height));
        Gl.BlitFramebuffer(0, 0, width, height, 0, 0, width, height, GlName.ColourBit | (depth ? GlName.DepthBit : 0), GlName.Nearest);
    }

    public void Dispose()
    {
        var framebuffer = Framebuffer;
        Gl.DeleteFramebuffers(1, &framebuffer);
        foreach (var texture in textures)
            Gl.DeleteTextures(1, &texture);
        foreach (var buffer in buffers)
            Gl.DeleteRenderbuffers(1, &buffer);
    }

    private void AddColour(uint format, uint type)
    {
        Texture = GpuTextures.CreateEmpty(Width, Height, format, GlName.Rgba, type);
        textures.Add(Texture);
        Gl.FramebufferTexture2D(GlName.Framebuffer, GlName.ColourAttachment, GlName.Texture2D, Texture, 0);
        Gl.BindTexture(GlName.Texture2D, 0);
    }

    // All targets have the same depth format, as copying between two formats fails without an error.
    private void AddDepth()
    {
        Depth = GpuTextures.CreateEmpty(Width, Height, GlName.Depth24, GlName.DepthComponent, GlName.UnsignedInt);
        textures.Add(Depth);
        Gl.FramebufferTexture2D(GlName.Framebuffer, GlName.DepthAttachment, GlName.Texture2D, Depth, 0);
        Gl.BindTexture(GlName.Texture2D, 0);
    }

    private void AddBuffer(int samples, uint format, uint attachment)
    {
        uint buffer;
        Gl.GenRenderbuffers(1, &buffer);
        Gl.BindRenderbuffer(GlName.Renderbuffer, buffer);
        Gl.RenderbufferStorageMultisample(GlName.Renderbuffer, samples, format, Width, Height);
        Gl.FramebufferRenderbuffer(GlName.Framebuffer, attachment, GlName.Renderbuffer, buffer);
        buffers.Add(buffer);
    }

    private RenderTarget Checked()
    {
        var status = Gl.CheckFramebufferStatus(GlName.Framebuffer);
        Gl.BindFramebuffer(GlName.Framebuffer, 0);
        return status is GlName.FramebufferComplete or 0
            ? this
            : throw new InvalidOperationException($"The graphics driver refuses a target of {Width} by {Height} pixels ({status:x}).");
    }
}
