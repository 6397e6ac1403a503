using System.Numerics;

namespace Drelan.Kesh.Content.Land;

/// <summary>Sets the things by which one finds the way, and the stones that can be broken.</summary>
public sealed class LandmarkStage(Func<string, Template> template) : LandStage
{
    public override void Run(TileWork tile)
    {
        var places = new Places(tile);
        tile.Leave(places);
        var random = new LandRandom(Seed, StableHash.Of(nameof(LandmarkStage)), tile.Coord);
        foreach (var site in tile.Take<GroundMasks>().Shape.Sites)
            if (tile.Rect.Contains(site.Centre.X, site.Centre.Y))
                Mark(tile, places, site);
        PlaceStones(tile, places, ref random);
        PlaceCatch(tile, places, ref random);
    }

    private void Mark(TileWork tile, Places places, Site site)
    {
        switch (site.Kind)
        {
            case SiteKind.Idol:
                Put("Idol", site.Centre, 180, 3);
                break;
            case SiteKind.OldOak:
                Put("OldOak", site.Centre, 0, 5);
                break;
            case SiteKind.FallenGiant:
                Put("FallenGiant", site.Centre, 35, 6);
                break;
            case SiteKind.StoneCircle:
                Ring(7, site.Radius * 0.55f, "StandingStone");
                break;
            case SiteKind.VizuvPond:
                Ring(9, site.Radius + 12, "StandingStone");
                break;
        }

        void Ring(int count, float radius, string name)
        {
            for (var i = 0; i < count; i++)
            {
                var turn = Vector3.Transform(Vector3.UnitZ, Maths.Yaw(i * 360f / count));
                Put(name, site.Centre + new Vector2(turn.X, turn.Z) * radius, i * 360f / count, 2);
            }
        }

        void Put(string name, Vector2 at, float yaw, float room)
        {
            if (!tile.Rect.Contains(at.X, at.Y))
                return;
            places.Block(at.X, at.Y, room);
            tile.Objects.Add(new(template(name), new(at.X, tile.HeightAt(at.X, at.Y), at.Y), yaw));
        }
    }

    /// <summary>Stone veins break out of slopes and stand at forest edges.</summary>
    private void PlaceStones(TileWork tile, Places places, ref LandRandom random) =>
        Strew(tile, places, "StoneVein", 34, ground => ground.Edge * 0.3f + ground.Forest * 0.08f + ground.Meadow * 0.05f, 2.4f, ref random);

    private void PlaceCatch(TileWork tile, Places places, ref LandRandom random)
    {
        Strew(tile, places, "Crayfish", 160, ground => ground.Shore * 0.3f, 0.5f, ref random);
        Strew(tile, places, "Fish", 160, ground => ground.Water * 0.3f, 0.5f, ref random);
    }

    private void Strew(TileWork tile, Places places, string name, int tries, Func<Ground, float> where, float room, ref LandRandom random)
    {
        var masks = tile.Take<GroundMasks>();
        for (var i = 0; i < tries; i++)
        {
            var (x, z) = (random.NextPlace(), random.NextPlace());
            var ((worldX, worldZ), yaw, luck) = (places.ToWorld(x, z), random.NextBetween(0, 360), random.NextShare());
            if (luck < where(masks.At(worldX, worldZ)) && places.TryTake(x, z, room))
                tile.Objects.Add(new(template(name), new(worldX, tile.HeightAt(worldX, worldZ), worldZ), yaw));
        }
    }
}
