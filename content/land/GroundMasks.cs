namespace Drelan.Kesh.Content.Land;

/// <summary>What the ground of one tile is like, on the grid of its biomes. Later stages ask it instead of the costly noise.</summary>
public sealed class GroundMasks(TileWork tile, LandShape shape)
{
    private readonly int samples = tile.Graph.BiomeSamples;

    public LandShape Shape { get; } = shape;

    public float[] Pond { get; } = new float[tile.Graph.BiomeSamples * tile.Graph.BiomeSamples];

    public float[] Clearing { get; } = new float[tile.Graph.BiomeSamples * tile.Graph.BiomeSamples];

    public float[] Woods { get; } = new float[tile.Graph.BiomeSamples * tile.Graph.BiomeSamples];

    public float[] Path { get; } = new float[tile.Graph.BiomeSamples * tile.Graph.BiomeSamples];

    public float[] Leaves { get; } = new float[tile.Graph.BiomeSamples * tile.Graph.BiomeSamples];

    public float[] Lay { get; } = new float[tile.Graph.BiomeSamples * tile.Graph.BiomeSamples];

    public float[] Patches { get; } = new float[tile.Graph.BiomeSamples * tile.Graph.BiomeSamples];

    /// <summary>The ground at a place of the tile.</summary>
    public Ground At(float x, float z)
    {
        var (u, v) = ((x - tile.Rect.X) / tile.Rect.Width * (samples - 1), (z - tile.Rect.Z) / tile.Rect.Depth * (samples - 1));
        var (column, row) = (Math.Clamp((int)u, 0, samples - 2), Math.Clamp((int)v, 0, samples - 2));
        var (at, shareX, shareZ) = (row * samples + column, u - column, v - row);
        return new(x, z, Read(Pond), Read(Clearing), Read(Woods), Read(Path), Read(Leaves), Read(Lay), Read(Patches));

        float Read(float[] mask) => LandNoise.Mix(
            LandNoise.Mix(mask[at], mask[at + 1], shareX),
            LandNoise.Mix(mask[at + samples], mask[at + samples + 1], shareX),
            shareZ);
    }
}

/// <summary>One place of the ground.</summary>
/// <param name="Pond">0 on dry land, 1 where a pond is deepest; the water's edge is near 0.42.</param>
/// <param name="Clearing">1 in the middle of a glade.</param>
/// <param name="Woods">0 open meadow, 1 thicket, as if nothing were cleared.</param>
/// <param name="Path">Metres to the nearest footpath, at most 9.</param>
/// <param name="Leaves">0 where spruces rule, 1 where birches and oaks do.</param>
/// <param name="Lay">Metres above the world's zero, but for water and small bumps.</param>
/// <param name="Patches">Where the meadow is lush, towards 0, and where it is dry.</param>
public readonly record struct Ground(
    float X, float Z, float Pond, float Clearing, float Woods, float Path, float Leaves, float Lay, float Patches)
{
    /// <summary>How dense the forest really stands: 0 to 1.</summary>
    public float Forest => Woods * (1 - Clearing) * OffPath(1.4f, 4) * Maths.SmoothStep(0.12f, 0, Pond);

    /// <summary>The belt where forest and meadow meet, 0 to 1.</summary>
    public float Edge => Maths.SmoothStep(0.08f, 0.3f, Forest) * Maths.SmoothStep(0.75f, 0.45f, Forest);

    /// <summary>Where whole woods stand, 0 to 1. No trunk stands on a path.</summary>
    public float Wood => Maths.SmoothStep(0.3f, 0.62f, Forest) * OffPath(2, 3.6f);

    /// <summary>The last trees before the meadow.</summary>
    public float Fringe => Edge * OffPath(2, 3.6f);

    /// <summary>Open ground on which a tree may stand by itself.</summary>
    public float Lone => Meadow * (1 - Clearing) * OffPath(2.5f, 5);

    /// <summary>Open grassland, 0 to 1.</summary>
    public float Meadow => Maths.SmoothStep(0.35f, 0.1f, Forest) * Dry * OffPath(0.8f, 1.5f);

    public float Dry => Maths.SmoothStep(0.2f, 0.02f, Pond);

    /// <summary>Shallow water and wet mud, 0 to 1.</summary>
    public float Shore => Maths.SmoothStep(0.04f, 0.2f, Pond) * Maths.SmoothStep(0.62f, 0.48f, Pond);

    public float Water => Maths.SmoothStep(0.44f, 0.52f, Pond);

    /// <summary>1 around the place where every game begins: what a new player needs lies here in any case.</summary>
    public float Home => Maths.SmoothStep(52, 24, MathF.Sqrt(X * X + Z * Z));

    /// <summary>How thick grass can stand, 0 to 1.</summary>
    public float Cover => OffPath(0.35f, 1.25f) * Maths.SmoothStep(0.52f, 0.36f, Pond) * (1 - 0.35f * Maths.SmoothStep(0.5f, 1, Forest));

    public float OffPath(float from, float to) => Maths.SmoothStep(from, to, Path);
}
