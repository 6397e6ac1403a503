using Drelan.Kesh.Mission.IndirectDraw.GrassRender;

namespace Drelan.Kesh.Content.Land;

/// <summary>Covers a tile with patches of grass: one in each small square where grass can grow.</summary>
public sealed class GrassStage(IReadOnlyList<Growth> growths, Func<string, int> prototypeOf) : LandStage
{
    /// <summary>Number of patches along a side of the tile: one every 2.3 m.</summary>
    private const int Columns = GrassField.PatchesAlong;

    private const int Cell = (1 << 24) / Columns;

    public override void Run(TileWork tile)
    {
        var masks = tile.GetResult<GroundMasks>();
        var places = tile.GetResult<Places>();
        var random = new LandRandom(Seed, StableHash.Of(nameof(GrassStage)), tile.Coord);
        var prototypes = growths.Select(growth => prototypeOf(growth.TemplateName)).ToArray();
        for (var row = 0; row < Columns; row++)
            for (var column = 0; column < Columns; column++)
            {
                var (x, z) = (column * Cell + random.NextIndex(Cell), row * Cell + random.NextIndex(Cell));
                var (worldX, worldZ) = places.ToWorld(x, z);
                var kind = Choose(masks.At(worldX, worldZ), ref random);
                var (scale, yaw) = (random.NextBetween(0.85f, 1.2f), random.NextBetween(0, 360));
                if (kind >= 0)
                    tile.Trees.Add(places.Plant(x, z, prototypes[kind], scale, yaw, 1));
            }
    }

    /// <summary>
    /// Returns the index of the kind that grows here, or -1 for none. Each kind draws a random number, and its chance decides how much
    /// that counts.
    /// </summary>
    private int Choose(in Ground ground, ref LandRandom random)
    {
        var (best, most) = (-1, 0.05f);
        for (var kind = 0; kind < growths.Count; kind++)
            if (growths[kind].Where(ground) * random.NextShare() is var luck && luck > most)
                (best, most) = (kind, luck);
        return best;
    }
}
