namespace Drelan.Kesh.Common.Kit;

/// <summary>
/// A cross-stitch pattern that can be repeated to a band. Symmetric patterns are written as a half or a quarter and mirrored.
/// </summary>
public sealed class Embroidery : IPixmapMaker
{
    private readonly string[] rows;

    private Embroidery(params string[] rows) => this.rows = rows;

    public static readonly Embroidery Star = new Embroidery(
        "....#....",
        "....##...",
        "....###..",
        "....####.",
        "####.###.",
        ".####.##.",
        "..####.#.",
        "...####..",
        "........#").MirroredSideways().MirroredDown();

    public static readonly Embroidery Diamond = Drawn(7, 7, static (x, y) => Math.Abs(x - 3) + Math.Abs(y - 3) is 0 or 3);

    /// <summary>Eight-pointed stars with diamonds between them.</summary>
    public static readonly Embroidery Stars = Beside(Star, Gap(2), Diamond, Gap(2));

    public static readonly Embroidery Zigzag = Drawn(8, 5, static (x, y) => Math.Abs(x - 4) == y);

    public static readonly Embroidery Rhombs = Drawn(10, 9, static (x, y) =>
        Math.Abs(x - 5) + Math.Abs(y - 4) is var ring && (ring is 4 or <= 1 || ring == 5 && y == 4));

    public static readonly Embroidery Teeth = Drawn(4, 3, static (x, y) => Math.Abs(x - 2) <= y && !(x == 0 && y < 2) || y == 2);

    public static readonly Embroidery Dashes = Drawn(3, 1, static (x, _) => x < 2);

    public static readonly Embroidery Bird = new(
        "..........#.#.",
        "..........###.",
        "#.........####",
        "##.......###..",
        "###......###..",
        "####....###...",
        ".#########....",
        "..########....",
        "...######.....",
        "....####......",
        ".....##.......",
        "....#..#......",
        "...##.##......");

    private static readonly Embroidery tree = new Embroidery(
        ".....#",
        "....##",
        "..#..#",
        "...#.#",
        "....##",
        ".#...#",
        "..#..#",
        "...#.#",
        "....##",
        ".....#",
        ".....#",
        "....##",
        "...###").MirroredSideways();

    /// <summary>Two birds beside the tree of life.</summary>
    public static readonly Embroidery Birds = Beside(Diamond, Gap(1), Bird, Gap(1), tree, Gap(1), Bird.Turned(), Gap(1), Diamond);

    /// <summary>Width of the pattern, in stitches.</summary>
    public int Width => rows[0].Length;

    public int Height => rows.Length;

    /// <summary>
    /// Draws the pattern once. The key holds the size of a stitch in pixels, and 1 for a vertical band or 0 for a horizontal one.
    /// </summary>
    public Pixmap Make(PixmapKey key)
    {
        var (cell, isUpright) = (key.A, key.B == 1);
        var (columns, lines) = isUpright ? (Height, Width) : (Width, Height);
        var picture = new Pixmap(columns * cell, lines * cell) { Brightness = new byte[columns * cell * lines * cell], Wraps = true };
        for (var line = 0; line < lines; line++)
            for (var column = 0; column < columns; column++)
                if ((isUpright ? rows[column][line] : rows[line][column]) == '#')
                    Stitch(picture, column, line, cell);
        return picture;
    }

    /// <summary>Draws a stitch: two diagonal threads, the upper one lighter.</summary>
    private static void Stitch(Pixmap picture, int column, int line, int cell)
    {
        var tone = 0.94f + 0.08f * TextureNoise.At(column, line, 3);
        for (var y = 0; y < cell; y++)
            for (var x = 0; x < cell; x++)
            {
                var (right, down) = ((x + 0.5f) / cell * 2 - 1, (y + 0.5f) / cell * 2 - 1);
                var (upper, lower) = (Thread(right - down, cell), Thread(right + down, cell));
                var at = (line * cell + y) * picture.Width + column * cell + x;
                picture.Coverage[at] = TextureNoise.ToByte(MathF.Max(MathF.Max(upper, lower), 0.35f));
                picture.Brightness![at] = TextureNoise.ToByte((lower > upper ? 0.86f : 1) * tone);
            }
    }

    /// <summary>
    /// Returns how much of a pixel a thread covers, from 0 to 1. The distance to the middle of the thread is in half stitches.
    /// </summary>
    private static float Thread(float away, int cell)
    {
        var thickness = cell < 4 ? 2 : 0.62f;
        return Math.Clamp((thickness - MathF.Abs(away) * 0.707f) * cell / 1.4f + 0.5f, 0, 1);
    }

    private static Embroidery Drawn(int width, int height, Func<int, int, bool> isSet) => new([.. Enumerable.Range(0, height)
        .Select(y => string.Concat(Enumerable.Range(0, width).Select(x => isSet(x, y) ? '#' : '.')))]);

    private static Embroidery Gap(int width) => Drawn(width, 1, static (_, _) => false);

    private static Embroidery Beside(params Embroidery[] patterns)
    {
        var height = patterns.Max(pattern => pattern.Height);
        return new([.. Enumerable.Range(0, height).Select(row => string.Concat(patterns.Select(pattern => pattern.RowOf(row, height))))]);
    }

    /// <summary>Returns a row of this pattern, centred in the given height.</summary>
    private string RowOf(int row, int height)
    {
        var own = row - (height - Height) / 2;
        return own >= 0 && own < Height ? rows[own] : new('.', Width);
    }

    private Embroidery MirroredSideways() => new([.. rows.Select(row => row + string.Concat(row.Reverse().Skip(1)))]);

    private Embroidery MirroredDown() => new([.. rows, .. rows.Reverse().Skip(1)]);

    private Embroidery Turned() => new([.. rows.Select(row => string.Concat(row.Reverse()))]);
}
