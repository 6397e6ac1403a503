using System.Numerics;
using Drelan.Kesh.Mission.Terrain;

namespace Drelan.Kesh.Tests.World;

public sealed class BiomeMapTests
{
    /// <summary>The left half of the tile belongs to layer 1, and its lower right corner to layer 2.</summary>
    [Theory]
    [InlineData(50, 100, 1)]
    [InlineData(94.9, 191.9, 1)]
    [InlineData(150, 150, 0)]
    [InlineData(191.9, 0.1, 2)]
    [InlineData(0, 50, null)]
    [InlineData(192, 50, null)]
    [InlineData(50, 192, null)]
    [InlineData(-3, 50, null)]
    public void A_place_belongs_to_the_topmost_biome_layer_and_the_outermost_edge_to_none(float x, float z, int? layer)
    {
        var tile = new TileWork(new LandGraph(), new(0, 0));
        var side = tile.Graph.BiomeSamples;
        for (var i = 0; i < 3; i++)
            tile.BiomeMasks.Add(new float[side * side]);
        for (var row = 0; row < side; row++)
            for (var column = 0; column < side; column++)
            {
                tile.BiomeMasks[1][row * side + column] = column < side / 2 ? 1 : 0.4f;
                tile.BiomeMasks[2][row * side + column] = column > 90 && row < 6 ? 0.9f : 0;
            }
        Assert.Equal(layer is not null, new MatrixWorldByte(tile).TryFind(new Vector3(tile.Rect.X + x, 7, tile.Rect.Z + z), out var found));
        Assert.Equal(layer ?? -1, found);
    }
}
