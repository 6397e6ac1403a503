using Drelan.Kesh.Mission.Terrain;

namespace Drelan.Kesh.Content.Land;

/// <summary>
/// The biomes of the land, and how cold they are by day and by night. Positive values chill players; the body and clothes
/// resist some of it: 1, 1.5, 2 and so on. No biome has one of these values, as a player whose clothes match the cold exactly would
/// neither cool down nor warm up, and go on freezing after putting them on.
/// </summary>
public static class Biomes
{
    public static IEnumerable<BiomeInfo> All =>
    [
        Of(BiomeNames.Meadows, 0, 1.2f, BiomeLayer.None, BiomeLayer.Meadows),
        Of(BiomeNames.Ponds, 0.4f, 1.9f, BiomeLayer.Ponds),
        Of(BiomeNames.Thicket, 0.6f, 1.7f, BiomeLayer.Thicket),
        Of(BiomeNames.PondsVizuv, 1.4f, 2.9f, BiomeLayer.VizuvPond),
    ];

    private static BiomeInfo Of(string name, float day, float night, params BiomeLayer[] layers) => new(name)
    {
        Title = name,
        Layers = [.. layers.Select(layer => (int)layer)],
        DayColdnessLevel = day,
        NightColdnessLevel = night,
    };
}
