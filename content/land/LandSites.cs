using System.Numerics;

namespace Drelan.Kesh.Content.Land;

/// <summary>What a place of the land is known for.</summary>
public enum SiteKind
{
    /// <summary>A bend of the path in the forest.</summary>
    Crossing,

    /// <summary>Level grass under an open sky: a place to build.</summary>
    Glade,
    Pond,

    /// <summary>The one pond of Vizuv: large, with a level floor in its middle, see <see cref="Land.VizuvPond"/>.</summary>
    VizuvPond,

    /// <summary>A hill with a carved idol, seen from far.</summary>
    Idol,
    StoneCircle,
    OldOak,
    FallenGiant,

    /// <summary>Where the imps worship, in the thickest of the woods.</summary>
    ImpTemple,
}

/// <param name="Radius">Metres of the glade, the water or the hilltop.</param>
public sealed record Site(SiteKind Kind, Vector2 Centre, float Radius)
{
    public bool IsWater => Kind is SiteKind.Pond or SiteKind.VizuvPond;

    /// <summary>Places of one kind differ by this; it is the same from all tiles.</summary>
    public int Dice => Math.Abs((int)(Centre.X * 7 + Centre.Y * 13));

    /// <summary>Metres above the hills around.</summary>
    public float Mound => Kind switch
    {
        SiteKind.Idol => 7,
        SiteKind.StoneCircle => 2,
        SiteKind.OldOak => 1.5f,
        _ => 0,
    };
}

/// <summary>
/// The places of the land, one in each cell of a wide grid, and the footpaths between neighbours. The land knows no end; only
/// the surroundings of the start are drawn by hand.
/// </summary>
public static class LandSites
{
    /// <summary>Metres between the cells' middles.</summary>
    public const float CellSize = 128;

    /// <summary>Metres to the right for each metre forward, from the start to the first idol.</summary>
    public const float VistaSlope = 14 / 121f;

    private const int PathPoints = 9;

    private static readonly Dictionary<(int, int), Site> drawn = new()
    {
        [(0, 0)] = new(SiteKind.Glade, new(0, 0), 27),
        [(0, 1)] = new(SiteKind.Idol, new(14, 121), 13),
        [(-1, 0)] = new(SiteKind.Pond, new(-74, 38), 17),
        [(1, 0)] = new(SiteKind.Glade, new(118, -14), 30),
        [(0, -1)] = new(SiteKind.StoneCircle, new(-22, -118), 15),
        [(-1, 1)] = new(SiteKind.FallenGiant, new(-118, 142), 12),
        [(1, 1)] = new(SiteKind.Pond, new(141, 109), 13),
        [(1, -1)] = new(SiteKind.OldOak, new(116, -139), 16),
        [(-1, -1)] = new(SiteKind.Glade, new(-133, -112), 24),
        [(-2, 1)] = new(SiteKind.ImpTemple, new(-243, 158), 11),
        [(2, 3)] = new(SiteKind.VizuvPond, VizuvPond.Centre, VizuvPond.Radius),
    };

    /// <summary>The path that begins in that cell, from the temple of the imps to the fallen giant.</summary>
    private static readonly (int, int, bool) wayToTemple = (-2, 1, false);

    public static Site At(int seed, int column, int row)
    {
        if (drawn.TryGetValue((column, row), out var site))
            return site;
        var share = LandNoise.Random(seed + 1, column, row);
        var kind = share switch
        {
            < 0.28f => SiteKind.Crossing,
            < 0.56f => SiteKind.Glade,
            < 0.79f => SiteKind.Pond,
            < 0.85f => SiteKind.Idol,
            < 0.90f => SiteKind.StoneCircle,
            < 0.96f => SiteKind.OldOak,
            _ => SiteKind.FallenGiant,
        };
        var centre = new Vector2(
            (column + (LandNoise.Random(seed + 2, column, row) - 0.5f) * 0.7f) * CellSize,
            (row + (LandNoise.Random(seed + 3, column, row) - 0.5f) * 0.7f) * CellSize);
        var size = LandNoise.Random(seed + 4, column, row);
        var radius = kind switch
        {
            SiteKind.Crossing => 4,
            SiteKind.Glade => 17 + 13 * size,
            SiteKind.Pond => 9 + 10 * size,
            _ => 12 + 4 * size,
        };
        return new(kind, centre, radius);
    }

    /// <summary>Only one path leads there.</summary>
    private static bool IsHidden(int seed, int column, int row) => At(seed, column, row).Kind == SiteKind.ImpTemple;

    /// <summary>The footpath from this cell's place to that of the next column or row, as a row of points; none where there is none.</summary>
    public static Vector2[] Path(int seed, int column, int row, bool toNextRow)
    {
        var dice = seed + (toNextRow ? 6 : 5);
        var next = toNextRow ? (column, row + 1) : (column + 1, row);
        if (IsHidden(seed, column, row) || IsHidden(seed, next.Item1, next.Item2))
        {
            if ((column, row, toNextRow) != wayToTemple)
                return [];
        }
        else if (Math.Abs(column) + Math.Abs(row) > 1 && LandNoise.Random(dice, column, row) > 0.62f)
            return [];
        var from = At(seed, column, row).Centre;
        var to = At(seed, next.Item1, next.Item2).Centre;
        var side = new Vector2(from.Y - to.Y, to.X - from.X);
        var (first, second) = (Bend(1), Bend(2));
        var points = new Vector2[PathPoints];
        for (var i = 0; i < PathPoints; i++)
        {
            var t = i / (PathPoints - 1f);
            // Not Vector2.Lerp, which rounds differently from processor to processor.
            points[i] = from + (to - from) * t + side * (3 * t * (1 - t) * ((1 - t) * first + t * second));
        }
        return points;

        float Bend(int which) => (LandNoise.Random(dice + which * 10, column, row) - 0.5f) * 0.9f;
    }
}
