using System.Numerics;

namespace Drelan.Kesh.Content.Land;

/// <summary>
/// Heights, water, paths and woods around one tile, as functions of the position. The results don't depend on the tile, so that
/// tiles meet without seams.
/// </summary>
public sealed class LandShape
{
    /// <summary>All water of the land stands at this height.</summary>
    public const float WaterLevel = -0.38f;

    /// <summary>Distance from a pond's shore in which the hills come down to the pond, in metres.</summary>
    private const float Valley = 62;

    private const float PathReach = 9;

    private readonly int seed;
    private readonly List<(Site Site, float Level)> sites = [];
    private readonly List<Site> ponds;
    private readonly List<(Vector2 From, Vector2 To)> paths = [];

    public LandShape(int seed, LandRect area)
    {
        this.seed = seed;
        // Two more cells on each side, as no site or path reaches further.
        var (column, row) = (Cell(area.X) - 2, Cell(area.Z) - 2);
        var (endColumn, endRow) = (Cell(area.EndX) + 2, Cell(area.EndZ) + 2);
        var found = new List<Site>();
        for (var z = row; z <= endRow; z++)
            for (var x = column; x <= endColumn; x++)
            {
                var site = LandSites.At(seed, x, z);
                found.Add(site);
                AddPath(area, LandSites.Path(seed, x, z, toNextRow: false));
                AddPath(area, LandSites.Path(seed, x, z, toNextRow: true));
            }
        ponds = found.FindAll(site => site.IsWater);
        Crossings = found.FindAll(site => site.Kind == SiteKind.Crossing);
        foreach (var site in found)
            if (site.Kind != SiteKind.Crossing)
                sites.Add((site, LevelOf(site)));
    }

    /// <summary>All sites whose surroundings reach the area, except for crossings.</summary>
    public IEnumerable<Site> Sites => sites.Select(entry => entry.Site);

    /// <summary>The sites where paths meet in the woods.</summary>
    public IReadOnlyList<Site> Crossings { get; }

    /// <summary>Returns 0 on dry land and 1 where a pond is deepest.</summary>
    public float Pond(float x, float z)
    {
        var deepest = 0f;
        foreach (var (site, _) in sites)
            if (site.IsWater && Away(site, x, z) is var away && away < site.Radius * 1.5f + 9)
            {
                // Vizuv's pond is nearly round, so that deep water surrounds its floor on all sides.
                var bays = site.Kind == SiteKind.VizuvPond ? 0.3f : 1.35f;
                var wobble = (LandNoise.Value(seed + 20, x * 0.22f, z * 0.22f) - 0.5f) * 4
                    + (LandNoise.Layered(seed + 27, x * 0.047f, z * 0.047f, 2) - 0.5f) * site.Radius * bays;
                deepest = MathF.Max(deepest, Maths.SmoothStep(site.Radius + 3.2f, site.Radius - 4.5f, away + wobble));
            }
        return deepest;
    }

    /// <summary>Returns 0 in the open forest and 1 in the middle of a glade, a pond or another site without trees.</summary>
    public float Clearing(float x, float z)
    {
        var most = 0f;
        foreach (var (site, _) in sites)
            if (Away(site, x, z) is var away && away < site.Radius * 1.5f + 12)
            {
                var wobble = (LandNoise.Value(seed + 21, x * 0.06f, z * 0.06f) - 0.5f) * 10;
                most = MathF.Max(most, Maths.SmoothStep(site.Radius * 1.3f + 6, site.Radius * 0.8f, away + wobble));
            }
        return MathF.Max(most, Vista(x, z));
    }

    /// <summary>Returns 1 in the lanes without trees that open a view from the start, 0 elsewhere.</summary>
    private static float Vista(float x, float z)
    {
        var most = 0f;
        if (MathF.Abs(x) > 130 || MathF.Abs(z) > 130)
            return most;
        foreach (var view in LandSites.Views)
        {
            var length = MathF.Sqrt(view.X * view.X + view.Y * view.Y);
            var along = (x * view.X + z * view.Y) / length;
            if (along >= 0 && along <= length - 3)
                most = MathF.Max(most, Maths.SmoothStep(13 + along * 0.05f, 6, MathF.Abs(x * view.Y - z * view.X) / length));
        }
        return most;
    }

    /// <summary>Returns the distance to the middle of the nearest footpath in metres, at most 9.</summary>
    public float PathDistance(float x, float z)
    {
        var place = Straighten(x, z);
        var nearest = PathReach * PathReach;
        foreach (var (from, to) in paths)
        {
            var way = to - from;
            var share = Math.Clamp(Vector2.Dot(place - from, way) / way.LengthSquared(), 0, 1);
            nearest = MathF.Min(nearest, Vector2.DistanceSquared(place, from + way * share));
        }
        foreach (var (site, _) in sites)
            if (site.Kind == SiteKind.ImpTemple)
            {
                // The ground in front of the temple's mouth, trodden by the imps.
                var away = MathF.Max(0, Vector2.Distance(site.Centre - new Vector2(4, 0), place) - 6);
                nearest = MathF.Min(nearest, away * away);
            }
        return MathF.Sqrt(nearest);
    }

    /// <summary>
    /// Removes the small bends of the footpaths: returns where a place lies relative to the straight paths that were planned.
    /// </summary>
    public Vector2 Straighten(float x, float z) => new(
        x + (LandNoise.Layered(seed + 22, x * 0.045f, z * 0.045f, 2) - 0.5f) * 11,
        z + (LandNoise.Layered(seed + 23, x * 0.045f, z * 0.045f, 2) - 0.5f) * 11);

    /// <summary>Returns the density of the forest if nothing were cleared: 0 is open meadow, 1 is thicket.</summary>
    public float Woods(float x, float z)
    {
        var density = LandNoise.Layered(seed + 24, x * 0.0125f, z * 0.0125f, 3);
        // The start lies in a glade of the forest in every world.
        var away = MathF.Sqrt(x * x + z * z);
        density += 0.16f * Maths.SmoothStep(34, 52, away) * Maths.SmoothStep(120, 80, away);
        return Maths.SmoothStep(0.44f, 0.58f, density + 0.4f * Gloom(x, z));
    }

    /// <summary>Returns the kind of trees: 0 for spruces alone, 1 for birches and oaks alone.</summary>
    public float Leaves(float x, float z) =>
        Maths.SmoothStep(0.4f, 0.6f, LandNoise.Layered(seed + 28, x * 0.017f, z * 0.017f, 2)) * (1 - Gloom(x, z));

    /// <summary>Returns 1 in the dark spruce forest around the temple of the imps, 0 elsewhere.</summary>
    private float Gloom(float x, float z)
    {
        foreach (var (site, _) in sites)
            if (site.Kind == SiteKind.ImpTemple)
                return Maths.SmoothStep(90, 52, Away(site, x, z));
        return 0;
    }

    /// <summary>Computes all properties of the ground at a point.</summary>
    public Ground GroundAt(float x, float z) => new(
        x, z, Pond(x, z), Clearing(x, z), Woods(x, z), PathDistance(x, z), Leaves(x, z), BaseHeight(x, z), Patches(x, z));

    public float Height(float x, float z, in Ground ground)
    {
        var height = ground.BaseHeight;
        height += (LandNoise.Layered(seed + 25, x * 0.07f, z * 0.07f, 2) - 0.5f) * 1.1f * (1 - 0.6f * ground.Clearing);
        height = LandNoise.Mix(height, WaterLevel + 0.18f, Maths.SmoothStep(0, 0.42f, ground.Pond));
        // Ponds are at most chest-deep, and every bank can be walked up.
        height -= Maths.SmoothStep(0.4f, 1, ground.Pond) * 1.3f;
        foreach (var pond in ponds)
            if (pond.Kind == SiteKind.VizuvPond && Away(pond, x, z) is var away && away < pond.Radius)
                height = VizuvPond.Level(height, new Vector2(x, z) - pond.Centre);
        return height - 0.07f * Maths.SmoothStep(1.1f, 0.4f, ground.Path) * (1 - ground.Pond);
    }

    private void AddPath(LandRect area, Vector2[] points)
    {
        for (var i = 1; i < points.Length; i++)
        {
            var (from, to) = (points[i - 1], points[i]);
            var (least, most) = (Vector2.Min(from, to) - new Vector2(PathReach + 6), Vector2.Max(from, to) + new Vector2(PathReach + 6));
            if (least.X < area.EndX && most.X > area.X && least.Y < area.EndZ && most.Y > area.Z)
                paths.Add((from, to));
        }
    }

    private static int Cell(float place) => (int)MathF.Floor(place / LandSites.CellSize + 0.5f);

    private static float Away(Site site, float x, float z) => Vector2.Distance(site.Centre, new(x, z));

    /// <summary>Returns the height of the long hills, which come down to the ponds.</summary>
    private float Hills(float x, float z, List<Site> near)
    {
        var height = 1.1f + 24 * Maths.SmoothStep(0.25f, 0.95f, LandNoise.Layered(seed + 26, x * 0.0062f, z * 0.0062f, 3));
        foreach (var pond in near)
            if (Away(pond, x, z) is var away && away < pond.Radius + Valley)
                height = LandNoise.Mix(height, 0.45f, Maths.SmoothStep(pond.Radius + Valley, pond.Radius + 5, away));
        return height;
    }

    /// <summary>Returns the dryness of the meadow: lush towards 0, dry towards 1.</summary>
    public float Patches(float x, float z) => LandNoise.Layered(seed + 30, x * 0.05f, z * 0.05f, 3);

    /// <summary>Returns the height of the hills with the sites on them.</summary>
    public float BaseHeight(float x, float z)
    {
        var height = Hills(x, z, ponds);
        foreach (var (site, level) in sites)
            if (!site.IsWater && Away(site, x, z) is var away && away < site.Radius * 2.6f)
                height = LandNoise.Mix(height, level, Maths.SmoothStep(site.Radius * 2.6f, site.Radius * 0.75f, away));
        return height;
    }

    /// <summary>
    /// Returns the height of the land at the middle of a site. It depends on the site's own surroundings only, and so is the
    /// same for every tile.
    /// </summary>
    private float LevelOf(Site site)
    {
        var (column, row) = (Cell(site.Centre.X), Cell(site.Centre.Y));
        var near = new List<Site>();
        for (var z = row - 1; z <= row + 1; z++)
            for (var x = column - 1; x <= column + 1; x++)
                if (LandSites.At(seed, x, z) is { IsWater: true } pond)
                    near.Add(pond);
        return MathF.Max(0.5f, Hills(site.Centre.X, site.Centre.Y, near)) + site.Mound;
    }
}
