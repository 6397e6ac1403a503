using System.Numerics;

namespace Drelan.Kesh.Mission.Terrain;

/// <summary>Knows to which biome layer each part of a tile belongs.</summary>
internal sealed class MatrixWorldByte
{
    private readonly LandRect area;
    private readonly int samples;
    private readonly byte[] layers;

    public MatrixWorldByte(TileWork tile)
    {
        (area, samples) = (tile.Rect, tile.Graph.BiomeSamples);
        layers = new byte[samples * samples];
        // Later layers cover earlier ones. A place without any layer belongs to the first one.
        for (var layer = 1; layer < tile.BiomeMasks.Count; layer++)
            for (var i = 0; i < layers.Length; i++)
                if (MathF.Round(tile.BiomeMasks[layer][i]) == 1)
                    layers[i] = (byte)layer;
    }

    /// <summary>Finds the layer at a point. Returns false outside the tile, and exactly on its edge.</summary>
    public bool TryFind(Vector3 point, out int layer)
    {
        layer = -1;
        if (point.X <= area.X || point.X >= area.EndX || point.Z <= area.Z || point.Z >= area.EndZ)
            return false;
        layer = layers[Sample((point.Z - area.Z) / area.Depth) * samples + Sample((point.X - area.X) / area.Width)];
        return true;
    }

    public bool IsOf(LandRect tile) => area == tile;

    private int Sample(float share) => Math.Min((int)(share * (samples - 1) + 0.5f), samples - 1);
}
