namespace Drelan.Engine;

/// <summary>Receives the pixels of the texture that all interface elements share. Each has two bytes: brightness and coverage.</summary>
internal interface IPageTexture
{
    /// <summary>Replaces the texture with an empty one of this size in pixels.</summary>
    void Reset(int width, int height);

    void Update(int x, int y, int width, int height, ReadOnlySpan<byte> pixels);
}

/// <summary>
/// The texture that letters, icons, panels and ornaments share, so that a screen is one draw call. Pictures are added when they are first
/// needed. The page starts as half a square, which most games never fill, and becomes a whole one when it is full. After that, a full page
/// is emptied, and only grows if a single screen fills it.
/// </summary>
internal sealed class SpritePage
{
    private const int Step = 4;
    private const int Largest = 8192;

    private readonly Dictionary<PixmapKey, Patch> patches = [];
    private readonly Dictionary<GlyphKey, Glyph> glyphs = [];
    private readonly IPageTexture? texture;
    private int[] heights = [];

    public SpritePage(IPageTexture? texture, int size = 2048)
    {
        this.texture = texture;
        Reset(size, size / 2);
    }

    public int Width { get; private set; }

    public int Height { get; private set; }

    public bool IsWhole => Height == Width;

    /// <summary>Whether a picture found no space. Everything that was drawn since then is incomplete.</summary>
    public bool IsFull { get; private set; }

    /// <summary>Removes all pictures.</summary>
    public void Reset() => Reset(Width, Height);

    /// <summary>Replaces the page with an empty larger one. Returns false if it already has its greatest size.</summary>
    public bool Grow()
    {
        if (IsWhole && Width >= Largest)
            return false;
        var side = IsWhole ? Width * 2 : Width;
        Reset(side, side);
        return true;
    }

    private void Reset(int width, int height)
    {
        (Width, Height) = (width, height);
        IsFull = false;
        patches.Clear();
        glyphs.Clear();
        heights = new int[Width / Step];
        Array.Fill(heights, Step);
        texture?.Reset(Width, Height);
        // A block of white pixels, which plain areas are drawn with.
        texture?.Update(0, 0, 3, 3, [255, 255, 255, 255, 255, 255, 255, 255, 255, 255, 255, 255, 255, 255, 255, 255, 255, 255]);
    }

    public Patch Find(PixmapKey key)
    {
        if (patches.TryGetValue(key, out var patch))
            return patch;
        return patches[key] = Add(key.Maker.Make(key));
    }

    public Glyph Find(GlyphKey key)
    {
        if (glyphs.TryGetValue(key, out var glyph))
            return glyph;
        var (picture, left, bottom) = key.Face.Draw(key);
        return glyphs[key] = new(picture is null ? default : Add(picture), (short)left, (short)bottom);
    }

    private Patch Add(Pixmap picture)
    {
        // Add a pixel on each side, as the edges of neighbouring pictures would show otherwise.
        var (width, height) = (picture.Width + 2, picture.Height + 2);
        if (!FindRoom(width, height, out var x, out var y))
        {
            IsFull = true;
            return default;
        }
        texture?.Update(x, y, width, height, WithBorder(picture, width, height));
        return new((short)(x + 1), (short)(y + 1), (short)picture.Width, (short)picture.Height);
    }

    /// <summary>Finds the lowest place that is wide enough, using the height to which each strip of columns is filled.</summary>
    private bool FindRoom(int width, int height, out int x, out int y)
    {
        var strips = (width + Step - 1) / Step;
        var (lowest, place) = (int.MaxValue, 0);
        for (var strip = 0; strip + strips <= heights.Length; strip++)
        {
            var highest = 0;
            for (var next = strip; next < strip + strips && highest < lowest; next++)
                highest = Math.Max(highest, heights[next]);
            if (highest < lowest)
                (lowest, place) = (highest, strip);
        }
        (x, y) = (place * Step, lowest);
        if (lowest > Height - height)
            return false;
        heights.AsSpan(place, strips).Fill(lowest + height);
        return true;
    }

    private static byte[] WithBorder(Pixmap picture, int width, int height)
    {
        var pixels = new byte[width * height * 2];
        for (var y = 0; y < height; y++)
            for (var x = 0; x < width; x++)
            {
                var (fromX, fromY) = (x - 1, y - 1);
                if (picture.Wraps)
                    (fromX, fromY) = ((fromX + picture.Width) % picture.Width, (fromY + picture.Height) % picture.Height);
                var nearX = Math.Clamp(fromX, 0, picture.Width - 1);
                var nearY = Math.Clamp(fromY, 0, picture.Height - 1);
                var from = nearY * picture.Width + nearX;
                var to = (y * width + x) * 2;
                pixels[to] = picture.Brightness?[from] ?? 255;
                pixels[to + 1] = (nearX, nearY) == (fromX, fromY) ? picture.Coverage[from] : (byte)0;
            }
        return pixels;
    }
}
