using Drelan.Kesh.Mission.Trash;
namespace Drelan.Kesh.Content.Land;

/// <summary>
/// Spreads growths over a tile. Each kind has random numbers of its own, so a new kind does not move the others, and the forage of
/// another day moves nothing but forage.
/// </summary>
/// <param name="growths">The kinds to spread.</param>
/// <param name="prototypeOf">Returns the index of a template among the graph's prototypes.</param>
/// <param name="takesPlaces">Whether later growths have to keep their distance from these.</param>
public sealed class GrowthStage(IReadOnlyList<Growth> growths, Func<string, int> prototypeOf, bool takesPlaces = true) : LandStage
{
    /// <summary>Name of the variable whose value moves the forage. It changes each day.</summary>
    public const string ForageSeed = TrashManager.TrashSeedExposedVariableName;

    public override void Run(TileWork tile)
    {
        var masks = tile.GetResult<GroundMasks>();
        var places = tile.GetResult<Places>();
        foreach (var growth in growths)
        {
            var day = growth.IsForage ? tile.Variable<int>(ForageSeed) : 0;
            var random = new LandRandom(Seed + day, StableHash.Of(growth.Tag) + growth.Variant, tile.Coord);
            var prototype = prototypeOf(growth.TemplateName);
            for (var i = 0; i < growth.Tries; i++)
                Try(tile, masks, places, growth, prototype, ref random);
        }
    }

    private void Try(TileWork tile, GroundMasks masks, Places places, Growth growth, int prototype, ref LandRandom random)
    {
        var (x, z) = (random.NextPlace(), random.NextPlace());
        var (worldX, worldZ) = places.ToWorld(x, z);
        if (random.NextShare() >= growth.Where(masks.At(worldX, worldZ)))
            return;
        var spread = places.FromMetres(growth.Spread);
        for (var left = 1 + random.NextIndex(growth.Together); left > 0; left--)
        {
            if (takesPlaces ? places.TryTake(x, z, growth.Room) : places.IsFree(x, z))
            {
                var (scale, yaw) = (random.NextBetween(growth.Scale.Least, growth.Scale.Most), random.NextBetween(0, 360));
                // Long things lie along x, and so across the slope.
                if (growth.IsLong)
                    yaw = UphillYaw(tile, places.ToWorld(x, z), yaw);
                tile.Trees.Add(places.Plant(x, z, prototype, scale, yaw, random.NextBetween(0.93f, 1.07f), growth.Floats));
            }
            // The next growth of the group stands near this one.
            x += random.NextIndex(2 * spread + 1) - spread;
            z += random.NextIndex(2 * spread + 1) - spread;
        }
    }

    /// <summary>Returns the yaw at which z points uphill, or the given one on level ground.</summary>
    internal static float UphillYaw(TileWork tile, (float X, float Z) place, float yaw)
    {
        const float Reach = 2;
        var (x, z) = place;
        var east = tile.HeightAt(x + Reach, z) - tile.HeightAt(x - Reach, z);
        var north = tile.HeightAt(x, z + Reach) - tile.HeightAt(x, z - Reach);
        return MathF.Abs(east) + MathF.Abs(north) < 0.2f ? yaw : MathF.Atan2(east, north) * Maths.ToDegrees;
    }
}
