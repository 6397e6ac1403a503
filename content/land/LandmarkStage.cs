namespace Drelan.Kesh.Content.Land;

/// <summary>Places landmarks, stones that can be broken, and the animals of the ponds.</summary>
public sealed class LandmarkStage(Func<string, Template> template) : LandStage
{
    public override void Run(TileWork tile)
    {
        var places = new Places(tile);
        tile.SetResult(places);
        var shape = tile.GetResult<GroundMasks>().Shape;
        foreach (var site in shape.Sites)
            new SiteMarks(tile, places, template, site).Put();
        foreach (var crossing in shape.Crossings)
            new SiteMarks(tile, places, template, crossing).Put();
        var random = new LandRandom(Seed, StableHash.Of(nameof(LandmarkStage)), tile.Coord);
        PlaceStones(tile, places, ref random);
        PlaceCatch(tile, places, ref random);
    }

    /// <summary>Places stones, most of them at the edges of forests.</summary>
    private void PlaceStones(TileWork tile, Places places, ref LandRandom random) =>
        Strew(tile, places, "Stone", 34, ground => ground.Edge * 0.3f + ground.Forest * 0.08f + ground.Meadow * 0.05f, 2.4f, ref random);

    private void PlaceCatch(TileWork tile, Places places, ref LandRandom random)
    {
        Strew(tile, places, "Crayfish", 1800, ground => ground.Shore * 0.3f, 0.5f, ref random);
        Strew(tile, places, "Fish", 1000, ground => ground.Water * 0.4f, 0.5f, ref random, Swimming.Lift);
    }

    private void Strew(
        TileWork tile, Places places, string name, int tries, Func<Ground, float> where, float room, ref LandRandom random, float lift = 0)
    {
        var masks = tile.GetResult<GroundMasks>();
        for (var i = 0; i < tries; i++)
        {
            var (x, z) = (random.NextPlace(), random.NextPlace());
            var ((worldX, worldZ), yaw, luck) = (places.ToWorld(x, z), random.NextBetween(0, 360), random.NextShare());
            if (luck >= where(masks.At(worldX, worldZ)) || !places.TryTake(x, z, room))
                continue;
            // Whatever swims looks towards deeper water.
            if (lift > 0)
                yaw = GrowthStage.UphillYaw(tile, (worldX, worldZ), yaw) + 180;
            tile.Objects.Add(new(template(name), new(worldX, HeightAt(tile, worldX, worldZ, lift), worldZ), yaw));
        }
    }

    /// <param name="lift">Share of the way from the bed to the water's surface.</param>
    private static float HeightAt(TileWork tile, float x, float z, float lift) =>
        LandNoise.Mix(tile.HeightAt(x, z), LandShape.WaterLevel, lift);
}
