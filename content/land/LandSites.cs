using System.Numerics;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Content.Land;

public enum SiteKind
{
    /// <summary>A bend of the path in the forest.</summary>
    Crossing,

    /// <summary>Level grass under an open sky, where players can build.</summary>
    Glade,
    Pond,

    /// <summary>The one pond of Vizuv: large, with a level floor in its middle, see <see cref="Land.VizuvPond"/>.</summary>
    VizuvPond,

    /// <summary>A hill with a carved idol, seen from far.</summary>
    Idol,
    StoneCircle,
    OldOak,
    FallenGiant,

    /// <summary>The temple of the imps, in the thickest part of the woods.</summary>
    ImpTemple,

    /// <summary>A camp whose owner has a trade and lives alone until a village has work for him, as in the next two.</summary>
    WoodmanCamp,
    CookCamp,
    HunterCamp,
}

/// <param name="Radius">Radius of the glade, the water or the hilltop, in metres.</param>
public sealed record Site(SiteKind Kind, Vector2 Centre, float Radius)
{
    public bool IsWater => Kind is SiteKind.Pond or SiteKind.VizuvPond;

    /// <summary>The point at which footpaths arrive.</summary>
    public Vector2 Gate => Kind == SiteKind.VizuvPond ? Land.VizuvPond.RoadEnd : Centre;

    /// <summary>A number that makes sites of one kind differ from each other. It is the same for every tile.</summary>
    public int Variation => Math.Abs((int)(Centre.X * 7 + Centre.Y * 13));

    /// <summary>Height of the site above the hills around it, in metres.</summary>
    public float Mound => Kind switch
    {
        SiteKind.Idol => 7,
        SiteKind.StoneCircle => 5,
        SiteKind.OldOak => 4,
        _ => 0,
    };
}

/// <summary>
/// The sites of the land, one in each cell of a wide grid, and the footpaths between neighbours. The land has no end; only the
/// sites around the start are set by hand.
/// </summary>
public static class LandSites
{
    /// <summary>Distance between the middles of two cells, in metres.</summary>
    public const float CellSize = 128;

    /// <summary>An old mill at the edge of the glade next to the start.</summary>
    public static readonly Vector2 Mill = new(96, -12);

    /// <summary>
    /// What players see from the start, through lanes without trees: the hill of Veles, the hill with the stone circle, and the mill.
    /// </summary>
    public static readonly IReadOnlyList<Vector2> Views = [StoryPlaces.VelesHill, new(-22, -118), Mill];

    private const int PathPoints = 9;

    private static readonly Dictionary<(int, int), Site> drawn = new()
    {
        [(0, 0)] = new(SiteKind.Glade, new(0, 0), 27),
        [(0, 1)] = new(SiteKind.Idol, StoryPlaces.VelesHill, 13),
        [(-1, 0)] = new(SiteKind.Pond, new(-74, 38), 17),
        [(1, 0)] = new(SiteKind.Glade, new(118, -14), 30),
        [(0, -1)] = new(SiteKind.StoneCircle, Views[1], 15),
        [(-1, 1)] = new(SiteKind.FallenGiant, new(-118, 142), 12),
        [(1, 1)] = new(SiteKind.Pond, new(141, 109), 13),
        [(1, -1)] = new(SiteKind.OldOak, new(116, -139), 16),
        [(-1, -1)] = new(SiteKind.WoodmanCamp, StoryPlaces.Camps[SpecialistNPCType.Woodman], 10),
        [(2, 0)] = new(SiteKind.CookCamp, StoryPlaces.Camps[SpecialistNPCType.Cook], 10),
        [(1, -2)] = new(SiteKind.HunterCamp, StoryPlaces.Camps[SpecialistNPCType.Hunter], 10),
        [(-2, 1)] = new(SiteKind.ImpTemple, StoryPlaces.ImpTemple, 11),
        [(2, 3)] = new(SiteKind.VizuvPond, VizuvPond.Centre, VizuvPond.Radius),
    };

    /// <summary>
    /// Paths that exist in every world, because they lead to places of the story: the cell in which each begins, and whether it leads
    /// to the next row. The first is the only path to the temple of the imps, and the last the only one to Vizuv.
    /// </summary>
    private static readonly HashSet<(int Column, int Row, bool ToNextRow)> ways =
    [
        (-2, 1, false), (-1, 1, false), (-1, -1, false), (-1, -1, true), (1, -2, true), (1, 1, true), (1, 2, false), (2, 2, true),
    ];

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

    /// <summary>Whether a site is one to which only a single, fixed path leads.</summary>
    private static bool IsHidden(int seed, int column, int row) => At(seed, column, row).Kind is SiteKind.ImpTemple or SiteKind.VizuvPond;

    /// <summary>
    /// Returns the footpath from the site of a cell to that of the next column or row, as a line of points. Empty if there is no path.
    /// </summary>
    public static Vector2[] Path(int seed, int column, int row, bool toNextRow)
    {
        var dice = seed + (toNextRow ? 6 : 5);
        var next = toNextRow ? (column, row + 1) : (column + 1, row);
        var isSure = ways.Contains((column, row, toNextRow));
        if (!isSure && (IsHidden(seed, column, row) || IsHidden(seed, next.Item1, next.Item2)
            || (Math.Abs(column) + Math.Abs(row) > 1 && LandNoise.Random(dice, column, row) > 0.62f)))
            return [];
        var from = At(seed, column, row).Gate;
        var to = At(seed, next.Item1, next.Item2).Gate;
        var side = new Vector2(from.Y - to.Y, to.X - from.X);
        var (first, second) = (Bend(1), Bend(2));
        var points = new Vector2[PathPoints];
        for (var i = 0; i < PathPoints; i++)
        {
            var t = i / (PathPoints - 1f);
            // Vector2.Lerp would round differently from processor to processor.
            points[i] = from + (to - from) * t + side * (3 * t * (1 - t) * ((1 - t) * first + t * second));
        }
        return points;

        float Bend(int which) => (LandNoise.Random(dice + which * 10, column, row) - 0.5f) * 0.9f;
    }
}
