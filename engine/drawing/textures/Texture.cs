namespace Drelan.Engine;

public enum TextureFilter
{
    /// <summary>Smooth at every size.</summary>
    Smooth,

    /// <summary>Shows single pixels when enlarged, and smooth colours when made smaller.</summary>
    Crisp,
}

/// <summary>
/// A picture for drawing: rows from top to bottom, four bytes a pixel (red, green, blue, alpha). It may be made and changed on
/// any thread. The drawing thread uploads it when it is first needed.
/// </summary>
public class Texture : IDisposable
{
    private readonly Lock gate = new();
    private byte[]? pixels;
    private uint id;
    private bool changed;

    public Texture(int width, int height, ReadOnlySpan<byte> pixels, TextureFilter filter = TextureFilter.Smooth, bool repeats = false,
        bool shrinks = false)
    {
        if (pixels.Length != width * height * 4)
            throw new ArgumentException(
                $"{width} by {height} pixels take {width * height * 4} bytes, not {pixels.Length}.", nameof(pixels));
        (Width, Height, Filter, Repeats, Shrinks) = (width, height, filter, repeats, shrinks);
        this.pixels = pixels.ToArray();
        changed = true;
    }

    private protected Texture(int width, int height) => (Width, Height) = (width, height);

    public int Width { get; }

    public int Height { get; }

    public TextureFilter Filter { get; }

    public bool Repeats { get; }

    /// <summary>Whether the texture has mipmaps, for pictures that are often seen small.</summary>
    public bool Shrinks { get; }

    /// <summary>Whether the texture has been freed. Its <see cref="Id"/> is no longer valid then.</summary>
    public bool IsDisposed { get; private set; }

    /// <summary>Changes whenever the texture gets a new picture.</summary>
    internal int Version { get; private protected set; }

    /// <summary>Replaces all pixels.</summary>
    public void Set(ReadOnlySpan<byte> newPixels)
    {
        if (newPixels.Length != Width * Height * 4)
            throw new ArgumentException("The texture's size can't change.", nameof(newPixels));
        lock (gate)
        {
            pixels = newPixels.ToArray();
            changed = true;
            Version++;
        }
    }

    public virtual void Dispose()
    {
        IsDisposed = true;
        // The drawing thread frees the texture later, as this may be any thread.
        if (id != 0)
            GpuDisposalQueue.Textures.Enqueue(id);
        id = 0;
        GC.SuppressFinalize(this);
    }

    /// <summary>The texture's id in OpenGL. Can be read on the drawing thread only, and only while there is a window.</summary>
    internal virtual uint Id
    {
        get
        {
            if (changed)
                Upload();
            return id;
        }
    }

    private unsafe void Upload()
    {
        lock (gate)
        {
            changed = false;
            if (id == 0)
                id = GpuTextures.Create(this);
            fixed (byte* first = pixels)
                GpuTextures.Fill(id, this, first);
            pixels = null;
        }
    }
}

/// <summary>A texture that cameras draw into.</summary>
public sealed class RenderTexture(int width, int height) : Texture(width, height)
{
    private RenderTarget? target;

    /// <summary>
    /// Whether a new picture is drawn only after <see cref="Redraw"/>. Otherwise, the camera draws one whenever it is its turn.
    /// </summary>
    public bool OnlyOnDemand { get; set; }

    /// <summary>Whether a new picture has to be drawn. Always true unless <see cref="OnlyOnDemand"/> is set.</summary>
    public bool IsDue { get; private set; } = true;

    internal RenderTarget Drawing => target ??= RenderTarget.ForTexture(Width, Height);

    internal override uint Id => Drawing.Texture;

    public void Redraw() => IsDue = true;

    public override void Dispose()
    {
        if (target is not null)
            GpuDisposalQueue.Targets.Enqueue(target);
        target = null;
        base.Dispose();
    }

    internal void MarkAsDrawn()
    {
        IsDue = !OnlyOnDemand;
        Version++;
    }
}
