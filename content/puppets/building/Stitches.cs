namespace Drelan.Kesh.Content.Puppets;

/// <summary>
/// The embroidery of clothes: a texture with rows of stitches that repeat sideways. Red marks thread, green marks darker cloth.
/// </summary>
public static class Stitches
{
    public const int Rows = 16;

    /// <summary>An empty row. Trousers with a row of stitches are cut closer, and this one gives them that cut without stitches.</summary>
    public const int Plain = 15;

    public const int Stars = 1;
    public const int Zigzag = 2;
    public const int Bast = 3;
    public const int Stripes = 4;
    public const int Belt = 6;
    public const int Placket = 8;
    public const int Scales = 9;

    /// <summary>Width and height of one repeat, in stitches. A stitch is one pixel.</summary>
    private const int Size = 16;

    private static readonly Lazy<Texture> texture = new(Make);

    public static Texture Texture => texture.Value;

    private static Texture Make()
    {
        var pixels = new byte[Size * Size * Rows * 4];
        for (var i = 0; i < pixels.Length; i += 4)
        {
            var (row, y, x) = (i / 4 / Size / Size, i / 4 / Size % Size, i / 4 % Size);
            pixels[i] = HasThread(row, x, y) ? byte.MaxValue : (byte)0;
            pixels[i + 1] = IsDark(row, x, y) ? byte.MaxValue : (byte)0;
            pixels[i + 3] = byte.MaxValue;
        }
        return new(Size, Size * Rows, pixels, TextureFilter.Crisp, repeats: true, shrinks: true);
    }

    private static bool HasThread(int row, int x, int y)
    {
        var (beside, above) = (MathF.Abs(x - 7.5f), MathF.Abs(y - 7.5f));
        var ring = (int)(beside + above);
        return row switch
        {
            Stars => y is not (1 or 14) && (y is 0 or 15 || y is 2 or 13 && x % 2 == 0 || IsStar(beside, above, ring)),
            Zigzag => y is 1 or 14 || y is >= 4 and <= 11 && (y - 4) / 2 == ((x & 7) < 4 ? x & 3 : 3 - (x & 3)),
            Placket => x is 1 or 14 || beside < 5.6f && ring is 5 or 6 or 2 or 0,
            _ => false,
        };
    }

    private static bool IsStar(float beside, float above, int ring) =>
        above < 5.6f && (ring is 5 or 2 or 0 || ring == 3 && beside > 1 && above > 1) || above is < 5 and > 2.5f && beside > 6;

    private static bool IsDark(int row, int x, int y) => row switch
    {
        Bast => (x / 4 + y / 4) % 2 == 0 ? x % 4 == 0 || y % 4 == 3 : y % 4 == 0,
        Stripes => x % 8 is 0 or 1,
        Belt => (int)(MathF.Abs(x - 7.5f) + MathF.Abs(y - 7.5f)) is 5 or 6 or <= 1,
        Scales => IsScaleEdge(x, y),
        _ => false,
    };

    private static bool IsScaleEdge(int x, int y)
    {
        var here = MathF.Sqrt((x - 7.5f) * (x - 7.5f) + (y - 16) * (y - 16));
        var beside = (x + 8) % 16 - 7.5f;
        var between = MathF.Sqrt(beside * beside + (y - 8) * (y - 8));
        return (int)here % 8 < 1 || (int)between == 8 && y < 8;
    }
}
