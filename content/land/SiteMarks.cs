using System.Numerics;

namespace Drelan.Kesh.Content.Land;

/// <summary>Places the things that stand at a site, as far as they are on the tile that is being made.</summary>
internal sealed class SiteMarks(TileWork tile, Places places, Func<string, Template> template, Site site)
{
    /// <summary>Radius around a fire that stays free for seats and without trees, in metres.</summary>
    private const float FireRoom = 4;

    private readonly int dice = site.Variation;

    public void Put()
    {
        switch (site.Kind)
        {
            case SiteKind.Crossing:
                Put("Waymark", new(2.2f, 1.6f), dice % 360, 1);
                break;
            case SiteKind.Glade when site.Centre == Vector2.Zero:
                // Players enter the world here.
                places.Block(0, 0, 4.5f);
                Put("Waymark", new(4.2f, 9.5f), 25, 1);
                // Room for the fire that burns from the start, and for the first workbench.
                places.Block(5, 4, FireRoom);
                places.Block(-2.8f, 7.5f, 2);
                break;
            case SiteKind.Glade:
                if (Vector2.Distance(LandSites.Mill, site.Centre) < site.Radius)
                {
                    Put("Windmill", LandSites.Mill - site.Centre, 90, 5);
                    // The trader stands clear of the sails, where the path from the start passes.
                    Put("Trader", LandSites.Mill - site.Centre + new Vector2(-3.7f, -3), 270, 0);
                }
                PutGlade();
                break;
            case SiteKind.Pond:
                PutPier();
                break;
            case SiteKind.Idol:
                // Veles waits on the first of these hills.
                Put(site.Centre == StoryPlaces.VelesHill ? "VelesHill" : "Idol", Vector2.Zero, 0, 8);
                Ring(5, 6.5f, "StandingStone");
                break;
            case SiteKind.OldOak:
                Put("OldOak", Vector2.Zero, dice % 360, 5);
                break;
            case SiteKind.FallenGiant:
                Put("FallenGiant", Vector2.Zero, 35, 8);
                break;
            case SiteKind.StoneCircle:
                // The stones are tall enough to stand out against the sky from the next glade.
                Ring(7, site.Radius * 0.55f, "StandingStone", scale: 1.7f);
                break;
            case SiteKind.WoodmanCamp or SiteKind.CookCamp or SiteKind.HunterCamp:
                PutCamp();
                break;
            case SiteKind.ImpTemple:
                places.Block(site.Centre.X, site.Centre.Y, 12);
                // The temple faces the path that leads to it.
                Put("ImpTemple", Vector2.Zero, 270, 6);
                LinePath(["Turnip1", "Turnip2", "Turnip3"], 14, 58, 3.4f, 1.7f, 1.7f);
                LinePath(["OldSpruce"], 16, 76, 0.8f, 4.9f, 13);
                break;
            case SiteKind.VizuvPond:
                places.Block(site.Centre.X, site.Centre.Y, VizuvPond.FloorRadius + 3);
                for (var i = 0; i < 26; i++)
                    Put("DeadTree", LandNoise.Direction(i * 137.5f) * (VizuvPond.FloorRadius + 4.5f + i % 5 * 2.4f), i * 77, 1);
                break;
        }
    }

    /// <summary>Places traces of people in a glade: hay, a well or an old fire.</summary>
    private void PutGlade()
    {
        switch (dice % 4)
        {
            case 0:
                for (var i = 0; i < 4; i++)
                    Put("Haystack", LandNoise.Direction(i * 95 + dice % 90) * (site.Radius * (0.3f + i % 2 * 0.22f)), i * 70, 2);
                for (var i = 0; i < 3; i++)
                    Put("WattleFence", LandNoise.Direction(200 + i * 9) * site.Radius * 0.8f, 200 + i * 9, 1);
                break;
            case 1:
                Put("OldWell", new(3, 2), dice % 360, 2);
                for (var i = 0; i < 4; i++)
                    Put("WattleFence", LandNoise.Direction(30 + i * 14) * 9.5f, 30 + i * 14, 1);
                break;
            case 2:
                Put("OldFire", new(-2, 3), 0, FireRoom);
                break;
        }
    }

    /// <summary>Places a camp that is open towards the start, from where players come.</summary>
    private void PutCamp() => Put(site.Kind.ToString(), Vector2.Zero, StoryPlaces.YawOfCamp(site.Centre), 8);

    /// <summary>Places a pier that leads out over the water, from the bank that is nearest to the start.</summary>
    private void PutPier()
    {
        var home = site.Centre == Vector2.Zero ? Vector2.UnitX : Vector2.Normalize(-site.Centre);
        var shape = tile.GetResult<GroundMasks>().Shape;
        for (var away = site.Radius * 1.7f; away > 2; away -= 0.5f)
        {
            var foot = site.Centre + home * away;
            if (shape.Pond(foot.X, foot.Y) < 0.4f)
                continue;
            var yaw = MathF.Atan2(-home.X, -home.Y) * Maths.ToDegrees;
            Put("Pier", home * (away + 1.2f), yaw, 1.5f, LandShape.WaterLevel);
            return;
        }
    }

    /// <summary>Places things alternately on both sides of the path that arrives from the right (+x).</summary>
    /// <param name="from">Distance of the first thing from the middle of the site, in metres.</param>
    /// <param name="nearest">Smallest distance from the path, in metres.</param>
    private void LinePath(ReadOnlySpan<string> names, float from, float to, float step, float nearest, float furthest)
    {
        var shape = tile.GetResult<GroundMasks>().Shape;
        var angle = 90f;
        for (var number = 0; from + number * step < to; number++)
        {
            var away = from + number * step;
            angle = Enumerable.Range(-8, 17).Select(i => angle + i * 2).MinBy(turn => PathDistance(turn, away));
            var aside = LandNoise.Mix(nearest, furthest, LandNoise.Random(dice, number, names.Length)) * (number % 2 == 0 ? 1 : -1);
            Put(names[number % names.Length], LandNoise.Direction(angle) * away + LandNoise.Direction(angle + 90) * aside,
                angle + 180, 0.5f);
        }

        float PathDistance(float turn, float away)
        {
            var place = site.Centre + LandNoise.Direction(turn) * away;
            return shape.PathDistance(place.X, place.Y) + MathF.Abs(turn - angle) * 0.01f;
        }
    }

    private void Ring(int count, float radius, string name, float scale = 1)
    {
        for (var i = 0; i < count; i++)
            Put(name, LandNoise.Direction(i * 360f / count) * radius, i * 360f / count, 2, scale: scale);
    }

    /// <param name="offset">Position relative to the middle of the site.</param>
    /// <param name="room">Radius around the thing that stays free, in metres. With 0, plants grow as if it weren't there.</param>
    /// <param name="height">Height of the thing, or null to stand on the ground.</param>
    private void Put(string name, Vector2 offset, float yaw, float room, float? height = null, float scale = 1)
    {
        var at = site.Centre + offset;
        if (!tile.Rect.Contains(at.X, at.Y))
            return;
        if (room > 0)
            places.Block(at.X, at.Y, room);
        tile.Objects.Add(new(template(name), new(at.X, height ?? tile.HeightAt(at.X, at.Y), at.Y), yaw, scale));
    }
}
