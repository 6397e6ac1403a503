using System.Buffers;

namespace Drelan.Kesh.Content.Land;

/// <summary>Darkens the ground below trees and bushes, so that they seem to stand on it even where no shadows are drawn.</summary>
public sealed class ShadeStage(IReadOnlyList<TreeLook> looks) : LandStage
{
    private const float Strongest = 0.42f;

    public override bool IsSeeded => false;

    public override void Run(TileWork tile)
    {
        var samples = tile.Graph.Samples;
        var rented = ArrayPool<float>.Shared.Rent(samples * samples);
        var light = rented.AsSpan(0, samples * samples);
        light.Fill(1);
        foreach (var tree in tile.Trees)
            if (looks[tree.Prototype] is { ShadeRadius: > 0 } look)
                Shade(light, samples, tree.Position.X * (samples - 1), tree.Position.Z * (samples - 1), look.ShadeRadius * tree.Scale);
        for (var i = 0; i < light.Length; i++)
            if (light[i] < 1)
                tile.Colors[i] = Darken(tile.Colors[i], MathF.Max(light[i], 1 - Strongest));
        ArrayPool<float>.Shared.Return(rented);
    }

    private static void Shade(Span<float> light, int samples, float x, float z, float radius)
    {
        // The shade fades towards the tile's sides, because the neighbour tile doesn't know this tree.
        var away = MathF.Min(MathF.Min(x, z), samples - 1 - MathF.Max(x, z));
        var strength = 0.3f * MathF.Min(1, away / radius);
        for (var row = Math.Max((int)(z - radius), 0); row <= Math.Min((int)(z + radius) + 1, samples - 1); row++)
            for (var column = Math.Max((int)(x - radius), 0); column <= Math.Min((int)(x + radius) + 1, samples - 1); column++)
            {
                var share = ((column - x) * (column - x) + (row - z) * (row - z)) / (radius * radius);
                if (share < 1)
                    light[row * samples + column] *= 1 - strength * (1 - share);
            }
    }

    private static uint Darken(uint color, float light) =>
        Part(color, 0, light) | Part(color, 8, light) | Part(color, 16, light) | color & 0xFF000000;

    private static uint Part(uint color, int shift, float light) => (uint)((color >> shift & 255) * light) << shift;
}
