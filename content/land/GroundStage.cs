using System.Numerics;

namespace Drelan.Kesh.Content.Land;

/// <summary>Shapes the ground of a tile: heights, water beds, paths and colours.</summary>
public sealed class GroundStage : LandStage
{
    public override void Run(TileWork tile)
    {
        var shape = new LandShape(Seed, tile.Rect);
        var masks = new GroundMasks(tile, shape);
        FillMasks(tile, masks);
        tile.SetResult(masks);
        var samples = tile.Graph.Samples;
        for (var row = 0; row < samples; row++)
            for (var column = 0; column < samples; column++)
            {
                var (x, z) = Place(tile, column, row, samples);
                var ground = masks.At(x, z);
                tile.Heights[row * samples + column] = shape.Height(x, z, ground);
            }
        FillRim(tile, shape);
        var spacing = tile.Rect.Width / (samples - 1);
        for (var row = 0; row < samples; row++)
            for (var column = 0; column < samples; column++)
            {
                var (x, z) = Place(tile, column, row, samples);
                var normal = HeightGrid.NormalAt(tile.Heights, samples, column, row, spacing);
                var ground = masks.At(x, z);
                tile.Colors[row * samples + column] = Pack(
                    GroundColors.At(Seed, ground, normal.Y), ground.GrassDensity * Maths.SmoothStep(0.7f, 0.85f, normal.Y));
            }
    }

    private static void FillRim(TileWork tile, LandShape shape)
    {
        var samples = tile.Graph.Samples;
        for (var i = 0; i < samples; i++)
        {
            tile.Rim[0][i] = HeightAt(-1, i);
            tile.Rim[1][i] = HeightAt(samples, i);
            tile.Rim[2][i] = HeightAt(i, -1);
            tile.Rim[3][i] = HeightAt(i, samples);
        }

        float HeightAt(int column, int row)
        {
            var (x, z) = Place(tile, column, row, samples);
            return shape.Height(x, z, shape.GroundAt(x, z));
        }
    }

    private static void FillMasks(TileWork tile, GroundMasks masks)
    {
        var samples = tile.Graph.BiomeSamples;
        for (var row = 0; row < samples; row++)
            for (var column = 0; column < samples; column++)
            {
                var ((x, z), at) = (Place(tile, column, row, samples), row * samples + column);
                masks.Pond[at] = masks.Shape.Pond(x, z);
                masks.Clearing[at] = masks.Shape.Clearing(x, z);
                masks.Woods[at] = masks.Shape.Woods(x, z);
                masks.Path[at] = masks.Shape.PathDistance(x, z);
                masks.Leaves[at] = masks.Shape.Leaves(x, z);
                masks.BaseHeight[at] = masks.Shape.BaseHeight(x, z);
                masks.Patches[at] = masks.Shape.Patches(x, z);
            }
    }

    private static (float X, float Z) Place(TileWork tile, int column, int row, int samples) =>
        (tile.Rect.X + tile.Rect.Width * column / (samples - 1), tile.Rect.Z + tile.Rect.Depth * row / (samples - 1));

    private static uint Pack(Vector3 color, float cover)
    {
        return Part(color.X) | Part(color.Y) << 8 | Part(color.Z) << 16 | Part(cover) << 24;

        static uint Part(float value) => (uint)(Math.Clamp(value, 0, 1) * 255 + 0.5f);
    }
}
