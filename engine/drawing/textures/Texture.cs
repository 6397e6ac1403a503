namespace Drelan.Engine;

public enum TextureFilter
{
    /// <summary>Smooth at every size.</summary>
    Smooth,

    /// <summary>Crisp when enlarged, calm when made smaller.</summary>
    Crisp,
}

/// <summary>
/// A picture for drawing: rows from top to bottom, four bytes a pixel (red, green, blue, alpha). It may be made and changed
/// on any thread; the drawing thread takes it over when it first needs it.
/// </summary>
public class Texture : IDisposable
{
    private readonly Lock gate = new();
    private byte[]? pixels;
    private uint id;
    private bool changed;

    public Texture(int width, int height, ReadOnlySpan<byte> pixels, TextureFilter filter = TextureFilter.Smooth, bool repeats = false, bool shrinks = false)
    {
        if (pixels.Length != width * height * 4)
            throw new ArgumentException($"{width} by {height} pixels take {width * height * 4} bytes, not {pixels.Length}.", nameof(pixels));
        (Width, Height, Filter, Repeats, Shrinks) = (width, height, filter, repeats, shrinks);
        this.pixels = pixels.ToArray();
        changed = true;
    }

    private protected Texture(int width, int height) => (Width, Height) = (width, height);

    public int Width { get; }

    public int Height { get; }

    public TextureFilter Filter { get; }

    public bool Repeats { get; }

    /// <summary>Keeps smaller copies of itself, for pictures often seen small.</summary>
    public bool Shrinks { get; }

    /// <summary>Told once it is gone; its name in the graphics library is no longer valid then.</summary>
    public bool IsDisposed { get; private set; }

    /// <summary>Counts its pictures.</summary>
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
        // Whoever draws next frees it: this may be any thread.
        if (id != 0)
            GpuWaste.Textures.Enqueue(id);
        id = 0;
        GC.SuppressFinalize(this);
    }

    /// <summary>Its name in the graphics library. Only on the drawing thread, and only with a window.</summary>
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

    /// <summary>Asks for a new picture soon. Without it, its camera redraws whenever it is its turn.</summary>
    public bool OnlyOnDemand { get; set; }

    /// <summary>Waits to be drawn. One that is drawn all the time always does.</summary>
    public bool IsDue { get; private set; } = true;

    internal RenderTarget Drawing => target ??= RenderTarget.ForTexture(Width, Height);

    internal override uint Id => Drawing.Texture;

    public void Redraw() => IsDue = true;

    public override void Dispose()
    {
        if (target is not null)
            GpuWaste.Targets.Enqueue(target);
        target = null;
        base.Dispose();
    }

    internal void Drawn()
    {
        IsDue = !OnlyOnDemand;
        Version++;
    }
}
