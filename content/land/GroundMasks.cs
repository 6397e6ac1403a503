namespace Drelan.Kesh.Content.Land;

/// <summary>
/// The properties of a tile's ground, on the grid of its biomes. Later stages read them here instead of computing the
/// costly noise again.
/// </summary>
public sealed class GroundMasks(TileWork tile, LandShape shape)
{
    private readonly int samples = tile.Graph.BiomeSamples;

    public LandShape Shape { get; } = shape;

    public float[] Pond { get; } = new float[tile.Graph.BiomeSamples * tile.Graph.BiomeSamples];

    public float[] Clearing { get; } = new float[tile.Graph.BiomeSamples * tile.Graph.BiomeSamples];

    public float[] Woods { get; } = new float[tile.Graph.BiomeSamples * tile.Graph.BiomeSamples];

    public float[] Path { get; } = new float[tile.Graph.BiomeSamples * tile.Graph.BiomeSamples];

    public float[] Leaves { get; } = new float[tile.Graph.BiomeSamples * tile.Graph.BiomeSamples];

    public float[] BaseHeight { get; } = new float[tile.Graph.BiomeSamples * tile.Graph.BiomeSamples];

    public float[] Patches { get; } = new float[tile.Graph.BiomeSamples * tile.Graph.BiomeSamples];

    /// <summary>Returns the ground at a point of the tile, in world coordinates.</summary>
    public Ground At(float x, float z)
    {
        var (u, v) = ((x - tile.Rect.X) / tile.Rect.Width * (samples - 1), (z - tile.Rect.Z) / tile.Rect.Depth * (samples - 1));
        var (column, row) = (Math.Clamp((int)u, 0, samples - 2), Math.Clamp((int)v, 0, samples - 2));
        var (at, shareX, shareZ) = (row * samples + column, u - column, v - row);
        return new(x, z, Read(Pond), Read(Clearing), Read(Woods), Read(Path), Read(Leaves), Read(BaseHeight), Read(Patches));

        float Read(float[] mask) => LandNoise.Mix(
            LandNoise.Mix(mask[at], mask[at + 1], shareX),
            LandNoise.Mix(mask[at + samples], mask[at + samples + 1], shareX),
            shareZ);
    }
}

/// <summary>The properties of the ground at one point.</summary>
/// <param name="Pond">0 on dry land, 1 where a pond is deepest; the water's edge is near 0.42.</param>
/// <param name="Clearing">0 in the open forest, 1 in the middle of a glade.</param>
/// <param name="Woods">Density of the forest if nothing were cleared: 0 is open meadow, 1 is thicket.</param>
/// <param name="Path">Distance to the nearest footpath in metres, at most 9.</param>
/// <param name="Leaves">Kind of the trees: 0 where only spruces grow, 1 where only birches and oaks do.</param>
/// <param name="BaseHeight">Height of the land in metres, without water beds and small bumps.</param>
/// <param name="Patches">Dryness of the meadow: lush towards 0, dry towards 1.</param>
public readonly record struct Ground(
    float X, float Z, float Pond, float Clearing, float Woods, float Path, float Leaves, float BaseHeight, float Patches)
{
    /// <summary>Density of the forest after clearings, paths and water, from 0 to 1.</summary>
    public float Forest => Woods * (1 - Clearing) * OffPath(1.4f, 4) * Maths.SmoothStep(0.12f, 0, Pond);

    /// <summary>The belt where forest and meadow meet, 0 to 1.</summary>
    public float Edge => Maths.SmoothStep(0.08f, 0.3f, Forest) * Maths.SmoothStep(0.75f, 0.45f, Forest);

    /// <summary>How dense a wood stands here, from 0 to 1. No trunk stands on a path.</summary>
    public float Wood => Maths.SmoothStep(0.3f, 0.62f, Forest) * OffPath(2, 3.6f);

    /// <summary>The edge of the forest, from 0 to 1, for the last trees before the meadow.</summary>
    public float Fringe => Edge * OffPath(2, 3.6f);

    /// <summary>Open ground on which single trees can stand, from 0 to 1.</summary>
    public float Lone => Meadow * (1 - Clearing) * OffPath(2.5f, 5);

    /// <summary>Open grassland, 0 to 1.</summary>
    public float Meadow => Maths.SmoothStep(0.35f, 0.1f, Forest) * Dry * OffPath(0.8f, 1.5f);

    public float Dry => Maths.SmoothStep(0.2f, 0.02f, Pond);

    /// <summary>Shallow water and wet mud, 0 to 1.</summary>
    public float Shore => Maths.SmoothStep(0.04f, 0.2f, Pond) * Maths.SmoothStep(0.62f, 0.48f, Pond);

    public float Water => Maths.SmoothStep(0.44f, 0.52f, Pond);

    /// <summary>
    /// 1 around the place where every game begins, 0 further away. Things that new players need are common here in every world.
    /// </summary>
    public float Home => Maths.SmoothStep(52, 24, MathF.Sqrt(X * X + Z * Z));

    /// <summary>How densely grass can grow, from 0 to 1.</summary>
    public float GrassDensity =>
        OffPath(0.35f, 1.25f) * Maths.SmoothStep(0.52f, 0.36f, Pond) * (1 - 0.35f * Maths.SmoothStep(0.5f, 1, Forest));

    public float OffPath(float from, float to) => Maths.SmoothStep(from, to, Path);
}
