using System.Numerics;
using Drelan.Kesh.Content.Land;
using Drelan.SelectiveStrings;

namespace Drelan.Kesh.Content.Creatures;

/// <summary>
/// Places the homes of creatures on the land: hares in the meadow, the drowned at the ponds, the most dangerous creatures in the
/// thickest woods.
/// </summary>
/// <param name="homeOf">Returns the template of a home for a kind of creature.</param>
public sealed class WildlifeStage(Func<string, Template> homeOf) : LandStage
{
    /// <summary>
    /// Positions are rounded to quarters of a metre, which floating-point numbers hold exactly: all players identify a home by
    /// its position.
    /// </summary>
    private const float PlacesPerMetre = 4;

    private const int Tries = 400;

    /// <summary>Number of homes of each kind that are placed at the distance where the kind is first met.</summary>
    private const int FirstHomes = 3;

    public override void Run(TileWork tile)
    {
        var (masks, places) = (tile.GetResult<GroundMasks>(), tile.GetResult<Places>());
        var area = tile.Rect.Width * tile.Rect.Depth / 1e6f;
        foreach (var territory in Wildlife.All)
        {
            var random = new LandRandom(Seed, StableHash.Of(territory.Creature), tile.Coord);
            var count = (int)(territory.Territories * area + random.NextShare());
            for (var left = count * Tries; left > 0 && count > 0; left--)
                if (Settle(tile, masks, places, territory, tile.Rect.X + random.NextShare() * tile.Rect.Width,
                    tile.Rect.Z + random.NextShare() * tile.Rect.Depth, random.NextShare(), random.NextBetween(0, 360)))
                    count--;
            for (var i = 0; i < FirstHomes; i++)
            {
                var way = LandNoise.Direction(360 * (LandNoise.Random(Seed, StableHash.Of(territory.Creature), 0) + i / (float)FirstHomes))
                    * territory.From;
                Settle(tile, masks, places, territory, way.X, way.Y, 0.05f, i * 120);
            }
        }
    }

    private bool Settle(TileWork tile, GroundMasks masks, Places places, Territory territory, float x, float z, float luck, float yaw)
    {
        (x, z) = (MathF.Round(x * PlacesPerMetre) / PlacesPerMetre, MathF.Round(z * PlacesPerMetre) / PlacesPerMetre);
        if (!tile.Rect.Contains(x, z)
            || new Vector2(x, z).Length() < territory.From - 1
            || luck >= territory.Where(masks.At(x, z))
            || !places.IsFree(x, z))
            return false;
        var height = territory.Creature switch
        {
            MobType.Duck => LandShape.WaterLevel,
            MobType.Owl => tile.HeightAt(x, z) + Perch.Height,
            _ => tile.HeightAt(x, z),
        };
        tile.Objects.Add(new(homeOf(territory.Creature), new(x, height, z), yaw));
        return true;
    }
}
