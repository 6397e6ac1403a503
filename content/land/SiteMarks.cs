using System.Numerics;

namespace Drelan.Kesh.Content.Land;

/// <summary>What stands at one of the land's places, as far as it is on the tile in the making.</summary>
internal sealed class SiteMarks(TileWork tile, Places places, Func<string, Template> template, Site site)
{
    /// <summary>Metres round a fire: it has seats, and nobody lights one under a tree.</summary>
    private const float FireRoom = 4;

    private readonly int dice = site.Dice;

    public void Put()
    {
        switch (site.Kind)
        {
            case SiteKind.Crossing:
                Put("Waymark", new(2.2f, 1.6f), dice % 360, 1);
                break;
            case SiteKind.Glade when site.Centre == Vector2.Zero:
                // Here players come into the world.
                places.Block(0, 0, 4.5f);
                Put("Waymark", new(4.2f, 9.5f), 25, 1);
                // Here burns the fire that is there from the start, and here stands the first workbench.
                places.Block(5, 4, FireRoom);
                places.Block(-2.8f, 7.5f, 2);
                break;
            case SiteKind.Glade:
                if (Vector2.Distance(LandSites.Mill, site.Centre) < site.Radius)
                {
                    Put("Windmill", LandSites.Mill - site.Centre, 90, 5);
                    // Clear of the sails, where the path from the start comes by.
                    Put("Trader", LandSites.Mill - site.Centre + new Vector2(-3.7f, -3), 270, 0);
                }
                PutGlade();
                break;
            case SiteKind.Pond:
                PutPier();
                break;
            case SiteKind.Idol:
                // The first of them is where Veles waits.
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
                // Tall enough to stand out against the sky from the next glade.
                Ring(7, site.Radius * 0.55f, "StandingStone", scale: 1.7f);
                break;
            case SiteKind.WoodmanCamp or SiteKind.CookCamp or SiteKind.HunterCamp:
                PutCamp();
                break;
            case SiteKind.ImpTemple:
                places.Block(site.Centre.X, site.Centre.Y, 12);
                // It looks to where the path comes from.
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

    /// <summary>Somebody was here before: who cut hay, dug a well or sat at a fire.</summary>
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

    /// <summary>Open towards the start, from where somebody will come.</summary>
    private void PutCamp() => Put(site.Kind.ToString(), Vector2.Zero, StoryPlaces.YawOfCamp(site.Centre), 8);

    /// <summary>Out over the water, from the side where the land is nearest to the start.</summary>
    private void PutPier()
    {
        var home = site.Centre == Vector2.Zero ? Vector2.UnitX : Vector2.Normalize(-site.Centre);
        var shape = tile.Take<GroundMasks>().Shape;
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

    /// <summary>Puts things on both sides of the path that comes from the right, by turns.</summary>
    /// <param name="from">Metres from the place's middle.</param>
    /// <param name="nearest">Metres from the path.</param>
    private void LinePath(ReadOnlySpan<string> names, float from, float to, float step, float nearest, float furthest)
    {
        var shape = tile.Take<GroundMasks>().Shape;
        var angle = 90f;
        for (var number = 0; from + number * step < to; number++)
        {
            var away = from + number * step;
            angle = Enumerable.Range(-8, 17).Select(i => angle + i * 2).MinBy(turn => PathDistance(turn, away));
            var aside = LandNoise.Mix(nearest, furthest, LandNoise.Random(dice, number, names.Length)) * (number % 2 == 0 ? 1 : -1);
            Put(names[number % names.Length], LandNoise.Direction(angle) * away + LandNoise.Direction(angle + 90) * aside, angle + 180, 0.5f);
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

    /// <param name="offset">From the place's middle.</param>
    /// <param name="room">Metres around it that stay free; with 0 the land grows as if it weren't there.</param>
    /// <param name="height">Instead of the ground's.</param>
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
