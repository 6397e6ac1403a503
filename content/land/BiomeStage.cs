namespace Drelan.Kesh.Content.Land;

/// <summary>The biome layers of the land. The value is the index of the layer's mask. A later layer lies over those before.</summary>
public enum BiomeLayer
{
    None,
    Meadows,
    Ponds,
    Thicket,
    VizuvPond,
}

/// <summary>Determines the biome of each part of a tile.</summary>
public sealed class BiomeStage : LandStage
{
    public override bool IsSeeded => false;

    public override void Run(TileWork tile)
    {
        var masks = tile.GetResult<GroundMasks>();
        var samples = tile.Graph.BiomeSamples;
        foreach (var _ in Enum.GetValues<BiomeLayer>())
            tile.BiomeMasks.Add(new float[samples * samples]);
        var vizuv = masks.Shape.Sites.Where(site => site.Kind == SiteKind.VizuvPond).ToArray();
        for (var row = 0; row < samples; row++)
            for (var column = 0; column < samples; column++)
            {
                var x = tile.Rect.X + tile.Rect.Width * column / (samples - 1);
                var z = tile.Rect.Z + tile.Rect.Depth * row / (samples - 1);
                tile.BiomeMasks[(int)LayerAt(masks.At(x, z), vizuv)][row * samples + column] = 1;
            }
    }

    private static BiomeLayer LayerAt(in Ground ground, Site[] vizuv)
    {
        foreach (var pond in vizuv)
            if (System.Numerics.Vector2.Distance(pond.Centre, new(ground.X, ground.Z)) < pond.Radius + 22)
                return BiomeLayer.VizuvPond;
        if (ground.Pond > 0.05f)
            return BiomeLayer.Ponds;
        return ground.Forest > 0.45f ? BiomeLayer.Thicket : BiomeLayer.Meadows;
    }
}
